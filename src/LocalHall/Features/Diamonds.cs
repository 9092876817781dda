using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Gives players diamonds without payment: for the day's first catch, for valuable fish, and for each new level, which
/// also brings its own reward. A new player has 100. Unlocking the shot prices that the second fish room needs costs 5
/// in all, those for the third 43 and for the last 223, which takes some days.
/// </summary>
internal sealed class Diamonds : Feature
{
    /// <summary>Minimum value of a fish that brings a diamond, as a multiple of the shot's cost.</summary>
    private const int GreatFishGold = 100;

    /// <summary>Number of valuable fish that bring a diamond, in a day.</summary>
    private const int MostGreatFish = 10;

    private const uint DiamondsForFirstCatch = 10;
    private const uint DiamondsForLevel = 2;

    /// <summary>
    /// In the table FishRewardInfo, the rewards for 1, 2, 3 and more diamonds have the IDs that follow this one.
    /// </summary>
    private const ushort IDBeforeRewards = 1600;

    public Diamonds(Hall hall)
        : base(hall)
    {
        hall.Rooms.Drop = RewardCatch;
        hall.Rooms.Caught += (player, _) => RewardLevels(player);
    }

    /// <summary>
    /// Rewards each level that the player has reached since the last call. His level already includes the catch that
    /// has just been made.
    /// </summary>
    private void RewardLevels(Player player)
    {
        var levels = player.State<Levels>();
        while (levels.Rewarded < player.Role.wLevel)
        {
            levels.Rewarded++;
            if (Hall.Config.m_LevelRewardMap.m_LevelRewardMap.TryGetValue(levels.Rewarded, out var rewardID))
                player.GiveReward(rewardID);
            player.Give(Goods.Diamonds, DiamondsForLevel);
        }
    }

    /// <summary>Gives the player the diamonds that a catch brings.</summary>
    /// <returns>The reward's ID, so that the table sees the diamonds fly to him; 0 if the catch brings none.</returns>
    private ushort RewardCatch(Player player, Fish fish)
    {
        var today = player.Today<Catches>();
        var diamonds = 0u;
        if (!today.HasBegun)
        {
            today.HasBegun = true;
            diamonds = DiamondsForFirstCatch;
            Hall.Get<Notices>().Tell(
                player,
                $"First catch of the day: {diamonds} diamonds!",
                $"今天的第一条鱼，送你{diamonds}颗钻石！"
            );
        }
        if (fish.Gold >= GreatFishGold && today.Great < MostGreatFish)
        {
            today.Great++;
            diamonds++;
        }
        if (diamonds == 0)
            return 0;
        // The reward for one diamond has the first ID, that for two the second, and so on.
        var rewardID = (ushort)(IDBeforeRewards + diamonds);
        player.GiveReward(rewardID);
        return rewardID;
    }

    private sealed class Catches
    {
        public bool HasBegun { get; set; }

        public int Great { get; set; }
    }

    private sealed class Levels
    {
        /// <summary>
        /// The last level whose reward the player has got. Every player begins at level 1, which has none.
        /// </summary>
        public ushort Rewarded { get; set; } = 1;
    }
}
