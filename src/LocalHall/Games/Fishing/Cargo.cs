using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>Loads a chest or a card on a fish of the table, now and then. With each that the players there have caught today they wait twice as long for the next.</summary>
internal sealed class Cargo(Sea sea, TableInfo room, Random chance, TableSwitches switches, Action<NetCmdType, NetCmdBase> tell)
{
    /// <summary>Neither too easy to catch for what it carries, nor out of a newcomer's reach.</summary>
    private const int LeastWorth = 5, MostWorth = 30;

    private const int FirstSeconds = 10, UsualSeconds = 45, MostDoublings = 6;

    private const byte Driftwood = 1, Coral = 2, DragonKing = 3, FirstCard = 11, LastCard = 15;

    private int? m_UntilNext;

    /// <summary>Once a second.</summary>
    /// <param name="caughtToday">By a player at the table.</param>
    public void Step(int caughtToday)
    {
        if (switches.IsLucky)
        {
            foreach (var fish in sea.Fish.FishList)
                if (fish.PackageType is null && fish.Gold is > 0 and < LeastWorth)
                    Load(fish, Driftwood);
            return;
        }
        // Nor does a new table bring more to whoever goes from room to room.
        m_UntilNext ??= FirstSeconds << Math.Min(caughtToday, MostDoublings);
        if (--m_UntilNext > 0 || sea.IsSwept)
            return;
        // It has its whole way before it.
        Fish[] able = [.. sea.Fish.FishList.Where(static fish => fish is { PackageType: null, Gold: >= LeastWorth and <= MostWorth, Time: < 0.2f, HasOpt: false })];
        if (able.Length == 0)
            return;
        Load(able[chance.Next(able.Length)], chance.Next(3) == 0 ? (byte)chance.Next(FirstCard, LastCard + 1) : ChestOf(room.TableTypeID));
        m_UntilNext = (UsualSeconds << Math.Min(caughtToday, MostDoublings)) + chance.Next(UsualSeconds);
    }

    /// <summary>Where shots are dear, chests are worth more.</summary>
    private byte ChestOf(byte roomID) => roomID != 3 ? Driftwood : chance.Next(10) == 0 ? DragonKing : Coral;

    private void Load(Fish fish, byte package)
    {
        fish.PackageType = package;
        tell(NetCmdType.CMD_FISH_PACKAGE, new NetCmdFishPackage { FishID = fish.FishID, PackageType = package });
    }
}
