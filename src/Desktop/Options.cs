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
            var equals = word.IndexOf('=');
            var name = equals > 0 ? word[..equals] : word;
            var value = equals > 0 ? word[(equals + 1)..] : "";
            switch (name)
            {
                case "--window" when ReadSize(value) is { } size:
                    options = options with { Size = size };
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

    /// <summary>Reads a size such as 1600x900; null if it isn't one.</summary>
    private static (int Width, int Height)? ReadSize(string text)
    {
        if (text.Split('x') is not [var first, var second])
            return null;
        if (ReadLength(first) is not { } width || ReadLength(second) is not { } height)
            return null;
        return (width, height);
    }

    private static int? ReadLength(string text)
    {
        var isNumber = int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var length);
        return isNumber && length > 0 ? length : null;
    }
}
