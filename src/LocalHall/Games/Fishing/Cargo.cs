using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Puts a chest or a card on one of the table's fish now and then. The more of them the players there have caught
/// today, the longer it takes: the time doubles with each of the first six.
/// </summary>
internal sealed class Cargo(
    Sea sea,
    TableInfo room,
    Random chance,
    TableSwitches switches,
    Action<NetCmdType, NetCmdBase> tell
)
{
    /// <summary>
    /// The worth of fish that carry something: neither too easy to catch for that, nor out of a newcomer's reach.
    /// </summary>
    private const int LeastWorth = 5;
    private const int MostWorth = 30;

    private const int FirstSeconds = 10;
    private const int UsualSeconds = 45;
    private const int MostDoublings = 6;

    /// <summary>Types of chests and cards, as the configuration numbers them.</summary>
    private const byte Driftwood = 1;
    private const byte Coral = 2;
    private const byte DragonKing = 3;
    private const byte FirstCard = 11;
    private const byte LastCard = 15;

    private int? m_SecondsToNext;

    /// <summary>Called once a second.</summary>
    /// <param name="caughtToday">How many chests and cards the players at the table have caught today: the mean of the
    /// lowest and the highest count.</param>
    public void Step(int caughtToday)
    {
        if (switches.IsLucky)
        {
            LoadSmallFish();
            return;
        }
        // Each chest or card that was caught today doubles the wait for the next, up to a limit. This holds for the
        // first one at a new table, too, so that a player gets no more by going from table to table.
        var doublings = Math.Min(caughtToday, MostDoublings);
        m_SecondsToNext ??= FirstSeconds << doublings;
        m_SecondsToNext--;
        if (m_SecondsToNext > 0 || sea.IsSwept)
            return;

        Fish[] carriers = [.. sea.Fish.FishList.Where(CanCarry)];
        if (carriers.Length == 0)
            return;
        var carrier = carriers[chance.Next(carriers.Length)];
        var package = DrawPackage();
        Load(carrier, package);
        m_SecondsToNext = (UsualSeconds << doublings) + chance.Next(UsualSeconds);
    }

    /// <summary>Puts chests on all small fish, for tests.</summary>
    private void LoadSmallFish()
    {
        foreach (var fish in sea.Fish.FishList)
            if (fish.PackageType is null && fish.Gold is > 0 and < LeastWorth)
                Load(fish, Driftwood);
    }

    /// <summary>
    /// Whether a fish may get a chest or card: only one that has just set out, to leave players the time to catch it.
    /// </summary>
    private static bool CanCarry(Fish fish)
    {
        var hasJustSetOut = fish.Time < 0.2f;
        return hasJustSetOut && fish is { PackageType: null, Gold: >= LeastWorth and <= MostWorth, HasOpt: false };
    }

    /// <summary>Draws the type of a card or, twice as often, of a chest.</summary>
    private byte DrawPackage()
    {
        var isCard = chance.Next(3) == 0;
        if (isCard)
            return (byte)chance.Next(FirstCard, LastCard + 1);
        return DrawChest();
    }

    /// <summary>Draws the type of a chest. In room 3 shots cost more, so chests are worth more.</summary>
    private byte DrawChest()
    {
        if (room.TableTypeID != 3)
            return Driftwood;
        var isRare = chance.Next(10) == 0;
        return isRare ? DragonKing : Coral;
    }

    private void Load(Fish fish, byte package)
    {
        fish.PackageType = package;
        tell(NetCmdType.CMD_FISH_PACKAGE, new NetCmdFishPackage { FishID = fish.FishID, PackageType = package });
    }
}
