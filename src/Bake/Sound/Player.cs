namespace Dorvane.Bake.Sound;

/// <summary>A player in a tune's band: the instrument, and how it is played.</summary>
public sealed record Player(string Name)
{
    /// <summary>General MIDI number of the instrument, counted from 0. For a drum, the number of its key.</summary>
    public int Program { get; init; }

    public bool IsDrum { get; init; }

    /// <summary>Loudness compared with the other players, in decibels; the leading voice has 0.</summary>
    public double Level { get; init; }

    /// <summary>Position in the stereo sound, from left (0) to right (127).</summary>
    public int Place { get; init; } = 64;

    /// <summary>Strength of the room's echo, 0 to 127.</summary>
    public int Echo { get; init; } = 40;

    /// <summary>The pitch from which notes of a chord are counted upwards, as a MIDI number.</summary>
    public int Lowest { get; init; } = 60;

    /// <summary>Fraction of its written length for which a note sounds.</summary>
    public double Touch { get; init; } = 0.95;

    /// <summary>Whether long notes, which sound for at least two beats, grow louder and fade again.</summary>
    public bool Swells { get; init; }
}
