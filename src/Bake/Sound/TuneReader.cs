/*
 * Turns the text of a tune into a Tune in two steps. Read passes each line to ReadLine, which only
 * collects the settings, players and parts in fields. PlayParts then follows the order from "play"
 * and has a Hand turn each player's bars into notes. So "play" may come before the parts it names,
 * and the last "tempo" and "bar" hold for the whole tune, but a player must be declared before his
 * bars, and a part before one that copies it.
 */
using System.Globalization;

namespace Dorvane.Bake.Sound;

/// <summary>Reads a tune from its text. assets/Look/Sound/README.md describes the format.</summary>
public sealed class TuneReader
{
    private readonly Dictionary<string, Player> m_Players = [];
    private readonly Dictionary<string, Dictionary<string, List<string>>> m_Parts = [];
    private readonly List<Note> m_Notes = [];
    /// <summary>
    /// The fixed seed repeats the same sequence of numbers in each run. All hands of a tune get
    /// this one instance.
    /// </summary>
    private readonly Random m_Chance = new(7);

    // The part that is being read: the bars of each player, and of "chords".
    private Dictionary<string, List<string>> m_Part = [];

    // Players whose bars the part contains itself, instead of copying them from another part.
    private HashSet<string> m_PlayersWithOwnBars = [];
    private string[] m_PartOrder = [];
    private double m_Tempo = 100;
    private double m_BeatsInBar = 4;

    public static Tune Read(IEnumerable<string> lines)
    {
        var reader = new TuneReader();
        var number = 0;
        foreach (var line in lines)
        {
            // Counts skipped lines too, so that the number in an error is the one an editor shows.
            number++;
            var text = line.Trim();
            if (text.Length == 0 || text[0] == '#')
                continue;

            try
            {
                reader.ReadLine(text);
            }
            catch (Exception error) when (error is FormatException or KeyNotFoundException)
            {
                throw new FormatException($"Line {number}: {error.Message}", error);
            }
        }
        return reader.PlayParts();
    }

    private void ReadLine(string line)
    {
        // Splits only at the first gap: "bass c e | g" gives "bass" and "c e | g".
        var parts = line.Split((char[]?)null, 2, StringSplitOptions.RemoveEmptyEntries);
        var word = parts[0];
        var rest = parts.Length > 1 ? parts[1] : "";
        switch (word)
        {
            case "tempo":
                m_Tempo = Number(rest);
                break;
            case "bar":
                m_BeatsInBar = Number(rest);
                break;
            case "play":
                m_PartOrder = Words(rest);
                break;
            case "player":
                var player = ReadPlayer(Words(rest));
                m_Players.Add(player.Name, player);
                break;
            case "part":
                BeginPart(Words(rest));
                break;
            default:
                AddBars(word, rest);
                break;
        }
    }

    /// <summary>
    /// Begins a part. "part B = A" begins with a copy of A, in which the lines that follow replace the chords and the
    /// notes of the same player.
    /// </summary>
    private void BeginPart(string[] words)
    {
        // "B = A" is three words, of which the third names the part to copy. An unknown one raises
        // KeyNotFoundException, which Read reports with the line number.
        m_Part = [];
        if (words is [_, _, var copied, ..])
            foreach (var (player, bars) in m_Parts[copied])
                m_Part.Add(player, [.. bars]);
        m_Parts.Add(words[0], m_Part);
        // An empty set makes each player's next line count as his first in this part, so it
        // replaces copied bars.
        m_PlayersWithOwnBars = [];
    }

    private void AddBars(string player, string bars)
    {
        if (player != "chords" && !m_Players.ContainsKey(player))
            throw new FormatException($"Nobody is called {player}.");

        // A player's first line replaces the bars that were copied from another part. Further lines continue it.
        var isFirstLine = m_PlayersWithOwnBars.Add(player);
        if (isFirstLine)
            m_Part[player] = [];

        // The outer bar lines are trimmed first, or they would add empty bars: "| c | g |" gives
        // two bars, not four. An empty bar between others stays: "c || g" gives three.
        var newBars = bars.Trim('|', ' ').Split('|', StringSplitOptions.TrimEntries);
        m_Part[player].AddRange(newBars);
    }

    private Tune PlayParts()
    {
        var start = 0.0;
        foreach (var partName in m_PartOrder)
        {
            var part = m_Parts[partName];
            Chord[][] chords = [.. part["chords"].Select(ReadChords)];
            foreach (var (name, bars) in part)
                if (name != "chords")
                    PlayPart(m_Players[name], bars, chords, start);
            // The chords alone set the length of a part: 8 bars of 4 beats move the next part 32
            // quarter notes on. After the last part, this sum is the length of the tune.
            start += chords.Length * m_BeatsInBar;
        }
        return new Tune(m_Tempo, start, [.. m_Players.Values], m_Notes);

        static Chord[] ReadChords(string bar) => [.. Words(bar).Select(Chord.Parse)];
    }

    /// <summary>Adds a player's notes in one part. His bars are repeated until the chords end.</summary>
    private void PlayPart(Player player, List<string> bars, Chord[][] chords, double start)
    {
        // For 8 bars of chords, 2 bars are played four times, while 3 or 16 are refused. The count
        // is never zero, because splitting even an empty line in AddBars gives one bar.
        if (chords.Length % bars.Count != 0)
            throw new FormatException($"{player.Name} has {bars.Count} bars for {chords.Length} bars of chords.");

        var hand = new Hand(player, m_BeatsInBar, m_Chance);
        for (var bar = 0; bar < chords.Length; bar++)
        {
            var text = bars[bar % bars.Count];
            var barStart = start + bar * m_BeatsInBar;
            hand.PlayBar(text, chords[bar], barStart);
        }
        m_Notes.AddRange(hand.Notes);
    }

    private static Player ReadPlayer(string[] words)
    {
        // The first word is the name, and the others may come in any order. If a key is repeated,
        // the last one counts.
        var player = new Player(words[0]);
        foreach (var word in words[1..])
        {
            // "swells" has no value.
            var parts = word.Split('=');
            // A word with two equals signs counts as having no value, so the whole word becomes
            // the key and is refused below.
            var hasValue = parts.Length == 2;
            var key = hasValue ? parts[0] : word;
            var value = hasValue ? parts[1] : "";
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

    /// <summary>
    /// With the invariant culture, "0.5" means the same on a machine that writes decimals with a
    /// comma.
    /// </summary>
    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    private static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
