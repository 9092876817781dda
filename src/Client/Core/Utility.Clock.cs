namespace Dorvane.Client.Core;

public static partial class Utility
{
    /// <summary>
    /// Longest time in seconds that <see cref="Seen"/> counts for one frame. At five frames a second or more, every
    /// frame counts in full.
    /// </summary>
    private const float LongestFrame = 0.2f;

    /// <summary>
    /// Milliseconds of the game's clock. They start again at 0 after 49.7 days, so calculate differences with unsigned
    /// numbers.
    /// </summary>
    public static uint GetTickCount() => unchecked((uint)GlobalTimer.Instance.Ticks);

    /// <summary>Seconds since a value of <see cref="GetTickCount"/>.</summary>
    public static float TickSpan(uint tick) => TickToFloat(unchecked(GetTickCount() - tick));

    public static float TickToFloat(uint tick) => tick * 0.001f;

    /// <summary>
    /// The part of a frame's duration that counts for animations, and for delays that only inform or protect the
    /// player: he can neither read nor react while the picture stands still. Don't use it for delays that the hall
    /// measures as well: they would fall behind.
    /// </summary>
    public static float Seen(float frame) => Math.Min(frame, LongestFrame);
}
