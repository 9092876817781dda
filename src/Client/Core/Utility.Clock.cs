namespace Dorvane.Client.Core;

public static partial class Utility
{
    /// <summary>Milliseconds that start again at 0 after 49.7 days: take differences as unsigned numbers.</summary>
    public static uint GetTickCount() => unchecked((uint)GlobalTimer.Instance.Ticks);

    /// <summary>Seconds since a tick.</summary>
    public static float TickSpan(uint tick) => TickToFloat(unchecked(GetTickCount() - tick));

    public static float TickToFloat(uint tick) => tick * 0.001f;
}
