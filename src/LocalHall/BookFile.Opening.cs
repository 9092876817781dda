using Microsoft.Data.Sqlite;

namespace Dorvane.LocalHall;

/// <summary>Opens the database, also if it is damaged or can't be written.</summary>
internal sealed partial class BookFile
{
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
            var isDamaged = fault is InvalidDataException or SqliteException { SqliteErrorCode: Corrupt or NotABook };
            if (isDamaged || !IsReadable(path))
                return OpenAnother(path, today, log, tell);

            tell(m_Unwritable);
            return OpenUnsaved(path, log);
        }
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
    private static BookFile OpenUnsaved(string path, Action<string> log)
    {
        var book = new BookFile(null, log);
        DirectoryInfo? folder = null;
        try
        {
            folder = Directory.CreateTempSubdirectory("dorvane-");
            var copy = System.IO.Path.Combine(folder.FullName, "book.db");
            foreach (var ending in (string[])["", "-wal"])
            {
                if (!File.Exists(path + ending))
                    continue;
                var bytes = File.ReadAllBytes(path + ending);
                File.WriteAllBytes(copy + ending, bytes);
            }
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
        foreach (var copy in BookCopy.PathsOf(path, today).Reverse())
        {
            if (!TryTakeOver(copy, log))
                continue;
            var day = System.IO.Path.GetFileNameWithoutExtension(copy);
            var english = $"The saved game was damaged and set aside: all players go on from its copy of {day}.";
            var chinese = $"存档损坏了，已另外保存，大家从{day}的备份继续。";
            tell((english, chinese));
            return true;
        }
        return false;
    }

    /// <summary>Adds all rows of another database to this one.</summary>
    /// <returns>False if the other one is empty or can't be read.</returns>
    private bool TryTakeOver(string other, Action<string> log)
    {
        using var lent = OpenUnsaved(other, log);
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
}
