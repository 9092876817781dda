using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Dorvane.LocalHall;

/// <summary>
/// All that outlives the hall: a row for each player and kind of record. Whatever a turn of the hall asks for is compared and written at its end, in one
/// transaction; a turn that fails leaves all as it was. So nobody has to say that he changed something.
/// </summary>
internal sealed class BookFile : IDisposable
{
    // What SQLite calls its failures.
    private const int Busy = 5, Locked = 6, Corrupt = 11, NotABook = 26;

    /// <summary>For the players.</summary>
    public static readonly (string English, string Chinese) Damaged =
        ("The saved game was damaged and set aside: all players start again.", "存档损坏了，已另外保存，大家重新开始。");

    private static readonly (string English, string Chinese) m_Unwritable =
        ("The game can't be saved: what you win is lost when you close it.", "无法存档，关闭游戏后所得会丢失。");

    private readonly Action<string>? m_Log;
    private readonly BookTable m_Table;
    private readonly Dictionary<(uint Owner, string Kind), Row> m_Rows = [];
    private readonly List<Row> m_Open = [];
    private readonly HashSet<Row> m_Unwritten = [];
    private BookCopy? m_Copy;

    /// <summary>Without a path it lies in memory. Throws whatever is wrong with the file.</summary>
    public BookFile(string? path = null, Action<string>? log = null)
    {
        (Path, m_Log, m_Table) = (path, log, new(path));
        try
        {
            foreach (var row in m_Table.Read())
                m_Rows.Add((row.Owner, row.Kind), row);
        }
        catch
        {
            m_Table.Dispose();
            throw;
        }
    }

    /// <summary>It can't be written any more, or can again.</summary>
    public event Action<SqliteException?>? Failing;

    public bool IsNew => m_Table.IsNew;

    /// <summary>Where it lies; null for memory.</summary>
    public string? Path { get; }

    /// <summary>The last transaction could not be written.</summary>
    public bool IsFailing { get; private set; }

    /// <summary>As if the disk had no room left.</summary>
    public bool IsFull
    {
        set => m_Table.IsFull = value;
    }

    /// <summary>Who has lost something that couldn't be read, and doesn't know it yet.</summary>
    public HashSet<uint> WithLosses { get; } = [];

    /// <summary>The thread that works with it; 0 while there is only one.</summary>
    public int Thread { get; set; }

    private bool IsMine => Thread == 0 || Thread == Environment.CurrentManagedThreadId;

    /// <summary>
    /// An IOException where another program has it open. A damaged one is put aside, and its newest copy that can be read takes its place; without any, a new book
    /// begins.
    /// </summary>
    /// <param name="tell">What the players should know.</param>
    public static BookFile Open(string? path, DateOnly today, Action<string> log, Action<(string English, string Chinese)> tell)
    {
        if (path is null)
            return new(null, log);
        try
        {
            LocalFile.MakeFolder(System.IO.Path.GetDirectoryName(path)!);
            var book = new BookFile(path, log);
            // The disk was full when a copy was to take the place of a damaged database: the new one was created, but no rows were written.
            if (!book.IsNew && book.m_Rows.Count == 0)
                book.TryRestore(path, today, log, tell);
            return book;
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is Busy or Locked)
        {
            throw new IOException("Another program has the book open: " + path, fault);
        }
        catch (Exception fault) when (fault is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            log($"The book {path} can't be used: {fault.Message}");
            // A sound one stays where it is, though it can't be opened now.
            if (fault is InvalidDataException or SqliteException { SqliteErrorCode: Corrupt or NotABook } || !IsReadable(path))
                return OpenAnother(path, today, log, tell);
        }
        tell(m_Unwritable);
        return Borrow(path, log);
    }

    /// <summary>Once a day, before anybody changes anything.</summary>
    public void Copy(DateOnly day)
    {
        if (Path is not null && !IsNew)
            m_Copy = BookCopy.Begin(Path, day, m_Rows.Values, m_Log);
    }

    public IEnumerable<uint> OwnersOf<T>() => [.. m_Rows.Keys.Where(static key => key.Kind == RecordText.KindOf(typeof(T))).Select(static key => key.Owner)];

    public bool Has<T>(uint owner) => m_Rows.ContainsKey((owner, RecordText.KindOf(typeof(T))));

    /// <summary>Somebody's record of a kind; a new one, if he has none yet.</summary>
    /// <param name="begin">Makes a new one that needs more than its class knows.</param>
    public Row Find<T>(uint owner, Func<T>? begin = null) where T : class, new()
    {
        if (!IsMine)
            throw new InvalidOperationException("The hall's records belong to its thread: go in by Hall.Do.");
        var kind = RecordText.KindOf(typeof(T));
        if (!m_Rows.TryGetValue((owner, kind), out var row))
            m_Rows[(owner, kind)] = row = new(owner, kind, "");
        if (row.Value is not null and not T)
            throw new InvalidOperationException($"Two kinds of record are called {kind}.");
        row.Value ??= Read(row, begin ?? (static () => new()));
        return row;
    }

    /// <summary>A record made elsewhere.</summary>
    public void Put<T>(uint owner, T record) where T : class, new()
    {
        var row = new Row(owner, RecordText.KindOf(typeof(T)), "") { Value = record };
        m_Rows.Add((owner, row.Kind), row);
        Watch(row);
    }

    /// <summary>This turn may change it. Whoever only looks, from another thread, changes nothing here.</summary>
    public void Watch(Row row)
    {
        if (row.Before is not null || !IsMine)
            return;
        row.Before = RecordText.Write(row.Value!);
        m_Open.Add(row);
    }

    /// <summary>The end of a turn: all that it changed is written at once, or nothing of it.</summary>
    public void Commit()
    {
        // Whatever can't be written fails the turn before anything of it is.
        var texts = m_Open.ConvertAll(static row => RecordText.Write(row.Value!));
        foreach (var (row, text) in m_Open.Zip(texts))
        {
            row.Before = null;
            if (text == row.Text)
                continue;
            if (row.IsUnread)
                PutAside(row);
            row.Text = text;
            m_Unwritten.Add(row);
        }
        m_Open.Clear();
        if (m_Unwritten.Count > 0)
            Save();
    }

    /// <summary>The turn failed. Others hold the objects, so their parts are put back into them.</summary>
    public void Undo()
    {
        foreach (var row in m_Open)
            RecordText.Restore(row.Value!, row.Before!);
        Commit();
    }

    public void Dispose()
    {
        m_Copy?.Dispose();
        m_Table.Dispose();
    }

    private static BookFile OpenAnother(string path, DateOnly today, Action<string> log, Action<(string English, string Chinese)> tell)
    {
        try
        {
            // What was not yet moved from its journal into the book belongs to it.
            LocalFile.MoveAside(path, "-wal", "-journal");
            var book = new BookFile(path, log);
            if (!book.TryRestore(path, today, log, tell))
                tell(Damaged);
            return book;
        }
        catch (Exception fault) when (fault is SqliteException or IOException or UnauthorizedAccessException)
        {
            log($"There can be no book at {path}: {fault.Message}");
            tell(m_Unwritable);
            return new(null, log);
        }
    }

    /// <summary>In memory, with all that a book says which can only be read. SQLite reads a journal into its book, so it gets a copy of both.</summary>
    private static BookFile Borrow(string path, Action<string> log)
    {
        var book = new BookFile(null, log);
        DirectoryInfo? folder = null;
        try
        {
            folder = Directory.CreateTempSubdirectory("dorvane-");
            var copy = System.IO.Path.Combine(folder.FullName, "book.db");
            foreach (var part in (string[])["", "-wal"])
                if (File.Exists(path + part))
                    File.WriteAllBytes(copy + part, File.ReadAllBytes(path + part));
            using var lent = new BookFile(copy, log);
            foreach (var (key, row) in lent.m_Rows)
                book.m_Rows.Add(key, row);
        }
        catch (Exception fault) when (fault is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            log($"Nor can the book be read: {fault.Message}");
        }
        finally
        {
            folder?.Delete(recursive: true);
        }
        return book;
    }

    /// <summary>Takes over the rows of the newest copy that can be read. They are written with the next transaction.</summary>
    /// <returns>False if there is no such copy.</returns>
    private bool TryRestore(string path, DateOnly today, Action<string> log, Action<(string English, string Chinese)> tell)
    {
        foreach (var copy in BookCopy.Of(path, today).Reverse())
            if (TryTakeOver(copy, log))
            {
                var day = System.IO.Path.GetFileNameWithoutExtension(copy);
                tell(($"The saved game was damaged and set aside: all players go on from its copy of {day}.", $"存档损坏了，已另外保存，大家从{day}的备份继续。"));
                return true;
            }
        return false;
    }

    /// <returns>False where the other book says nothing.</returns>
    private bool TryTakeOver(string other, Action<string> log)
    {
        using var lent = Borrow(other, log);
        foreach (var (key, row) in lent.m_Rows)
            m_Rows.Add(key, row);
        m_Unwritten.UnionWith(lent.m_Rows.Values);
        return lent.m_Rows.Count > 0;
    }

    private static bool IsReadable(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>What stood in a record that can't be read stays beside the new one, for whoever can.</summary>
    private void PutAside(Row row)
    {
        var kind = row.Kind + ".broken";
        for (var next = 2; m_Rows.ContainsKey((row.Owner, kind)); next++)
            kind = $"{row.Kind}.broken{next}";
        var old = new Row(row.Owner, kind, row.Text);
        m_Rows.Add((old.Owner, old.Kind), old);
        m_Unwritten.Add(old);
        row.IsUnread = false;
        WithLosses.Add(row.Owner);
    }

    private T Read<T>(Row row, Func<T> begin) where T : class, new()
    {
        try
        {
            return row.Text.Length == 0 ? begin() : RecordText.Read<T>(row.Text);
        }
        catch (JsonException fault)
        {
            // Another version wrote it in another shape.
            m_Log?.Invoke($"The record {row.Kind} of {row.Owner} can't be read as a whole: {fault.Message}");
            row.IsUnread = true;
            return RecordText.ReadParts(row.Text, begin());
        }
    }

    private void Save()
    {
        try
        {
            m_Table.Write(m_Unwritten);
            m_Unwritten.Clear();
            if (IsFailing)
                Failing?.Invoke(null);
            IsFailing = false;
        }
        catch (SqliteException fault)
        {
            // The disk is full, say. All of it is tried again with the next change.
            if (!IsFailing)
                Failing?.Invoke(fault);
            IsFailing = true;
        }
    }
}
