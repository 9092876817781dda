/*
 * Turns a delay in milliseconds into a signal picture, a text colour and a number; HeadWind passes
 * it the current value once a frame while the head bar is open.
 */
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby;

/// <summary>Shows how long the hall took to confirm the player's last shot.</summary>
public sealed class HeadDelay
{
    private const uint GoodUpTo = 70;
    private const uint FairUpTo = 130;
    private const uint HighestShown = 999;

    private static readonly Colour m_Good = new(0, 255, 0);
    private static readonly Colour m_Fair = new(255, 235, 4);
    private static readonly Colour m_Bad = new(255, 0, 0);

    [At("Signal")] private readonly Sprite m_GameDelayed_Sprite = null!;
    [At("Time")] private readonly Label m_GameDelayed_Label = null!;

    public HeadDelay(Node node) => Lookup.Bind(this, node);

    public void Show(uint milliseconds)
    {
        // The first arm that fits wins and both limits are inclusive: 70 gives Game_Delayed0, 71
        // and 130 give Game_Delayed1, 131 gives Game_Delayed2.
        var (signal, colour) = milliseconds switch
        {
            <= GoodUpTo => ("Game_Delayed0", m_Good),
            <= FairUpTo => ("Game_Delayed1", m_Fair),
            _ => ("Game_Delayed2", m_Bad),
        };
        m_GameDelayed_Sprite.Name = signal;
        m_GameDelayed_Label.Colour = colour;
        // Only the written number is capped, so 1500 appears as 999ms.
        m_GameDelayed_Label.Write($"{Math.Min(milliseconds, HighestShown)}ms");
    }
}
