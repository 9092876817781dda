/*
 * Each update takes the latest time from BulletTime, caps it, and lets that one number choose
 * picture and colour together.
 */
using Dorvane.Client.Net;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Shows how long the hall takes to confirm a shot.</summary>
public sealed class DelaySign(Sprite signal, Label label)
{
    private const int Good = 70;
    private const int Middling = 130;
    private const int Most = 999;

    /// <summary>
    /// Indexed by the quality that Update computes, so the order must match its switch: 70 gives
    /// entry 0, 71 gives 1, 131 gives 2.
    /// </summary>
    private static readonly (string Picture, Colour Colour)[] m_Signals =
    [
        ("Game_Delayed0", new(0, 255, 0)),
        ("Game_Delayed1", new(255, 235, 4)),
        ("Game_Delayed2", new(255, 0, 0)),
    ];

    public void Update()
    {
        var milliseconds = Math.Min(BulletTime.Instance.CurTime, Most);
        var quality = milliseconds switch
        {
            <= Good => 0,
            <= Middling => 1,
            _ => 2,
        };
        (signal.Name, label.Colour) = m_Signals[quality];
        label.Write($"{milliseconds}ms");
    }
}
