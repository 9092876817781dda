namespace Dorvane.Desktop;

/// <summary>
/// Writes to the terminal from which the program was started. Errors are ignored, since it may be closed by now, or be
/// a file on a full disk.
/// </summary>
internal static class Terminal
{
    public static void Say(TextWriter to, string line)
    {
        try
        {
            to.WriteLine(line);
        }
        catch (IOException)
        {
            // There is nowhere else to report this.
        }
    }
}
