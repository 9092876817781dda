using System.Globalization;

namespace Dorvane.LocalHall;

/// <summary>
/// The way back from whatever a program did to the book: another version drops all that it doesn't know, say. The first hall of a day copies the book as it
/// finds it, and the last days' copies stay.
/// </summary>
internal sealed class BookCopy : IDisposable
{
    private const int Kept = 7;
    private const string Ending = ".db";

    /// <summary>A large book keeps the machine busy for a second or two, and the player is waiting for his first screen.</summary>
    private static readonly TimeSpan m_Start = TimeSpan.FromSeconds(10);

    private readonly ManualResetEventSlim m_Closing = new();
    private readonly Thread m_Thread;

    private BookCopy(string book, string copy, DateOnly day, Row[] rows, Action<string>? log)
    {
        m_Thread = new(() => Make(book, copy, day, rows, log)) { IsBackground = true, Name = nameof(BookCopy) };
        m_Thread.Start();
    }

    /// <summary>Null where the day has its copy.</summary>
    /// <param name="rows">What the hall changes in them from now on belongs to the next one.</param>
    public static BookCopy? Begin(string book, DateOnly day, IEnumerable<Row> rows, Action<string>? log)
    {
        var copy = Path.Combine(FolderOf(book), $"{day:O}{Ending}");
        return File.Exists(copy) ? null : new(book, copy, day, [.. rows.Select(static row => new Row(row.Owner, row.Kind, row.Text))], log);
    }

    /// <summary>The newest one last. A clock that ran ahead has left copies of days to come: they count less than all others.</summary>
    public static string[] Of(string book, DateOnly today) => !Directory.Exists(FolderOf(book)) ? [] :
    [
        .. from copy in Directory.GetFiles(FolderOf(book), "*" + Ending, new EnumerationOptions())
           let day = DateOnly.TryParseExact(Path.GetFileNameWithoutExtension(copy), "O", CultureInfo.InvariantCulture, DateTimeStyles.None, out var read) ? read : (DateOnly?)null
           where day is not null
           orderby day <= today, day
           select copy,
    ];

    /// <summary>Whoever plays for a moment only has his copy, too.</summary>
    public void Dispose()
    {
        m_Closing.Set();
        m_Thread.Join();
        m_Closing.Dispose();
    }

    private static string FolderOf(string book) => Path.Combine(Path.GetDirectoryName(book)!, "copies");

    private void Make(string book, string copy, DateOnly day, Row[] rows, Action<string>? log)
    {
        m_Closing.Wait(m_Start);
        try
        {
            Write(book, copy, rows);
            foreach (var old in Of(book, day).SkipLast(Kept))
                File.Delete(old);
        }
        catch (Exception fault)
        {
            // The game goes on without it, and with those of before.
            log?.Invoke($"The book can't be copied to {copy}: {fault.Message}");
        }
    }

    private static void Write(string book, string copy, Row[] rows)
    {
        var folder = Path.GetDirectoryName(copy)!;
        LocalFile.MakeFolder(folder);
        // A program that was killed in the middle leaves this one behind.
        var unfinished = Path.Combine(folder, "unfinished");
        File.Delete(unfinished);
        // The last room on the disk is for the book itself.
        if (new DriveInfo(folder).AvailableFreeSpace < 2 * new FileInfo(book).Length)
            throw new IOException("The disk is nearly full.");
        try
        {
            using (var table = new BookTable(unfinished, isCopy: true))
                table.Write(rows);
            File.Move(unfinished, copy);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }
}
