/*
 * Turns sections of the game tables into the maps for level rewards, exchanges, role protection,
 * lottery and month cards. Each loader takes its own section and swaps in a new object before it
 * adds rows, so loading again doesn't pile up old ones, and a fault midway leaves the new object
 * partly filled. Rows added through Fill raise a ConfigFault that names the element when an ID
 * repeats.
 */
using System.Text;
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public LevelRewardMap m_LevelRewardMap = new();
    public tagExChangeMap m_ExChangeMap = new();
    public tagRoleProtect m_RoleProtect = new();
    public tagLottery m_LotteryConfig = new();
    public tagMonthCardConfig m_MonthCardConfig = new();

    /// <summary>
    /// The number that stands for a distribution channel's label, ignoring case and outer spaces; 0 if the label is
    /// empty.
    /// </summary>
    public static uint ChannelKey(string label)
    {
        // The invariant culture keeps the key the same whatever the device's language: " Shop "
        // and "shop" both become "shop".
        var plain = label.ToLowerInvariant().Trim();
        return plain == "" ? 0 : Crc.Crc32(Encoding.UTF8.GetBytes(plain));
    }

    public void LoadFishLevelReward(XElement section)
    {
        m_LevelRewardMap = new();
        foreach (var level in section.Elements("LevelReward"))
            m_LevelRewardMap.m_LevelRewardMap.Add(level.U16("Level"), level.U16("RewardID"));
    }

    public void LoadFishExChangeConfig(XElement section)
    {
        m_ExChangeMap = new();
        // The channel is kept only as its ChannelKey number, so a label must go through ChannelKey
        // before it is compared with a row.
        m_ExChangeMap.m_ExChangeMap.Fill(
            section.Elements("ExChange"),
            static kind =>
                new(
                    kind.U8("ID"),
                    kind.U32("TypeID"),
                    ChannelKey(kind.Text("ChannelID")),
                    kind.U16("RewardID"),
                    kind.Text("Title"),
                    kind.Moment("BeginTime"),
                    kind.Moment("EndTime")
                ),
            static kind => kind.ID
        );
    }

    public void LoadRoleProtectConfig(XElement section)
    {
        // The attributes are read before the assignment, so if one is missing or out of range, the
        // former object stays.
        m_RoleProtect = new()
        {
            ProtectSum = section.U8("ProtectSum"),
            ProtectCDMin = section.U8("ProtectTimeMin"),
            AddGlobel = section.U32("AddGlobel"),
            MaxGlobelSum = section.U32("MaxGlobelSum"),
            OpenProtectGlobelSum = section.U32("OpenProtectGlobelSum"),
        };
        // Only the IDs come from the table; each starts with the value 0.
        foreach (var table in section.Elements("Table"))
            m_RoleProtect.TableMap.Add(table.U8("ID"), 0);
    }

    public void LoadFishLotteryConfig(XElement section)
    {
        m_LotteryConfig = new() { MaxLotteryFishSum = section.U8("MaxLotteryFishSum") };
        var levels = section.Child("Lotterys").Elements("Lottery");
        m_LotteryConfig.LotteryMap.Fill(levels, ReadLotteryLevel, static level => level.LotteryID);
        foreach (var fish in section.Child("FishScore").Elements("Fish"))
            m_LotteryConfig.FishScore.Add(fish.U8("TypeID"), fish.U32("Score"));
    }

    private static tagLotteryOnce ReadLotteryLevel(XElement level)
    {
        // Select is lazy: the rewards are read, in the table's order, when the spread below fills
        // the list.
        var rewards = level.Elements("Reward").Select(ReadLotteryReward);
        return new(level.U8("ID"), level.U8("UpperID"), level.U32("OpenNeedScore"), [.. rewards]);
    }

    private static tagLotteryReward ReadLotteryReward(XElement reward) =>
        new(reward.U32("RewardRate"), reward.U16("RewardID"));

    public void LoadFishMonthCardConfig(XElement section)
    {
        m_MonthCardConfig = new();
        // IsCanAutoFire must be a number from 0 to 255, and only 1 gives true.
        m_MonthCardConfig.MonthCardMap.Fill(
            section.Elements("MonthCard"),
            static card =>
                new(
                    card.U8("ID"),
                    card.Text("MonthCardName"),
                    card.U32("CardLastMin"),
                    card.U16("OnceDayRewardID"),
                    card.U8("IsCanAutoFire") == 1,
                    card.U32("AddLotteryRate"),
                    card.U32("ShopBuyID")
                ),
            static card => card.MonthCardID
        );
    }
}
