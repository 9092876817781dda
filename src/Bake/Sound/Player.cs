namespace Dorvane.Bake.Sound;

/// <summary>One player of a tune's band.</summary>
public sealed record Player(string Name)
{
    /// <summary>The instrument's General MIDI number from 0; a drum's key for drums.</summary>
    public int Program { get; init; }

    public bool IsDrum { get; init; }

    /// <summary>How loud it is beside the others, in decibels: the leading voice has 0.</summary>
    public double Level { get; init; }

    /// <summary>From left (0) to right (127).</summary>
    public int Place { get; init; } = 64;

    /// <summary>How much of the hall is heard, 0 to 127.</summary>
    public int Echo { get; init; } = 40;

    /// <summary>Chord notes are counted from this pitch upwards.</summary>
    public int Lowest { get; init; } = 60;

    /// <summary>How much of its written length a note sounds.</summary>
    public double Touch { get; init; } = 0.95;

    /// <summary>Notes of two beats and more grow and fade.</summary>
    public bool Swells { get; init; }
}
