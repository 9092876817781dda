/*
 * Turns the sections for titles, items, ranks, chests, charms, item conversion and rewards into
 * lookup tables. LoadFishConfig hands each loader its section, one per frame, and each loader
 * starts from a new object, so no entry of an earlier load survives. Ranks and chests store only
 * reward IDs; GetRewardOnceByID looks such IDs up in m_RewardConfig. That table is read some
 * frames after ranks and chests, and until then the lookup returns null.
 */
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    /// <summary>
    /// FishConfigClear finds these tables by reflection over public instance fields. A table kept
    /// in a property or a private field would escape the reset.
    /// </summary>
    public tagTitleMap m_TitleInfo = new();
    public tagItemMap m_ItemInfo = new();
    public tagRankMap m_RankInfo = new();
    public tagChestMap m_ChestInfo = new();
    public tagCharmConfig m_CharmInfo = new();
    public tagItemConvertConfig m_ItemConvertInfo = new();
    public tagRewardMap m_RewardConfig = new();

    public void LoadRoleTitleConfig(XElement section)
    {
        m_TitleInfo = new();
        m_TitleInfo.m_TileMap.Fill(
            section.Elements("Title"),
            static title => new(title.U8("ID"), title.Text("Name")),
            static title => title.TitleID
        );
    }

    /// <summary>
    /// The cast to EItemType accepts numbers without a named member, so an unknown TypeID is stored
    /// as it is. TypeID 5, for example, becomes IT_Currey.
    /// </summary>
    public void LoadRoleItemConfig(XElement section)
    {
        m_ItemInfo = new();
        m_ItemInfo.m_ItemMap.Fill(
            section.Elements("Item"),
            static item =>
                new(
                    item.U32("ID"),
                    (EItemType)item.U8("TypeID"),
                    item.U32("ItemParam", 0),
                    item.Text("Name"),
                    item.Text("ItemIcon"),
                    item.Text("ItemDec")
                ),
            static item => item.ItemID
        );
    }

    public void LoadRoleRankConfig(XElement section)
    {
        m_RankInfo = new() { RewardWeekDay = section.U8("ReawrdWeekDay") };
        foreach (var rank in section.Elements("Rank"))
        {
            var board = new tagRankConfig(rank.U8("ID"), rank.U8("MaxRowSum"));
            // One Reward element covers a range of places. Each place gets an entry of its own
            // with the same RewardID, so a prize is found directly by place.
            foreach (var reward in rank.Elements("Reward"))
                foreach (var place in reward.Range("BeginIndex", "EndIndex"))
                {
                    var prize = new tagRankReward(place, reward.U16("RewardID"));
                    board.RewardMap.AddUnique(reward, place, prize);
                }
            m_RankInfo.m_RankMap.AddUnique(rank, board.RankID, board);
        }
    }

    public void LoadRoleChestConfig(XElement section)
    {
        m_ChestInfo = new();
        m_ChestInfo.ChestMap.Fill(
            section.Elements("Chest"),
            static chest =>
                new(
                    chest.U8("ID"),
                    chest.U8("ExistsSec"),
                    chest.U16("ImmediateRewardid"),
                    ReadCosts(chest.Child("Costs")),
                    ReadPrizes(chest.Child("Rewards"))
                ),
            static chest => chest.ChestID
        );
    }

    /// <summary>
    /// ChangeCharmValue is the one signed number here, so a charm can also lower the value.
    /// </summary>
    public void LoadRoleCharmConfig(XElement section)
    {
        m_CharmInfo = new()
        {
            CharmMaxItem = section.U8("MaxSum"),
            UnLockGoldBeanVip = section.U8("UnLockGoldBeanVip"),
        };
        m_CharmInfo.CharmIndexMap.Fill(
            section.Elements("Charm"),
            static charm =>
                new(
                    charm.U8("Index"),
                    charm.U32("LostGlobel"),
                    charm.U32("LostMedal"),
                    charm.U32("LostCurrcey"),
                    charm.I32("ChangeCharmValue"),
                    charm.U32("ItemID"),
                    charm.U32("ItemSum"),
                    charm.Text("PicName"),
                    charm.Text("Background")
                ),
            static charm => charm.Index
        );
    }

    /// <summary>
    /// The three prices go by position as gold, medals, diamonds. All are uint, so the compiler
    /// wouldn't notice a swap.
    /// </summary>
    public void LoadItemConvertConfig(XElement section)
    {
        m_ItemConvertInfo = new();
        m_ItemConvertInfo.m_ConvertMap.Fill(
            section.Elements("FishItem"),
            static item => new(item.U32("ItemID"), item.U32("Globel"), item.U32("Medal"), item.U32("Currey")),
            static item => item.ItemID
        );
    }

    public void LoadFishRewardConfig(XElement section)
    {
        m_RewardConfig = new();
        m_RewardConfig.RewardMap.Fill(section.Elements("Reward"), ReadReward, static reward => reward.RewardID);
    }

    private static tagRewardOnce ReadReward(XElement reward)
    {
        var id = reward.U16("RewardID");
        // Select is lazy; the spread below runs it, so the items are read before this method
        // returns. A reward without items gets an empty list, and repeated items stay separate
        // entries.
        var items = reward.Elements("Item").Select(ReadGrant);
        return new(id, [.. items]);
    }

    private static tagItemOnce ReadGrant(XElement item) =>
        new(item.U32("ItemID"), item.U32("ItemSum"), item.U32("LastMin"));

    /// <summary>
    /// Num counts the boxes from 1, as PriceOfNext looks up opened + 1. A number that is left out
    /// ends the sale there: with MaxCostSum 3 but prices only for 1 and 2, PriceOfNext(2) returns
    /// null.
    /// </summary>
    private static tagChestsCost ReadCosts(XElement costs)
    {
        var prices = new tagChestsCost(costs.U8("MaxCostSum"));
        foreach (var cost in costs.Elements("Cost"))
            prices.CostMap.AddUnique(cost, cost.U8("Num"), cost.U32("UserCurrcey"));
        return prices;
    }

    private static tagChestsAllReward ReadPrizes(XElement rewards)
    {
        var all = new tagChestsAllReward(
            rewards.U8("SpecialRewardTypeID"),
            rewards.U8("SpecialRewardUseRp"),
            rewards.U8("OtherAddRp")
        );
        // The table has each prize's own chances. They are stored as running totals.
        foreach (var reward in rewards.Elements("Reward"))
        {
            var kindID = reward.U8("ID");
            // The total must grow before the kind is created, since the kind stores it including
            // its own chances. Chances of 10, 30 and 60 are stored as 10, 40 and 100, and
            // MaxRewardChances ends at 100. RewardMap keeps the order of the table, so the totals
            // never fall along it.
            all.MaxRewardChances += reward.U32("Chances");
            var kind = new tagChestsReward(kindID, all.MaxRewardChances);
            foreach (var once in reward.Elements("Once"))
            {
                var id = once.U8("ID");
                // This total starts at 0 for each kind, independent of the kind's own chances:
                // prizes with 5 and 15 are stored as 5 and 20.
                kind.MaxOnceChances += once.U32("Chances");
                var prize = new tagChestsRewardOnce(id, kind.MaxOnceChances, once.U16("RewardID"));
                kind.RewardLog.AddUnique(once, id, prize);
            }
            all.RewardMap.AddUnique(reward, kind.RewardID, kind);
        }
        return all;
    }
}
