using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Dorvane.LocalHall;

/// <summary>
/// The hall's database: one row for each owner and kind of record. Every record that a transaction of the hall has
/// asked for is compared at its end, and all that changed is written together; if the transaction fails, the records
/// are restored. So no code has to report that it changed something.
/// </summary>
internal sealed partial class BookFile : IDisposable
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
    /// Makes the backup copy of this day, if there is none yet. To be called before anything is changed.
    /// </summary>
    public void Copy(DateOnly day)
    {
        if (Path is not null && !IsNew)
            m_Copy = BookCopy.Begin(Path, day, m_Rows.Values, m_Log);
    }

    /// <summary>IDs of all owners who have a record of this kind.</summary>
    public IEnumerable<uint> OwnersOf<T>()
    {
        var kind = RecordText.KindOf(typeof(T));
        return [.. m_Rows.Keys.Where(key => key.Kind == kind).Select(static key => key.Owner)];
    }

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
        {
            row = new(owner, kind, "");
            m_Rows.Add((owner, kind), row);
        }
        if (row.Value is not null and not T)
            throw new InvalidOperationException($"Two kinds of record are called {kind}.");
        if (row.Value is null)
        {
            begin ??= static () => new();
            row.Value = Read(row, begin);
        }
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

    /// <summary>
    /// Keeps the old text of a record that couldn't be read as a whole, in a row of its own, so that it can still be
    /// repaired by hand.
    /// </summary>
    private void PutAside(Row row)
    {
        var kind = row.Kind + ".broken";
        var number = 1;
        while (m_Rows.ContainsKey((row.Owner, kind)))
        {
            number++;
            kind = $"{row.Kind}.broken{number}";
        }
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
