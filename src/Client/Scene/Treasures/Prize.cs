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
        if (
            FishConfig.Instance.GetRewardOnceByID(reward)?.RewardItemVec is not [var first, ..]
            || FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(first.ItemID) is not { } kind
        )
        {
            StrayIds.Instance.Tell("reward", reward);
            return null;
        }
        return kind.ItemTypeID switch
        {
            EItemType.IT_Globel => new(
                kind.ItemIcon,
                Money.Card.Write(first.ItemSum),
                StringTable.Instance.GetString("Coin"),
                first.ItemSum
            ),
            EItemType.IT_Currey => new(
                kind.ItemIcon,
                Money.Card.Write(first.ItemSum),
                StringTable.Instance.GetString("Diamond"),
                first.ItemSum
            ),
            EItemType.IT_Medal => new(
                kind.ItemIcon,
                StringTable.Instance.GetString("Lottery_Money", Utility.GetMedalNumShow(first.ItemSum)),
                "",
                first.ItemSum
            ),
            _ => new(kind.ItemIcon, $"x{first.ItemSum}", kind.ItemName, first.ItemSum),
        };
    }
}
