using System.Globalization;

namespace Dorvane.Bake.Sound;

/// <summary>
/// Turns the written bars of a player into notes whose start and force vary a little, as with a human player.
/// </summary>
public sealed class Hand(Player player, double beatsInBar, Random chance)
{
    // Force of a note, before its accent and chance change it.
    private const int UsualForce = 78;

    private readonly List<Note> m_Notes = [];

    // Number of notes that the last word played; "-" prolongs them.
    private int m_SoundingCount;

    public IReadOnlyList<Note> Notes => m_Notes;

    public void PlayBar(string text, Chord[] chords, double start)
    {
        var position = 0;
        var cells = ReadCells(text, ref position);
        PlayCells(cells, start, length: beatsInBar, ChordAt, barStart: start);

        // Only a bracket that was never opened ends the reading early.
        if (position < text.Length)
            throw new FormatException($"One ) too many in {text}");

        // The chords share the bar's time equally. The addition makes up for rounding errors at a chord's first beat.
        Chord ChordAt(double time)
        {
            var progress = (time - start) / beatsInBar;
            var index = (int)(progress * chords.Length + 1e-6);
            return chords[Math.Min(index, chords.Length - 1)];
        }
    }

    /// <summary>MIDI number of a note such as "f#4"; c4 is 60.</summary>
    public static int Pitch(string name)
    {
        var (pitchClass, number) = Chord.PitchClass(name);
        var octave = int.Parse(number, CultureInfo.InvariantCulture);
        return pitchClass + 12 * (octave + 1);
    }

    // Splits a text into cells. A cell is a word, or a list of cells in brackets, which share the time of one word.
    private static List<object> ReadCells(string text, ref int position)
    {
        List<object> cells = [];
        while (position < text.Length && text[position] != ')')
        {
            if (text[position] == '(')
            {
                // Skips the brackets, and reads what is between them.
                position++;
                cells.Add(ReadCells(text, ref position));
                position++;
            }
            else if (char.IsWhiteSpace(text[position]))
                position++;
            else
            {
                var length = text.AsSpan(position).IndexOfAny(" ()");
                var word = length < 0 ? text[position..] : text.Substring(position, length);
                cells.Add(word);
                position += word.Length;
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
        var cellLength = length / cells.Count;
        for (var i = 0; i < cells.Count; i++)
        {
            var cellStart = start + i * cellLength;
            if (cells[i] is List<object> inner)
            {
                PlayCells(inner, cellStart, cellLength, chordAt, barStart);
                continue;
            }

            var word = (string)cells[i];
            var chord = chordAt(cellStart);
            PlayWord(word, cellStart, cellLength, chord, beat: cellStart - barStart);
        }
    }

    /// <summary>Plays a word, which is a note, a chord, a pause, or "-" to prolong the last notes.</summary>
    /// <param name="beat">Time since the bar began. The other times are in beats, too.</param>
    private void PlayWord(string word, double start, double length, Chord chord, double beat)
    {
        if (word == "-")
        {
            Prolong(length * player.Touch);
            return;
        }

        // After a pause, "-" has no notes to prolong.
        m_SoundingCount = 0;
        if (word == ".")
            return;

        var force = UsualForce + Accent(beat) + chance.Next(-4, 5);
        if (word[^1] is '!' or '?')
        {
            var isLouder = word[^1] == '!';
            force += isLouder ? 16 : -18;
            word = word[..^1];
        }
        force = Math.Clamp(force, 1, 127);
        foreach (var pitch in Pitches(word, chord))
        {
            // Delays each note at random, but never plays it early, since a loop begins with its first beat.
            var inaccuracy = chance.NextDouble() * 0.012;

            // The notes of a chord follow each other quickly, as if strummed.
            var strumming = m_SoundingCount * 0.015;
            var delay = inaccuracy + strumming;
            var sounding = length * player.Touch - delay;
            m_Notes.Add(new Note(player, start + delay, sounding, pitch, force));
            m_SoundingCount++;
        }
    }

    /// <summary>Makes the notes that were played last sound for longer.</summary>
    private void Prolong(double length)
    {
        for (var i = m_Notes.Count - m_SoundingCount; i < m_Notes.Count; i++)
        {
            var note = m_Notes[i];
            m_Notes[i] = note with { Length = note.Length + length };
        }
    }

    /// <summary>How much louder a note is, depending on its beat: the first one of a bar is the loudest.</summary>
    private static int Accent(double beat)
    {
        if (beat == 0)
            return 8;
        if (beat % 1 == 0)
            return 2;
        return beat % 0.5 == 0 ? -4 : -8;
    }

    /// <summary>Returns the pitches of a word, for a drum the number of its key.</summary>
    private IEnumerable<int> Pitches(string word, Chord chord)
    {
        var chordSize = Math.Min(chord.Steps.Count, 4);
        return word switch
        {
            // A drum's program is the number of its key.
            "x" => [player.Program],
            // All notes of the chord.
            "*" => Enumerable.Range(1, chordSize).Select(NoteUpwards),
            // The chord's bass note, its third and its fifth, and the octave of the bass note.
            "R" => [NoteFromBass(0)],
            "T" => [NoteFromBass(1)],
            "F" => [NoteFromBass(2)],
            "O" => [NoteFromBass(0) + 12],
            _ => word.Split('+').Select(ReadNote),
        };

        int NoteUpwards(int number) => chord.NoteUpwards(player.Lowest, number);

        int NoteFromBass(int step) => chord.NoteFromBass(player.Lowest, step);

        // A note is the number of one of the chord's notes, or a name such as "f#4".
        int ReadNote(string note)
        {
            if (!char.IsDigit(note[0]))
                return Pitch(note);

            var number = int.Parse(note, CultureInfo.InvariantCulture);
            return NoteUpwards(number);
        }
    }
}
