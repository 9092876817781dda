using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>What a card or a box shows of a reward: its first item.</summary>
/// <param name="Amount">Formatted amount, short enough for a card.</param>
/// <param name="Name">Empty if the icon is enough.</param>
internal readonly record struct Prize(string Icon, string Amount, string Name, uint Sum)
{
    /// <summary>Returns null if the reward or its first item is missing in the configuration tables.</summary>
    public static Prize? Of(ushort reward)
    {
        if (FishConfig.Instance.GetRewardOnceByID(reward)?.RewardItemVec is not [var first, ..])
            return Missing();

        if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(first.ItemID, out var kind))
            return Missing();

        var icon = kind.ItemIcon;
        var sum = first.ItemSum;
        var texts = StringTable.Instance;
        return kind.ItemTypeID switch
        {
            EItemType.IT_Globel => new(icon, Money.Card.Write(sum), texts.GetString("Coin"), sum),
            EItemType.IT_Currey => new(icon, Money.Card.Write(sum), texts.GetString("Diamond"), sum),
            EItemType.IT_Medal => new(icon, texts.GetString("Lottery_Money", Utility.GetMedalNumShow(sum)), "", sum),
            _ => new(icon, $"x{sum}", kind.ItemName, sum),
        };

        Prize? Missing()
        {
            StrayIds.Instance.Tell("reward", reward);
            return null;
        }
    }
}
