using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The items in the player's bag.</summary>
public sealed partial class RoleItem : RoleManager
{
    /// <summary>
    /// Seconds to report for an item that has already expired, since the server removes it only some time later.
    /// </summary>
    private const uint SecondsForExpired = 60;

    /// <summary>Stands for gold beans in CreatMail, since the table of gifts has no such kind.</summary>
    private const byte GoldBeanMail = byte.MaxValue;

    private readonly ServerList<uint, tagItemInfo> m_Bag = new(
        static item => item.ItemOnlyID,
        static () => Send(CMD_CL_GetUserItem, new CL_Cmd_GetUserItem())
    );

    public RoleItem()
    {
        On<LC_Cmd_GetUserItem>(CMD_LC_GetUserItem, HandleBag);
        On<LC_Cmd_AddUserItem>(CMD_LC_AddUserItem, HandleAdd);
        On<LC_Cmd_DelUserItem>(CMD_LC_DelUserItem, HandleDelete);
        On<LC_Cmd_ChangeUserItem>(CMD_LC_ChangeUserItem, HandleChange);
        On<LC_Cmd_OnUseItem>(CMD_LC_OnUseItem, HandleUse);
        On<LC_Cmd_OnAcceptItem>(CMD_LC_OnAcceptItem, HandleGiven);
        On<LC_Pkt_SendGoldBean>(LC_Cmd_SendGoldBean, HandleSendGoldBean);
    }

    /// <summary>
    /// The contents of the bag, by the entries' own IDs; null until the server has sent them. Requests them if
    /// necessary.
    /// </summary>
    public IReadOnlyDictionary<uint, tagItemInfo>? GetAllItemMap() => m_Bag.Get();

    /// <summary>
    /// How many items of a kind the player has. With <paramref name="isConvert"/>, this includes those that he could
    /// buy with his money.
    /// </summary>
    public uint GetItemSum(uint itemID, bool isConvert)
    {
        var held = CountHeld(itemID);
        if (!isConvert)
            return held;
        var prices = FishConfig.Instance.m_ItemConvertInfo.m_ConvertMap;
        if (!prices.TryGetValue(itemID, out var price))
            return held;

        // Each item costs gold, red packets and diamonds. If one of the three prices is 0, this kind isn't for sale.
        var forGold = Affordable(Me.GetGlobel(), price.Globel);
        var forMedals = Affordable(Me.GetMedal(), price.Medal);
        var forDiamonds = Affordable(Me.GetCurrency(), price.Currey);
        var buyable = Math.Min(forGold, Math.Min(forMedals, forDiamonds));
        var total = (ulong)held + buyable;
        return (uint)Math.Min(total, uint.MaxValue);
    }

    public bool IsCanUserItem(uint itemID) =>
        TypeOf(itemID) is EItemType.IT_Package or EItemType.IT_MonthCard or EItemType.IT_GlobelBag;

    public bool IsCanAcceptItem(uint itemID) => TypeOf(itemID) is EItemType.IT_GlobelBag;

    public bool OnUseItem(uint itemOnlyID, uint itemSum)
    {
        if (itemSum == 0)
            return Fail(UOM_Item_UseItem_Failed_1);
        if (!m_Bag.Entries.TryGetValue(itemOnlyID, out var item))
            return Fail(UOM_Item_UseItem_Failed_2);
        if (item.ItemSum < itemSum)
            return Fail(UOM_Item_UseItem_Failed_3);

        var type = TypeOf(item.ItemID);
        if (type is null)
            return Fail(UOM_Item_UseItem_Failed_2);
        if (!IsCanUserItem(item.ItemID))
            return Fail(UOM_Item_UseItem_Failed_4);
        if (type == EItemType.IT_MonthCard && itemSum > 1)
            return Fail(UOM_Item_UseItem_Failed_6);
        if (type == EItemType.IT_MonthCard && Player.RoleMonthCard.IsInMonthCard())
            return Fail(UOM_Item_UseItem_Failed_7);

        var request = new CL_Cmd_OnUseItem
        {
            ItemOnlyID = itemOnlyID,
            ItemID = item.ItemID,
            ItemSum = itemSum,
        };
        return Send(CMD_CL_OnUseItem, request);
    }

    /// <summary>Gives treasure bowls to the player with this game ID.</summary>
    public bool OnAcceptItemByGameID(uint gameID, uint itemOnlyID, uint itemSum)
    {
        if (itemSum == 0)
            return Fail(UOM_Item_AcceptItem_Failed_1);
        if (!m_Bag.Entries.TryGetValue(itemOnlyID, out var item))
            return Fail(UOM_Item_AcceptItem_Failed_2);
        if (item.ItemSum < itemSum)
            return Fail(UOM_Item_AcceptItem_Failed_3);

        if (TypeOf(item.ItemID) is null)
            return Fail(UOM_Item_AcceptItem_Failed_2);
        if (!IsCanAcceptItem(item.ItemID))
            return Fail(UOM_Item_AcceptItem_Failed_4);

        var request = new CL_Cmd_OnAcceptItem
        {
            dwID = gameID,
            ItemOnlyID = itemOnlyID,
            ItemID = item.ItemID,
            ItemSum = itemSum,
            GameIDorUserID = true,
        };
        return Send(CMD_CL_OnAcceptItem, request);
    }

    public bool SendGoldBean(
        uint dwRecvUserID,
        uint dwItemID,
        uint dwItemNum,
        string szRecvNickName,
        byte byRecvVipLevel
    ) =>
        Send(
            CL_Cmd_SendGoldBean,
            new CL_Pkt_SendGoldBean
            {
                dwUserID = Me.GetUserID(),
                dwRecvUserID = dwRecvUserID,
                dwItemID = dwItemID,
                dwItemNum = dwItemNum,
                byVipLevel = byRecvVipLevel,
                szRecvNickName = szRecvNickName,
            }
        );

    /// <summary>
    /// Finds out for how many seconds the player will still have <paramref name="itemSum"/> items of a kind; 0 if they
    /// never expire. Returns false if he has fewer.
    /// </summary>
    public bool GetItemEndTime(uint itemID, uint itemSum, out uint endSec)
    {
        endSec = 0;
        if (itemID == 0 || itemSum == 0)
            return false;

        // Each entry of the bag contains several items that expire together. Those that last longest are counted first,
        // so the entry that completes the sum decides: when it expires, the player no longer has enough.
        var needed = (long)itemSum;
        var entries = m_Bag.Entries.Values.Where(item => item.ItemID == itemID);
        foreach (var item in entries.OrderByDescending(LastsUntil))
        {
            needed -= item.ItemSum;
            if (needed > 0)
                continue;

            if (item.EndTime != 0)
                endSec = SecondsUntil(item.EndTime);
            return true;
        }
        return false;
    }

    public override void OnClear() => m_Bag.Clear();

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagItemChangeEvent());
        GetAllItemMap();
    }

    /// <summary>When the items of an entry expire, in seconds since 1970; the highest value if never.</summary>
    private static long LastsUntil(tagItemInfo item) => item.EndTime == 0 ? long.MaxValue : item.EndTime;

    private static uint SecondsUntil(long endTime)
    {
        var seconds = endTime - SystemTime.Instance.GetSystemTimeTotalSecond();
        return seconds <= 0 ? SecondsForExpired : (uint)Math.Min(seconds, uint.MaxValue);
    }

    private static EItemType? TypeOf(uint itemID) =>
        FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(itemID)?.ItemTypeID;

    private static uint Affordable(uint money, uint price) => price == 0 ? 0 : money / price;

    private static void HandleSendGoldBean(LC_Pkt_SendGoldBean cmd)
    {
        LogMgr.Log("HandleSendGoldBean");
        if (cmd.byResult == 0)
        {
            LogMgr.Log("赠送金豆成功：" + cmd.dwItemNum);
            GlobalHallUIMgr.Instance.CreatMail(GoldBeanMail, cmd.dwItemNum);
        }
        var text = cmd.byResult switch
        {
            0 => StringTable.Instance.GetString("SendGoldBeanOK"),
            1 => StringTable.Instance.GetString("SendGoldBeanFail1"),
            2 => StringTable.Instance.GetString("SendGoldBeanFail2"),
            3 => StringTable.Instance.GetString("SendGoldBeanFail3"),
            _ => null,
        };
        if (text is not null)
            GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, 2, false);
    }

    private uint CountHeld(uint itemID)
    {
        var sum = m_Bag.Entries.Values.Where(item => item.ItemID == itemID).Sum(static item => item.ItemSum);
        return (uint)Math.Min(uint.MaxValue, sum);
    }

    /// <summary>Stores a page of the bag's contents.</summary>
    private void HandleBag(LC_Cmd_GetUserItem cmd)
    {
        var isLastPage = m_Bag.Take(cmd.States, cmd.Array);
        if (isLastPage)
            Raise(new tagItemChangeEvent());
    }

    private void HandleAdd(LC_Cmd_AddUserItem cmd)
    {
        m_Bag.Add(cmd.ItemInfo);
        Raise(new tagItemChangeEvent());
    }

    private void HandleDelete(LC_Cmd_DelUserItem cmd)
    {
        m_Bag.Remove(cmd.ItemOnlyID);
        Raise(new tagItemChangeEvent());
    }

    private void HandleChange(LC_Cmd_ChangeUserItem cmd)
    {
        if (m_Bag.Entries.TryGetValue(cmd.ItemOnlyID, out var item))
            item.ItemSum = cmd.ItemSum;
        Raise(new tagItemChangeEvent());
    }

    private static void HandleUse(LC_Cmd_OnUseItem cmd)
    {
        Raise(new tagItemUseEvent(cmd.Result, cmd.ItemOnlyID, cmd.ItemID, cmd.ItemSum));
        Tell(cmd.Result ? UOM_Item_UseItem_Sucess : UOM_Item_UseItem_Failed_5);
    }

    /// <summary>Called when the hall has given treasure bowls of this player to another one, or refused to.</summary>
    private static void HandleGiven(LC_Cmd_OnAcceptItem cmd)
    {
        Raise(new tagItemAcceptEvent(cmd.dwDestUserID, cmd.Result, cmd.ItemOnlyID, cmd.ItemID, cmd.ItemSum));
        Tell(cmd.Result ? UOM_Item_AcceptItem_Sucess : UOM_Item_AcceptItem_Failed_5);
    }
}
