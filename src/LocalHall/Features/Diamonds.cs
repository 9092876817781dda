using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// What brings diamonds without paying: the day's first catch, great fish, and each new level with its gifts. A new player has 100. The second sea costs 5, the
/// third 43, and the last 223, which takes some days.
/// </summary>
internal sealed class Diamonds : Feature
{
    /// <summary>From this worth on a fish is a great one.</summary>
    private const int GreatFish = 100;

    private const uint ForFirstCatch = 10, ForLevel = 2;
    private const int MostGreatFish = 10;

    /// <summary>The table has a reward of so many diamonds so far behind this number.</summary>
    private const ushort Drops = 1600;

    public Diamonds(Hall hall) : base(hall)
    {
        hall.Rooms.Drop = Drop;
        hall.Rooms.Caught += (player, _) =>
        {
            // The catch has taught him already.
            for (var levels = player.State<Levels>(); levels.Rewarded < player.Role.wLevel; player.Give(Goods.Diamonds, ForLevel))
                if (hall.Config.m_LevelRewardMap.m_LevelRewardMap.TryGetValue(++levels.Rewarded, out var gift))
                    player.GiveReward(gift);
        };
    }

    private ushort Drop(Player player, Fish fish)
    {
        var today = player.Today<Catches>();
        var diamonds = 0u;
        if (!today.HasBegun)
        {
            today.HasBegun = true;
            diamonds = ForFirstCatch;
            Hall.Get<Notices>().Tell(player, $"First catch of the day: {diamonds} diamonds!", $"今天的第一条鱼，送你{diamonds}颗钻石！");
        }
        if (fish.Gold >= GreatFish && today.Great < MostGreatFish)
        {
            today.Great++;
            diamonds++;
        }
        if (diamonds == 0)
            return 0;
        var reward = (ushort)(Drops + diamonds);
        player.GiveReward(reward);
        return reward;
    }

    private sealed class Catches
    {
        public bool HasBegun { get; set; }

        public int Great { get; set; }
    }

    private sealed class Levels
    {
        /// <summary>Everybody begins with the first.</summary>
        public ushort Rewarded { get; set; } = 1;
    }
}
