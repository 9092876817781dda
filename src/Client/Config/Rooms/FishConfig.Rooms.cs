/*
 * Reads the sections for rooms, relations, mail and rewards for time online. Each loader puts a
 * new object in its field, so a reload can't mix old and new values. ReadRoom does most of the
 * work: it turns one Table element, with its lottery and entry items, into a TableInfo, which is
 * then stored by TableTypeID.
 */
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    /// <summary>
    /// The highest ID of a reward for time online. The server stores the claimed ones as the bits of a 32-bit number.
    /// </summary>
    private const byte MaxOnlineRewards = 32;

    public tagTableConfig m_TableInfo = new();
    public tagRoleRelation m_RelationInfo = new();
    public tagMailConfig m_MailConfig = new();
    public tagOnlineReward m_OnlineRewardConfig = new();

    public void LoadRoleTableConfig(XElement section)
    {
        m_TableInfo = new();
        m_TableInfo.m_TableConfig.Fill(section.Elements("Table"), ReadRoom, static room => room.TableTypeID);
    }

    public void LoadRoleRelationConfig(XElement section) => m_RelationInfo = new(section.U8("MaxSum"));

    /// <summary>
    /// All four values go by position and are read as bytes, so their order must match the
    /// constructor of tagMailConfig.
    /// </summary>
    public void LoadMailConfig(XElement section) =>
        m_MailConfig = new(
            section.U8("LimitDay"),
            section.U8("UserMaxMailSum"),
            section.U8("ClientShowMailSum"),
            section.U8("ClientSendMailSaveDays")
        );

    public void LoadOnlineRewardConfig(XElement section)
    {
        m_OnlineRewardConfig = new();
        m_OnlineRewardConfig.m_OnlineRewardMap.Fill(
            section.Elements("Once"),
            static once => new(once.U8("ID"), once.U16("OnlineMin"), once.U16("RewardID")),
            static once => once.ID
        );
        // IDs 1 and 32 pass; 0 and 33 don't, as 32 bits have room for just 32 rewards. The
        // exception also ends LoadFishConfig, so the sections after this one stay empty.
        if (m_OnlineRewardConfig.m_OnlineRewardMap.Keys.Any(static id => id is 0 or > MaxOnlineRewards))
            throw new ConfigFault($"{section.Name} counts its ID from 1 to {MaxOnlineRewards}.");
    }

    private static TableInfo ReadRoom(XElement table)
    {
        var room = new TableInfo
        {
            TableTypeID = table.U8("ID"),
            MinGlobelSum = Bound("MinGlobelSum"),
            MaxGlobelSum = Bound("MaxGlobelSum"),
            MinCurreySum = Bound("MinCurrey"),
            MaxCurreySum = Bound("MaxCurrey"),
            MinLevel = Bound("MinLevel"),
            MaxLevel = Bound("MaxLevel"),
            MaxWinMedal = table.U32("MaxWinMedal"),
            MinRate = table.U8("MinRate"),
            MaxRate = table.U8("MaxRate"),
            MinEnterRate = table.I32("MinEnterRate"),
            MaxEnterRate = table.I32("MaxEnterRate"),
            wMaxPlayerSum = table.U8("MaxPlayerSum"),
            cMapName = table.Text("MapName"),
            TableName = table.Text("TableName"),
            TableDescribe = table.Text("TableDescribe"),
            TableSpriteIcon = table.Text("TableSpriteIcon"),
        };
        var lottery = table.Child("RoomLottery");
        var packets = lottery.Elements("Packet");
        room.OpenNeedScore = lottery.U32("OpenNeedScore");
        // Chances are kept as the table gives them, not as running totals like those of the
        // chests.
        room.Packets = [.. packets.Select(static packet => (packet.U32("Medal"), packet.U32("Chances")))];
        foreach (var item in table.Elements("JoinItem"))
            room.JoinItemMap.AddUnique(item, item.U32("ItemID"), item.U32("ItemSum"));
        return room;

        // The table writes -1 for a missing limit. The text is compared before parsing because a
        // uint can't hold -1. Only the gold, diamond and level limits go through here;
        // MinEnterRate and MaxEnterRate are signed and keep a -1 as it is.
        uint Bound(string name) => table.Text(name) == "-1" ? TableInfo.NoBound : table.U32(name);
    }
}
