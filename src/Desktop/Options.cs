using System.Globalization;

namespace Dorvane.Desktop;

/// <summary>The options from the command line.</summary>
public sealed record Options
{
    /// <summary>
    /// Size of the window in the desktop's units; null for one that suits the screen, or for the usual size in a
    /// scripted round.
    /// </summary>
    public (int Width, int Height)? Size { get; private init; }

    /// <summary>
    /// Folder for the player's files; null for the usual one, or for a temporary one in a scripted round.
    /// </summary>
    public string? DataFolder { get; private init; }

    /// <summary>
    /// File with the steps of a scripted round, which the program plays by itself; null for normal play. The exit code
    /// reports whether all went well.
    /// </summary>
    public string? Script { get; private init; }

    /// <summary>Reads the command line's arguments. Unknown ones are reported on the console and ignored.</summary>
    public static Options Read(IEnumerable<string> words)
    {
        var options = new Options();
        foreach (var word in words)
        {
            var (name, value) = word.IndexOf('=') is var at and > 0 ? (word[..at], word[(at + 1)..]) : (word, "");
            switch (name)
            {
                case "--window"
                    when value.Split('x') is [var first, var second]
                        && Read(first) is { } width
                        && Read(second) is { } height:
                    options = options with { Size = (width, height) };
                    break;
                case "--data" when value.Length > 0:
                    options = options with { DataFolder = value };
                    break;
                case "--script" when value.Length > 0:
                    options = options with { Script = value };
                    break;
                default:
                    Terminal.Say(
                        Console.Error,
                        $"Unknown option \"{word}\". There are --window=1600x900, --data=FOLDER and --script=FILE."
                    );
                    break;
            }
        }
        return options;
    }

    private static int? Read(string length) =>
        int.TryParse(length, NumberStyles.None, CultureInfo.InvariantCulture, out var units) && units > 0
            ? units
            : null;
}
