using System.Numerics;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>
/// A flying coin, star, medal or diamond: it leaps out of a fish or a button, hops twice, and flies to its owner in a
/// curve.
/// </summary>
public struct GoldEffectData
{
    /// <summary>Number of pictures for a full turn of the coin.</summary>
    public const int Frames = 21;

    private const float FlySeconds = 0.5f;
    private const float FadeSeconds = 0.1f;

    // Duration of each of the two hops, and their heights.
    private const float HopSeconds = 0.4f;
    private const float FirstHop = 60;
    private const float SecondHop = 30;

    private const float FrameSeconds = 0.04f;
    private const int FrontFrame = 16;

    private float m_Time;

    /// <summary>The catch whose gold the coin carries; null if the coin is only for show.</summary>
    public CatchedData? catchedData { get; init; }

    public int GoldNum { get; init; }

    public byte ClientSeat { get; init; }

    public required CoinLook Look { get; init; }

    /// <summary>Position of the fish or, for the reward of a new bullet rate, of the button.</summary>
    public required Vector2 Start { get; init; }

    /// <summary>Where the coin lands after its first hop.</summary>
    public required Vector2 Spot { get; init; }

    /// <summary>Position of the owner's counter.</summary>
    public required Vector2 End { get; init; }

    /// <summary>Seconds until the coin appears and leaps.</summary>
    public float Wait { get; init; }

    /// <summary>Seconds that the coin lies still before it flies to its owner.</summary>
    public float Rest { get; init; }

    private readonly float FlyStart => Wait + 2 * HopSeconds + Rest;

    /// <returns>False when the coin has arrived.</returns>
    public bool Update(float delta)
    {
        m_Time += delta;
        return m_Time < FlyStart + FlySeconds;
    }

    /// <summary>Returns the coin's current position and look.</summary>
    /// <param name="size">Fraction of the full size, 0 until the coin appears.</param>
    public readonly Vector2 Pose(out float size, out float alpha, out int frame)
    {
        var age = m_Time - Wait; // below 0 until the coin appears
        var secondsLeft = FlyStart + FlySeconds - m_Time;
        size = Math.Clamp(age * 10, 0, 1); // grows within a tenth of a second
        alpha = Math.Clamp(secondsLeft / FadeSeconds, 0, 1);
        frame = FrameAt(age);
        if (m_Time < FlyStart)
            return HoppingPosition(age);

        // The coin flies fast at first, then more slowly.
        var timeFraction = (m_Time - FlyStart) / FlySeconds;
        var flown = MathF.Sin(timeFraction * MathF.PI / 2);
        return PointOnFlight(flown);
    }

    /// <summary>Position of the coin while it hops, and while it lies still after that.</summary>
    private readonly Vector2 HoppingPosition(float age)
    {
        // Progress of each hop, 0 to 1. Only the first one moves the coin sideways.
        var first = Math.Clamp(age / HopSeconds, 0, 1);
        var second = Math.Clamp(age / HopSeconds - 1, 0, 1);
        var height = HeightOfHop(FirstHop, first) + HeightOfHop(SecondHop, second);
        return Vector2.Lerp(Start, Spot, first) + new Vector2(0, height);
    }

    /// <summary>Current height in a hop, which is a parabola: 0 at both ends, and highest in the middle.</summary>
    private static float HeightOfHop(float highest, float progress) => highest * 4 * progress * (1 - progress);

    /// <summary>
    /// Returns the picture to show: the coin spins until the middle of its second hop, turns on until its front is
    /// visible, and then stays like that.
    /// </summary>
    private static int FrameAt(float age)
    {
        const float spinSeconds = 1.5f * HopSeconds;
        var spun = Math.Clamp(age, 0, spinSeconds);
        var frame = (int)(spun / FrameSeconds) % Frames;
        if (age <= spinSeconds)
            return frame;

        var turnedOn = (int)((age - spinSeconds) / FrameSeconds);
        return Math.Min(FrontFrame, frame + turnedOn);
    }

    /// <summary>
    /// Returns a point on the smooth curve to the counter, which first leads across the screen, then up or down.
    /// </summary>
    /// <param name="progress">0 where the coin lay, 1 at the counter.</param>
    private readonly Vector2 PointOnFlight(float progress)
    {
        // Halfway, the coin is almost above or below the counter.
        var fromEnd = Spot - End;
        var middle = End + new Vector2(fromEnd.X / 10, fromEnd.Y / 2);

        // The curve also needs a point beyond each end: the middle, mirrored at that end.
        if (progress < 0.5f)
        {
            var beforeSpot = 2 * Spot - middle;
            return Spline(beforeSpot, Spot, middle, End, progress * 2);
        }

        var afterEnd = 2 * End - middle;
        return Spline(Spot, middle, End, afterEnd, progress * 2 - 1);
    }

    /// <summary>
    /// Returns a point of the Catmull-Rom curve from <paramref name="from"/> to <paramref name="to"/>. The other two
    /// points determine its direction at both ends.
    /// </summary>
    private static Vector2 Spline(Vector2 before, Vector2 from, Vector2 to, Vector2 after, float t) =>
        0.5f
        * (
            2 * from
            + (to - before) * t
            + (2 * before - 5 * from + 4 * to - after) * (t * t)
            + (3 * from - before - 3 * to + after) * (t * t * t)
        );
}
