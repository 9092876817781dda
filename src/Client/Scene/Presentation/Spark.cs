using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Scene;

/// <summary>
/// A picture that is shown for a moment, such as a flash, a net, a splinter or a beam. Positions and sizes are in
/// window units.
/// </summary>
/// <param name="From">Initial size. It changes to <paramref name="To"/>, fast at first, then more slowly.</param>
/// <param name="Life">Duration in seconds. The picture fades out during the second half.</param>
public readonly record struct Spark(string Picture, Vector2 At, Vector2 From, Vector2 To, float Life)
{
    public Spark(string picture, Vector2 position, float from, float to, float life)
        : this(picture, position, new Vector2(from), new Vector2(to), life) { }

    /// <summary>Seconds until the picture appears.</summary>
    public float Delay { get; init; }

    public Vector2 Speed { get; init; }

    /// <summary>Downward acceleration, in window units per second squared.</summary>
    public float Weight { get; init; }

    /// <summary>Seconds after which the picture stops moving.</summary>
    public float Moves { get; init; } = float.MaxValue;

    /// <summary>Initial angle in radians, counter-clockwise. <see cref="Spin"/> is its change per second.</summary>
    public float Turn { get; init; }

    public float Spin { get; init; }

    public Colour Colour { get; init; } = Colour.White;

    /// <summary>True if the picture only adds light to what is behind it; false if it covers it.</summary>
    public bool IsLight { get; init; } = true;
}
