using System.Globalization;

namespace Dorvane.Desktop;

/// <summary>What the command line says.</summary>
public sealed record Options
{
    public int Width { get; private init; } = 1280;

    public int Height { get; private init; } = 720;

    /// <summary>Where the player's files lie; null for the system's usual place.</summary>
    public string? DataFolder { get; private init; }

    /// <summary>A file of steps that a robot plays instead of a person: it ends the program and says whether all went well.</summary>
    public string? Script { get; private init; }

    /// <summary>Unknown words are told and left out.</summary>
    public static Options Read(IEnumerable<string> words)
    {
        var options = new Options();
        foreach (var word in words)
        {
            var (name, value) = word.IndexOf('=') is var at and > 0 ? (word[..at], word[(at + 1)..]) : (word, "");
            switch (name)
            {
                case "--window" when value.Split('x') is [var width, var height]:
                    options = options with { Width = int.Parse(width, CultureInfo.InvariantCulture), Height = int.Parse(height, CultureInfo.InvariantCulture) };
                    break;
                case "--data":
                    options = options with { DataFolder = value };
                    break;
                case "--script":
                    options = options with { Script = value };
                    break;
                default:
                    Terminal.Say(Console.Error, $"Unknown option \"{word}\". There are --window=1600x900, --data=FOLDER and --script=FILE.");
                    break;
            }
        }
        return options;
    }
}
