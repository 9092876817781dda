using Dorvane.Client.Games.Banker;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cars;

/// <summary>The winners of the last six rounds, the newest on the right.</summary>
public sealed class CarHistory : BankerPart
{
    private const int Slots = 6;

    [At("Slots/Slot{0}", Slots)] private readonly Sprite[] m_Slots = null!;

    public CarHistory(BankerWnd window, Node node, PushButton opener)
        : base(window, node) => opener.Clicked += () => node.Shown = !node.Shown;

    public override void Show()
    {
        if (Window.HidesNewGold)
            return;
        for (var slot = 0; slot < Slots; slot++)
        {
            var car = WinnerIn(slot);
            m_Slots[slot].Node.Shown = car is not null;
            if (car is not null)
                m_Slots[slot].Name = $"Cars/{car}";
        }
    }

    /// <summary>
    /// Returns the car that has won the round of a slot; null if there is none. The last slot is for the newest round.
    /// </summary>
    private int? WinnerIn(int slot)
    {
        var log = Table.TableGameLog;
        var round = log.GameSum - Slots + slot;
        if (round < 0)
            return null;
        // The log has room for eight rounds. When it is full, the local hall removes the oldest entry, and GameSum
        // stays at eight. Other halls keep counting and overwrite the oldest entry.
        var car = log[round % BankerGameLog.Most];
        return car < RoleCar.Cars ? car : null;
    }
}
