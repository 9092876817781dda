using System.Globalization;

namespace Dorvane.Bake.Sound;

/// <summary>Reads a tune from its text. assets/Look/Sound/README.md describes the format.</summary>
public sealed class TuneReader
{
    private readonly Dictionary<string, Player> m_Players = [];
    private readonly Dictionary<string, Dictionary<string, List<string>>> m_Parts = [];
    private readonly List<Note> m_Notes = [];
    private readonly Random m_Hands = new(7);
    private Dictionary<string, List<string>> m_Part = [];
    private HashSet<string> m_Own = [];
    private string[] m_Order = [];
    private double m_Tempo = 100;
    private double m_Bar = 4;

    public static Tune Read(IEnumerable<string> lines)
    {
        var reader = new TuneReader();
        var number = 0;
        foreach (var line in lines)
        {
            number++;
            if (line.Trim() is { Length: > 0 } text && text[0] != '#')
                try
                {
                    reader.Take(text.Split((char[]?)null, 2, StringSplitOptions.RemoveEmptyEntries));
                }
                catch (Exception error) when (error is FormatException or KeyNotFoundException)
                {
                    throw new FormatException($"Line {number}: {error.Message}", error);
                }
        }
        return reader.Play();
    }

    private void Take(string[] line)
    {
        var word = line[0];
        var rest = line.Length > 1 ? line[1] : "";
        switch (word)
        {
            case "tempo":
                m_Tempo = Number(rest);
                break;
            case "bar":
                m_Bar = Number(rest);
                break;
            case "play":
                m_Order = Words(rest);
                break;
            case "player":
                var player = ReadPlayer(Words(rest));
                m_Players.Add(player.Name, player);
                break;
            case "part":
                // "part B = A" begins with a copy of A, in which the lines that follow replace the chords and the notes
                // of the same player.
                var names = Words(rest);
                m_Part =
                    names.Length > 2 ? m_Parts[names[2]].ToDictionary(old => old.Key, old => old.Value.ToList()) : [];
                m_Parts.Add(names[0], m_Part);
                m_Own = [];
                break;
            default:
                if (word != "chords" && !m_Players.ContainsKey(word))
                    throw new FormatException($"Nobody is called {word}.");
                if (m_Own.Add(word))
                    m_Part[word] = [];
                m_Part[word].AddRange(rest.Trim('|', ' ').Split('|', StringSplitOptions.TrimEntries));
                break;
        }
    }

    private Tune Play()
    {
        var start = 0.0;
        foreach (var part in m_Order.Select(name => m_Parts[name]))
        {
            var chords = part["chords"].Select(bar => Words(bar).Select(Chord.Parse).ToArray()).ToArray();
            foreach (var (name, bars) in part.Where(line => line.Key != "chords"))
            {
                if (chords.Length % bars.Count != 0)
                    throw new FormatException($"{name} has {bars.Count} bars for {chords.Length} bars of chords.");
                var hand = new Hand(m_Players[name], m_Bar, m_Hands);
                for (var bar = 0; bar < chords.Length; bar++)
                    hand.PlayBar(bars[bar % bars.Count], chords[bar], start + bar * m_Bar);
                m_Notes.AddRange(hand.Notes);
            }
            start += chords.Length * m_Bar;
        }
        return new Tune(m_Tempo, start, [.. m_Players.Values], m_Notes);
    }

    private static Player ReadPlayer(string[] words)
    {
        var player = new Player(words[0]);
        foreach (var word in words[1..])
        {
            var (key, value) = word.Split('=') is [var left, var right] ? (left, right) : (word, "");
            player = key switch
            {
                "program" => player with { Program = (int)Number(value) },
                "drum" => player with { Program = (int)Number(value), IsDrum = true },
                "level" => player with { Level = Number(value) },
                "place" => player with { Place = (int)Number(value) },
                "echo" => player with { Echo = (int)Number(value) },
                "from" => player with { Lowest = Hand.Pitch(value) },
                "touch" => player with { Touch = Number(value) },
                "swells" => player with { Swells = true },
                _ => throw new FormatException($"A player has no {key}."),
            };
        }
        return player;
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    private static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
