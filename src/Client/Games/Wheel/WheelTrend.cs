using Dorvane.Client.Games.Banker;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// A strip with the last seven results, the newest at the right. It is hidden until the player opens it.
/// </summary>
public sealed class WheelTrend : BankerPart
{
    private const int Slots = 7;

    [At("Slots/Slot{0}", Slots)] private readonly Node[] m_Slots = null!;

    public WheelTrend(BankerWnd window, Node node, PushButton opener)
        : base(window, node)
    {
        var drawer = new Drawer(node, closedOffset: new(0, 80));
        opener.Clicked += () => drawer.IsOpen = !drawer.IsOpen;
    }

    public override void Show()
    {
        if (Window.HidesNewGold)
            return;
        var log = Table.TableGameLog;
        for (var slot = 0; slot < Slots; slot++)
        {
            var round = log.Count - Slots + slot;
            m_Slots[slot].Shown = round >= 0;
            if (round >= 0)
                WheelSigns.Show(m_Slots[slot], log[round]);
        }
    }
}
