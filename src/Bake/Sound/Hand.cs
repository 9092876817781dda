using System.Globalization;

namespace Dorvane.Bake.Sound;

/// <summary>
/// Turns the written bars of a player into notes whose start and force vary a little, as with a human player.
/// </summary>
public sealed class Hand(Player player, double bar, Random chance)
{
    private readonly List<Note> m_Notes = [];
    private int m_Sounding;

    public IReadOnlyList<Note> Notes => m_Notes;

    public void PlayBar(string text, Chord[] chords, double start)
    {
        var place = 0;
        var cells = Cells(text, ref place);
        PlayCells(
            cells,
            start,
            bar,
            at => chords[Math.Min((int)((at - start) / bar * chords.Length + 1e-6), chords.Length - 1)],
            start
        );
        if (place < text.Length)
            throw new FormatException($"One ) too many in {text}");
    }

    /// <summary>MIDI number of a note such as "f#4"; c4 is 60.</summary>
    public static int Pitch(string name)
    {
        var (pitchClass, octave) = Chord.PitchClass(name);
        return pitchClass + 12 * (int.Parse(octave, CultureInfo.InvariantCulture) + 1);
    }

    // Splits a text into cells. A cell is a word, or a list of cells in brackets, which share the time of one word.
    private static List<object> Cells(string text, ref int place)
    {
        List<object> cells = [];
        while (place < text.Length && text[place] != ')')
        {
            if (text[place] == '(')
            {
                place++;
                cells.Add(Cells(text, ref place));
                place++;
            }
            else if (char.IsWhiteSpace(text[place]))
                place++;
            else
            {
                var end = text.AsSpan(place).IndexOfAny(" ()");
                var word = end < 0 ? text[place..] : text.Substring(place, end);
                cells.Add(word);
                place += word.Length;
            }
        }
        return cells;
    }

    private void PlayCells(
        List<object> cells,
        double start,
        double length,
        Func<double, Chord> chordAt,
        double barStart
    )
    {
        var step = length / cells.Count;
        for (var i = 0; i < cells.Count; i++)
        {
            var at = start + i * step;
            if (cells[i] is List<object> inner)
                PlayCells(inner, at, step, chordAt, barStart);
            else
                Play((string)cells[i], at, step, chordAt(at), at - barStart);
        }
    }

    private void Play(string word, double at, double length, Chord chord, double beat)
    {
        if (word == "-")
        {
            for (var i = m_Notes.Count - m_Sounding; i < m_Notes.Count; i++)
                m_Notes[i] = m_Notes[i] with { Length = m_Notes[i].Length + length * player.Touch };
            return;
        }
        m_Sounding = 0;
        if (word == ".")
            return;

        var force = 78 + Weight(beat) + chance.Next(-4, 5);
        if (word[^1] is '!' or '?')
        {
            force += word[^1] == '!' ? 16 : -18;
            word = word[..^1];
        }
        foreach (var pitch in Pitches(word, chord))
        {
            // Delays each note at random, but never plays it early, since a loop begins with its first beat. The notes
            // of a chord follow each other quickly, as if strummed.
            var late = chance.NextDouble() * 0.012 + m_Sounding * 0.015;
            m_Notes.Add(new Note(player, at + late, length * player.Touch - late, pitch, Math.Clamp(force, 1, 127)));
            m_Sounding++;
        }
    }

    private static int Weight(double beat) =>
        beat == 0 ? 8
        : beat % 1 == 0 ? 2
        : beat % 0.5 == 0 ? -4
        : -8;

    private IEnumerable<int> Pitches(string word, Chord chord) =>
        word switch
        {
            "x" => [player.Program],
            "*" => Enumerable
                .Range(1, Math.Min(chord.Steps.Count, 4))
                .Select(number => chord.Upwards(player.Lowest, number)),
            "R" => [chord.FromBass(player.Lowest, 0)],
            "T" => [chord.FromBass(player.Lowest, 1)],
            "F" => [chord.FromBass(player.Lowest, 2)],
            "O" => [chord.FromBass(player.Lowest, 0) + 12],
            _ => word.Split('+')
                .Select(note =>
                    char.IsDigit(note[0])
                        ? chord.Upwards(player.Lowest, int.Parse(note, CultureInfo.InvariantCulture))
                        : Pitch(note)
                ),
        };
}
