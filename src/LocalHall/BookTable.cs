using Microsoft.Data.Sqlite;

namespace Dorvane.LocalHall;

/// <summary>A book as it lies on the disk: a text for each owner and kind of record.</summary>
internal sealed class BookTable : IDisposable
{
    // "Dorv", by which a book of ours is known.
    private const long Mark = 0x446F7276;

    private readonly SqliteConnection m_File;
    private readonly SqliteCommand m_Put;

    /// <summary>Throws whatever is wrong with the file.</summary>
    /// <param name="path">Null for one in memory.</param>
    /// <param name="isCopy">Nobody needs it before it is whole, so a failure may spoil it.</param>
    public BookTable(string? path, bool isCopy = false)
    {
        if (path is not null)
            Prepare(path);
        // A second of patience with a hall that is just closing.
        m_File = new(new SqliteConnectionStringBuilder { DataSource = path ?? ":memory:", Pooling = false, DefaultTimeout = 1 }.ToString());
        try
        {
            m_File.Open();
            // Killed at any moment, a program leaves whole transactions behind. Only a power failure may cost the last of them, and none waits for the disk.
            // One by one: after a failure the rest of a command is tried as well, with the same patience.
            foreach (var setting in (string[])["locking_mode = EXCLUSIVE", $"journal_mode = {(isCopy ? "OFF" : "WAL")}", "synchronous = NORMAL"])
                Run("PRAGMA " + setting);
            IsNew = Ask("SELECT count(*) FROM sqlite_schema") is 0L;
            if (IsNew)
                Run($"BEGIN; PRAGMA application_id = {Mark}; CREATE TABLE Book (Owner INTEGER, Kind TEXT, Text TEXT, PRIMARY KEY (Owner, Kind)) WITHOUT ROWID; COMMIT;");
            else if (Ask("PRAGMA application_id") is not Mark)
                throw new InvalidDataException("This is somebody else's book.");
            else if (Ask("PRAGMA quick_check(1)") is not "ok")
                throw new InvalidDataException("The book is damaged.");
            m_Put = m_File.CreateCommand();
            m_Put.CommandText = "INSERT OR REPLACE INTO Book VALUES ($owner, $kind, $text)";
            foreach (var name in (string[])["$owner", "$kind", "$text"])
                m_Put.Parameters.Add(new() { ParameterName = name });
        }
        catch
        {
            m_File.Dispose();
            throw;
        }
    }

    public bool IsNew { get; }

    /// <summary>As if the disk had no room left.</summary>
    public bool IsFull
    {
        set => Run($"PRAGMA max_page_count = {(value ? 1 : int.MaxValue)}");
    }

    public IEnumerable<Row> Read()
    {
        using var all = m_File.CreateCommand();
        all.CommandText = "SELECT Owner, Kind, Text FROM Book";
        using var rows = all.ExecuteReader();
        while (rows.Read())
            yield return new((uint)rows.GetInt64(0), rows.GetString(1), rows.GetString(2));
    }

    /// <summary>All of them, or none and a SqliteException.</summary>
    public void Write(IEnumerable<Row> rows)
    {
        using var transaction = m_File.BeginTransaction();
        m_Put.Transaction = transaction;
        foreach (var row in rows)
        {
            (m_Put.Parameters[0].Value, m_Put.Parameters[1].Value, m_Put.Parameters[2].Value) = (row.Owner, row.Kind, row.Text);
            m_Put.ExecuteNonQuery();
        }
        transaction.Commit();
    }

    public void Dispose()
    {
        m_Put.Dispose();
        m_File.Dispose();
    }

    private static void Prepare(string path)
    {
        // SQLite would let everybody read it.
        if (!File.Exists(path))
            LocalFile.Create(path).Dispose();
        // It would take it for a new one, but a power failure leaves such.
        else if (new FileInfo(path).Length == 0)
            throw new InvalidDataException("The book is empty.");
        // Whatever comes back from a disc or a backup may be locked.
        foreach (var file in (FileInfo[])[new(path), new(path + "-wal")])
            if (file is { Exists: true, IsReadOnly: true })
                file.IsReadOnly = false;
    }

    private void Run(string sql)
    {
        using var command = m_File.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    private object? Ask(string sql)
    {
        using var command = m_File.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }
}
