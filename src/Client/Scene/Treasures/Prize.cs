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
        var items = FishConfig.Instance.GetRewardOnceByID(reward)?.RewardItemVec ?? [];
        if (items.Count == 0)
            return Missing();

        var first = items[0];
        if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(first.ItemID, out var kind))
            return Missing();

        var sum = first.ItemSum;
        var texts = StringTable.Instance;
        var (amount, name) = kind.ItemTypeID switch
        {
            EItemType.IT_Globel => (Money.Card.Write(sum), texts.GetString("Coin")),
            EItemType.IT_Currey => (Money.Card.Write(sum), texts.GetString("Diamond")),
            EItemType.IT_Medal => (MedalAmount(), ""),
            _ => ($"x{sum}", kind.ItemName),
        };
        return new Prize(kind.ItemIcon, amount, name, sum);

        string MedalAmount()
        {
            var value = Utility.GetMedalNumShow(sum);
            return texts.GetString("Lottery_Money", value);
        }

        Prize? Missing()
        {
            StrayIds.Instance.Tell("reward", reward);
            return null;
        }
    }
}
