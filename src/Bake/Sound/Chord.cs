namespace Dorvane.Bake.Sound;

/// <summary>
/// A chord by its usual name, such as "F#m7" or "D/A". Root and bass are in semitones above C, the steps in semitones
/// above the root.
/// </summary>
public sealed record Chord(int Root, int Bass, IReadOnlyList<int> Steps)
{
    private static readonly Dictionary<string, int[]> m_Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["9"] = [0, 4, 7, 10, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
        ["m7b5"] = [0, 3, 6, 10],
        ["dim7"] = [0, 3, 6, 9],
    };

    public static Chord Parse(string name)
    {
        var parts = name.Split('/');
        var (root, kind) = PitchClass(parts[0]);
        if (!m_Kinds.TryGetValue(kind, out var steps))
            throw new FormatException($"No chord is called {name}.");

        var bass = root;
        if (parts.Length > 1)
            (bass, _) = PitchClass(parts[1]);
        return new Chord(root, bass, steps);
    }

    /// <summary>
    /// Splits a name into its note, in semitones above C (0 to 11), and the rest: "f#4" into 6 and "4".
    /// </summary>
    public static (int Class, string After) PitchClass(string name)
    {
        // The index of a note is its distance from C in semitones. The spaces stand for the black keys.
        const string notes = "c d ef g a b";
        var letter = name.Length == 0 ? ' ' : char.ToLowerInvariant(name[0]);
        var pitch = notes.IndexOf(letter, StringComparison.Ordinal);
        if (pitch < 0 || letter == ' ')
            throw new FormatException($"{name} begins with no note.");

        var end = 1;
        while (end < name.Length && name[end] is ('#' or 'b'))
        {
            pitch += name[end] == '#' ? 1 : -1;
            end++;
        }
        return ((pitch + 12) % 12, name[end..]);
    }

    /// <summary>
    /// Returns the pitch of one of the chord's notes: number 1 is the first at or above <paramref name="lowest"/>,
    /// number 2 the next one up, and so on. The notes of all chords are therefore in the same range, as if a pianist's
    /// hand kept its position.
    /// </summary>
    public int NoteUpwards(int lowest, int number)
    {
        for (var pitch = lowest; ; pitch++)
        {
            var isInChord = Steps.Any(step => (Root + step - pitch) % 12 == 0);
            if (!isInChord)
                continue;

            number--;
            if (number == 0)
                return pitch;
        }
    }

    /// <summary>
    /// Pitch of the bass note (step 0), or of the chord's third (1) or fifth (2) above the bass note.
    /// </summary>
    public int NoteFromBass(int lowest, int step)
    {
        var bass = NextPitch(lowest, Bass);
        if (step == 0)
            return bass;

        // A chord of two notes has no third: the fifth is used for both.
        var note = Root + Steps[Math.Min(step, Steps.Count - 1)];
        return NextPitch(bass + 1, note);
    }

    /// <summary>Returns the first pitch at or above <paramref name="lowest"/> with this pitch class.</summary>
    private static int NextPitch(int lowest, int pitchClass)
    {
        // The remainder may be negative.
        var distance = (pitchClass - lowest) % 12;
        return lowest + (distance + 12) % 12;
    }
}
