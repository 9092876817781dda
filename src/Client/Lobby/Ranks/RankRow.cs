using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Ranks;

/// <summary>Fills the rows of the rank lists, including the player's own row.</summary>
internal static class RankRow
{
    /// <param name="value">The value by which the list is ranked, as text.</param>
    public static void Show(Node row, RankType type, uint face, uint user, string name, string value)
    {
        Faces.Show(row.At("Head/Picture").Need<Photo>(), face, user);
        row.SetText("Name", name);
        row.SetText("Value", value);
        row.SetSprite("Value/Icon", IconOf(type));
    }

    public static string Write(RankType type, long value)
    {
        if (type != RankType.Medal_Rank)
            return Utility.NumberToStr(value);
        var medals = (uint)Math.Clamp(value, 0, uint.MaxValue);
        return Utility.GetMedalNumShow(medals);
    }

    /// <summary>
    /// Returns what a weekly rank wins: the amount of the reward's first item, as text. "0" if the rank wins nothing.
    /// </summary>
    public static string RewardOf(RankType type, byte rank)
    {
        var list = FishConfig.Instance.m_RankInfo.m_RankMap.GetValueOrDefault((byte)type);
        var prize = list?.RewardMap.GetValueOrDefault(rank);
        if (prize is null)
            return "0";
        var reward = FishConfig.Instance.GetRewardOnceByID(prize.RewardID);
        if (reward is null || reward.RewardItemVec.Count == 0)
            return "0";
        var firstItem = reward.RewardItemVec[0];
        return Utility.NumberToStr(firstItem.ItemSum);
    }

    private static string IconOf(RankType type) =>
        type switch
        {
            RankType.Level_Rank => "goal_level",
            RankType.Gold_Rank => "100",
            RankType.Achievement_Rank => "item_point",
            RankType.Medal_Rank => "200",
            _ => "1201",
        };
}
