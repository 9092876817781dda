using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Dorvane.LocalHall;

/// <summary>
/// The hall's database: one row for each owner and kind of record. Every record that a transaction of the hall has
/// asked for is compared at its end, and all that changed is written together; if the transaction fails, the records
/// are restored. So no code has to report that it changed something.
/// </summary>
internal sealed class BookFile : IDisposable
{
    // Error codes of SQLite.
    private const int Busy = 5;
    private const int Locked = 6;
    private const int Corrupt = 11;
    private const int NotABook = 26;

    /// <summary>Message to the players when their saved data is damaged and can't be restored.</summary>
    public static readonly (string English, string Chinese) Damaged = (
        "The saved game was damaged and set aside: all players start again.",
        "存档损坏了，已另外保存，大家重新开始。"
    );

    private static readonly (string English, string Chinese) m_Unwritable = (
        "The game can't be saved: what you win is lost when you close it.",
        "无法存档，关闭游戏后所得会丢失。"
    );

    private readonly Action<string>? m_Log;
    private readonly BookTable m_Table;
    private readonly Dictionary<(uint Owner, string Kind), Row> m_Rows = [];
    private readonly List<Row> m_Open = [];
    private readonly HashSet<Row> m_Unwritten = [];
    private BookCopy? m_Copy;

    /// <summary>
    /// Opens or creates the database; without a path it is in memory only. Throws if the file can't be used.
    /// </summary>
    public BookFile(string? path = null, Action<string>? log = null)
    {
        Path = path;
        m_Log = log;
        m_Table = new(path);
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

    /// <summary>
    /// Raised with the error when the database can't be written any more, and with null when it can again.
    /// </summary>
    public event Action<SqliteException?>? Failing;

    public bool IsNew => m_Table.IsNew;

    /// <summary>The database file; null if it is in memory only.</summary>
    public string? Path { get; }

    /// <summary>True if the last changes could not be written. Each further transaction tries it again.</summary>
    public bool IsFailing { get; private set; }

    /// <summary>Simulates a full disk, for tests.</summary>
    public bool IsFull
    {
        set => m_Table.IsFull = value;
    }

    /// <summary>
    /// IDs of players who have lost a part of a record that couldn't be read, and haven't been told yet. 0 stands for
    /// the hall's own records.
    /// </summary>
    public HashSet<uint> WithLosses { get; } = [];

    /// <summary>
    /// ID of the only thread that may look up and change records; 0 while the hall has no thread of its own.
    /// </summary>
    public int Thread { get; set; }

    private bool IsMine => Thread == 0 || Thread == Environment.CurrentManagedThreadId;

    /// <summary>
    /// Opens the database. Throws an IOException if another program has it open. A damaged database is moved aside and
    /// replaced by its newest readable copy, or by an empty one if there is none. If the file can be neither written
    /// nor replaced, the game is played in memory and not saved.
    /// </summary>
    /// <param name="path">Null for a database in memory.</param>
    /// <param name="tell">Called with a message for the players if data was lost or can't be saved.</param>
    public static BookFile Open(
        string? path,
        DateOnly today,
        Action<string> log,
        Action<(string English, string Chinese)> tell
    )
    {
        if (path is null)
            return new(null, log);
        try
        {
            LocalFile.MakeFolder(System.IO.Path.GetDirectoryName(path)!);
            var existed = File.Exists(path);
            var book = new BookFile(path, log);
            // A database without any rows is left over if the disk was full when a damaged one was replaced by its
            // copy. Tries again to restore the copy.
            if (existed && book.m_Rows.Count == 0)
                book.TryRestore(path, today, log, tell);
            return book;
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is Busy or Locked)
        {
            throw new IOException("Another program has the book open: " + path, fault);
        }
        catch (Exception fault)
            when (fault is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            log($"The book {path} can't be used: {fault.Message}");
            // Moves only a damaged or unreadable database aside. A sound one that can't be opened now stays where it
            // is.
            if (
                fault is InvalidDataException or SqliteException { SqliteErrorCode: Corrupt or NotABook }
                || !IsReadable(path)
            )
                return OpenAnother(path, today, log, tell);
        }
        tell(m_Unwritable);
        return Borrow(path, log);
    }

    /// <summary>
    /// Makes the backup copy of this day, if there is none yet. To be called before anything is changed.
    /// </summary>
    public void Copy(DateOnly day)
    {
        if (Path is not null && !IsNew)
            m_Copy = BookCopy.Begin(Path, day, m_Rows.Values, m_Log);
    }

    public IEnumerable<uint> OwnersOf<T>() =>
        [.. m_Rows.Keys.Where(static key => key.Kind == RecordText.KindOf(typeof(T))).Select(static key => key.Owner)];

    public bool Has<T>(uint owner) => m_Rows.ContainsKey((owner, RecordText.KindOf(typeof(T))));

    /// <summary>Returns an owner's record of a kind, and creates it if he has none.</summary>
    /// <param name="begin">Creates a new record; null to use its constructor.</param>
    public Row Find<T>(uint owner, Func<T>? begin = null)
        where T : class, new()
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

    /// <summary>Adds a record that the caller has created. The owner must not have one of this kind yet.</summary>
    public void Put<T>(uint owner, T record)
        where T : class, new()
    {
        var row = new Row(owner, RecordText.KindOf(typeof(T)), "") { Value = record };
        m_Rows.Add((owner, row.Kind), row);
        Watch(row);
    }

    /// <summary>
    /// Remembers a record's present state, since the current transaction may change it. Does nothing on other threads,
    /// which may only read.
    /// </summary>
    public void Watch(Row row)
    {
        if (row.Before is not null || !IsMine)
            return;
        row.Before = RecordText.Write(row.Value!);
        m_Open.Add(row);
    }

    /// <summary>Ends a transaction of the hall: writes all that it changed, or nothing if that fails.</summary>
    public void Commit()
    {
        // Convert all records before anything is written: if one of them can't be converted, the whole transaction
        // fails.
        var texts = m_Open.ConvertAll(static row => RecordText.Write(row.Value!));
        foreach (var (row, text) in m_Open.Zip(texts))
        {
            row.Before = null;
            if (text == row.Text)
                continue;
            if (row.IsBroken)
                PutAside(row);
            row.Text = text;
            m_Unwritten.Add(row);
        }
        m_Open.Clear();
        if (m_Unwritten.Count > 0)
            Save();
    }

    /// <summary>
    /// Restores the records after a failed transaction. Their values are copied back into the same objects, since other
    /// code holds references to them.
    /// </summary>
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

    private static BookFile OpenAnother(
        string path,
        DateOnly today,
        Action<string> log,
        Action<(string English, string Chinese)> tell
    )
    {
        try
        {
            // The journal may hold transactions that are not in the main file yet, so it is moved with it.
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

    /// <summary>
    /// Loads a database into memory without changing its file. The file is copied to a temporary folder first, together
    /// with its journal, since SQLite would merge the journal into the main file. If the database can't be read, the
    /// result is empty.
    /// </summary>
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
        catch (Exception fault)
            when (fault is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            log($"Nor can the book be read: {fault.Message}");
        }
        finally
        {
            folder?.Delete(recursive: true);
        }
        return book;
    }

    /// <summary>
    /// Takes over the rows of the newest copy that can be read. They are written with the next transaction.
    /// </summary>
    /// <returns>False if there is no such copy.</returns>
    private bool TryRestore(
        string path,
        DateOnly today,
        Action<string> log,
        Action<(string English, string Chinese)> tell
    )
    {
        foreach (var copy in BookCopy.Of(path, today).Reverse())
            if (TryTakeOver(copy, log))
            {
                var day = System.IO.Path.GetFileNameWithoutExtension(copy);
                tell(
                    (
                        $"The saved game was damaged and set aside: all players go on from its copy of {day}.",
                        $"存档损坏了，已另外保存，大家从{day}的备份继续。"
                    )
                );
                return true;
            }
        return false;
    }

    /// <summary>Adds all rows of another database to this one.</summary>
    /// <returns>False if the other one is empty or can't be read.</returns>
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

    /// <summary>
    /// Keeps the old text of a record that couldn't be read as a whole, in a row of its own, so that it can still be
    /// repaired by hand.
    /// </summary>
    private void PutAside(Row row)
    {
        var kind = row.Kind + ".broken";
        for (var next = 2; m_Rows.ContainsKey((row.Owner, kind)); next++)
            kind = $"{row.Kind}.broken{next}";
        var old = new Row(row.Owner, kind, row.Text);
        m_Rows.Add((old.Owner, old.Kind), old);
        m_Unwritten.Add(old);
        row.IsBroken = false;
        WithLosses.Add(row.Owner);
    }

    private T Read<T>(Row row, Func<T> begin)
        where T : class, new()
    {
        try
        {
            return row.Text.Length == 0 ? begin() : RecordText.Read<T>(row.Text);
        }
        catch (JsonException fault)
        {
            // Another version of the game has written this record in another format.
            m_Log?.Invoke($"The record {row.Kind} of {row.Owner} can't be read as a whole: {fault.Message}");
            row.IsBroken = true;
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
            // The disk may be full, for example. The next transaction tries to write these rows again.
            if (!IsFailing)
                Failing?.Invoke(fault);
            IsFailing = true;
        }
    }
}
