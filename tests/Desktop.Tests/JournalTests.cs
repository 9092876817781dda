/*
 * Opens a Journal on the same file several times and writes one line each time, to check that the
 * log of the previous run ends up in log.txt.old.
 */
namespace Dorvane.Desktop.Tests;

public class JournalTests
{
    [Fact]
    public void The_log_of_the_run_before_stays_and_one_that_cannot_be_moved_keeps_nobody_from_writing()
    {
        var folder = Directory.CreateTempSubdirectory("dorvane-journal-");
        var file = Path.Combine(folder.FullName, "log.txt");
        Run("first");
        Run("second");
        Assert.EndsWith("first", File.ReadAllText(file + ".old").TrimEnd(), StringComparison.Ordinal);

        File.Delete(file + ".old");
        // A folder of that name stands in the way of the move.
        Directory.CreateDirectory(file + ".old");
        Run("third");
        Assert.EndsWith("third", File.ReadAllText(file).TrimEnd(), StringComparison.Ordinal);
        folder.Delete(recursive: true);

        void Run(string line)
        {
            using var journal = new Journal(file);
            journal.Write(line);
        }
    }
}
