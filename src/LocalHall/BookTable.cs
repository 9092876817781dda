using Microsoft.Data.Sqlite;

namespace Dorvane.LocalHall;

/// <summary>The database file: one table with a text for each owner and kind of record.</summary>
internal sealed class BookTable : IDisposable
{
    // "Dorv" in ASCII: the application ID by which our databases are recognised.
    private const long Mark = 0x446F7276;

    private readonly SqliteConnection m_File;
    private readonly SqliteCommand m_Put;

    /// <summary>Opens or creates the file. Throws if it is damaged, in use, or no database of ours.</summary>
    /// <param name="path">Null for a database in memory.</param>
    /// <param name="isCopy">True for a backup copy. It is written without a journal: a failure may corrupt it, but
    /// nobody uses it before it is complete.</param>
    public BookTable(string? path, bool isCopy = false)
    {
        if (path is not null)
            Prepare(path);
        var connection = new SqliteConnectionStringBuilder
        {
            DataSource = path ?? ":memory:",
            Pooling = false,
            // Waits up to a second for a hall that is just closing.
            DefaultTimeout = 1,
        };
        m_File = new(connection.ToString());
        try
        {
            m_File.Open();
            // If the program is killed, only whole transactions are in the file. A power failure may lose the last
            // ones; in return, most needn't wait for the disk.
            // Each setting is a command of its own: after an error, the rest of a combined command would still be
            // tried, and wait just as long.
            Run("PRAGMA locking_mode = EXCLUSIVE");
            Run($"PRAGMA journal_mode = {(isCopy ? "OFF" : "WAL")}");
            Run("PRAGMA synchronous = NORMAL");
            IsNew = Ask("SELECT count(*) FROM sqlite_schema") is 0L;
            if (IsNew)
                CreateTable();
            else if (Ask("PRAGMA application_id") is not Mark)
                throw new InvalidDataException("This is somebody else's book.");
            else if (Ask("PRAGMA quick_check(1)") is not "ok")
                throw new InvalidDataException("The book is damaged.");
            m_Put = CreatePut();
        }
        catch
        {
            m_File.Dispose();
            throw;
        }
    }

    public bool IsNew { get; }

    /// <summary>Simulates a full disk, for tests.</summary>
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

    /// <summary>
    /// Writes all rows in one transaction. If that fails, none is written and a SqliteException is thrown.
    /// </summary>
    public void Write(IEnumerable<Row> rows)
    {
        using var transaction = m_File.BeginTransaction();
        m_Put.Transaction = transaction;
        foreach (var row in rows)
        {
            m_Put.Parameters[0].Value = row.Owner;
            m_Put.Parameters[1].Value = row.Kind;
            m_Put.Parameters[2].Value = row.Text;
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
        if (!File.Exists(path))
        {
            // Creates the file for this user only; SQLite would let others read it.
            LocalFile.Create(path).Dispose();
        }
        else if (new FileInfo(path).Length == 0)
        {
            // SQLite would take an empty file for a new database, but here it is what a power failure has left of an
            // old one.
            throw new InvalidDataException("The book is empty.");
        }

        // Files that were restored from a disc or a backup may be read-only.
        FileInfo[] files = [new(path), new(path + "-wal")];
        foreach (var file in files)
            if (file is { Exists: true, IsReadOnly: true })
                file.IsReadOnly = false;
    }

    private void CreateTable() =>
        Run(
            $"BEGIN; PRAGMA application_id = {Mark}; "
            + "CREATE TABLE Book (Owner INTEGER, Kind TEXT, Text TEXT, PRIMARY KEY (Owner, Kind)) WITHOUT ROWID; "
            + "COMMIT;"
        );

    private SqliteCommand CreatePut()
    {
        var put = m_File.CreateCommand();
        put.CommandText = "INSERT OR REPLACE INTO Book VALUES ($owner, $kind, $text)";
        foreach (var name in (string[])["$owner", "$kind", "$text"])
            put.Parameters.Add(new() { ParameterName = name });
        return put;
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
