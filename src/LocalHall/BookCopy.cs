using System.Globalization;

namespace Dorvane.LocalHall;

/// <summary>
/// Daily backup of the database, in case a program damages it: another version of the game drops the parts of a record
/// that it doesn't know, for example. The first hall of a day copies the database as it is before anything changes, and
/// the copies of the last days are kept.
/// </summary>
internal sealed class BookCopy : IDisposable
{
    private const int Kept = 7;
    private const string Ending = ".db";

    /// <summary>
    /// Delay before the copy is written. Copying keeps the machine busy for a second or two if the database is large,
    /// and the player is waiting for his first screen.
    /// </summary>
    private static readonly TimeSpan m_Delay = TimeSpan.FromSeconds(10);

    private readonly ManualResetEventSlim m_Closing = new();
    private readonly Thread m_Thread;

    private BookCopy(string book, string copy, DateOnly day, Row[] rows, Action<string>? log)
    {
        m_Thread = new(() => Make(book, copy, day, rows, log)) { IsBackground = true, Name = nameof(BookCopy) };
        m_Thread.Start();
    }

    /// <summary>Starts the copy in the background. Returns null if this day has one already.</summary>
    /// <param name="rows">The rows to copy, as they are now: later changes don't get into the copy.</param>
    public static BookCopy? Begin(string book, DateOnly day, IEnumerable<Row> rows, Action<string>? log)
    {
        var copy = Path.Combine(FolderOf(book), $"{day:O}{Ending}");
        if (File.Exists(copy))
            return null;

        Row[] rowsNow = [.. rows.Select(static row => new Row(row.Owner, row.Kind, row.Text))];
        return new(book, copy, day, rowsNow, log);
    }

    /// <summary>
    /// The paths of all copies, the newest one last. Copies with a future date, left by a clock that was ahead, come
    /// before all others.
    /// </summary>
    public static string[] PathsOf(string book, DateOnly today)
    {
        var folder = FolderOf(book);
        if (!Directory.Exists(folder))
            return [];

        var copies = new List<(DateOnly Day, string Path)>();
        foreach (var path in Directory.GetFiles(folder, "*" + Ending, new EnumerationOptions()))
            if (DayOf(path) is { } day)
                copies.Add((day, path));
        // False sorts before true.
        var sorted = copies.OrderBy(copy => copy.Day <= today).ThenBy(static copy => copy.Day);
        return [.. sorted.Select(static copy => copy.Path)];
    }

    /// <summary>
    /// Writes the copy now if it is still delayed, so that a short visit has one, too, and waits until it is finished.
    /// </summary>
    public void Dispose()
    {
        m_Closing.Set();
        m_Thread.Join();
        m_Closing.Dispose();
    }

    private static string FolderOf(string book) => Path.Combine(Path.GetDirectoryName(book)!, "copies");

    /// <summary>The day in a copy's file name; null if there is none.</summary>
    private static DateOnly? DayOf(string copy)
    {
        var name = Path.GetFileNameWithoutExtension(copy);
        var isDay = DateOnly.TryParseExact(name, "O", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day);
        return isDay ? day : null;
    }

    private void Make(string book, string copy, DateOnly day, Row[] rows, Action<string>? log)
    {
        // This delay ends early if the hall is closing.
        m_Closing.Wait(m_Delay);
        try
        {
            Write(book, copy, rows);
            foreach (var old in PathsOf(book, day).SkipLast(Kept))
                File.Delete(old);
        }
        catch (Exception fault)
        {
            // The game goes on without this copy; the earlier ones remain.
            log?.Invoke($"The book can't be copied to {copy}: {fault.Message}");
        }
    }

    private static void Write(string book, string copy, Row[] rows)
    {
        var folder = Path.GetDirectoryName(copy)!;
        LocalFile.MakeFolder(folder);
        // A program that was killed while copying leaves this file behind.
        var unfinished = Path.Combine(folder, "unfinished");
        File.Delete(unfinished);
        // Keep the last free space for the database itself.
        var freeSpace = new DriveInfo(folder).AvailableFreeSpace;
        var bookSize = new FileInfo(book).Length;
        if (freeSpace < 2 * bookSize)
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
