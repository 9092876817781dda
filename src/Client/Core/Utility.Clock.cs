namespace Dorvane.Client.Core;

public static partial class Utility
{
    /// <summary>At five frames a second all lasts as long as it should.</summary>
    private const float LongestFrame = 0.2f;

    /// <summary>Milliseconds that start again at 0 after 49.7 days: take differences as unsigned numbers.</summary>
    public static uint GetTickCount() => unchecked((uint)GlobalTimer.Instance.Ticks);

    /// <summary>Seconds since a tick.</summary>
    public static float TickSpan(uint tick) => TickToFloat(unchecked(GetTickCount() - tick));

    public static float TickToFloat(uint tick) => tick * 0.001f;

    /// <summary>
    /// What counts of a frame for all that only informs or protects the player: while the picture stands still, he can neither read nor do anything. What the hall
    /// counts as well keeps pace with it.
    /// </summary>
    public static float Seen(float frame) => Math.Min(frame, LongestFrame);
}
