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
        var log = Table.TableGameLog;
        for (var slot = 0; slot < Slots; slot++)
        {
            // Finds the round in the log, which has room for eight. When it is full, the local hall removes the oldest
            // entry, and GameSum stays at eight. Other halls keep counting and overwrite the oldest entry.
            var round = log.GameSum - Slots + slot;
            const int noCar = RoleCar.Cars;
            var car = round >= 0 ? log[round % BankerGameLog.Most] : noCar;
            var hasCar = car < RoleCar.Cars;
            m_Slots[slot].Node.Shown = hasCar;
            if (hasCar)
                m_Slots[slot].Name = $"Cars/{car}";
        }
    }
}
