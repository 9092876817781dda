namespace Dorvane.Desktop;

/// <summary>Where the program was started from. It may be closed by now, or a file on a full disk: the game plays on without it.</summary>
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
            // Nobody is left to be told.
        }
    }
}
