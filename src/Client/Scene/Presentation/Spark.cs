using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Scene;

/// <summary>A picture that shows for a moment: a flash, a net, a splinter, a beam. Places and sizes are in window units.</summary>
/// <param name="From">Its size at first; it reaches <paramref name="To"/> with a rush that slows down.</param>
/// <param name="Life">Seconds; it fades over the last part of them.</param>
public readonly record struct Spark(string Picture, Vector2 At, Vector2 From, Vector2 To, float Life)
{
    public Spark(string picture, Vector2 at, float from, float to, float life) : this(picture, at, new Vector2(from), new Vector2(to), life)
    {
    }

    /// <summary>Seconds until it shows.</summary>
    public float Delay { get; init; }

    public Vector2 Speed { get; init; }

    /// <summary>How much faster it falls with each second.</summary>
    public float Weight { get; init; }

    /// <summary>Seconds after which it stays where it is.</summary>
    public float Moves { get; init; } = float.MaxValue;

    /// <summary>Radians, counter-clockwise, and how fast they change.</summary>
    public float Turn { get; init; }

    public float Spin { get; init; }

    public Colour Colour { get; init; } = Colour.White;

    /// <summary>Light shines through whatever lies behind it; the rest covers it.</summary>
    public bool IsLight { get; init; } = true;
}
