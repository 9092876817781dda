using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>Gifts that players throw at each other. The gifts that a player has received determine his charm.</summary>
public sealed class RoleCharm : RoleManager
{
    /// <summary>
    /// Gifts that the hall hasn't confirmed yet, oldest first. Its replies come in the same order and name the
    /// receiver, but not the gift.
    /// </summary>
    private readonly List<(uint To, byte Kind, uint Sum)> m_Sent = [];

    public RoleCharm()
    {
        On<LC_Cmd_ChangeRoleCharmResult>(CMD_LC_ChangeRoleCharmResult, HandleAddTargetCharmResult);
        On<LC_Cmd_TableRoleCharmInfo>(CMD_LC_TableRoleCharmInfo, static cmd =>
            Raise(new tagCharmRewardOnce(cmd.SrcUserID, cmd.DestUserID, cmd.CharmIndex, cmd.ItemSum))
        );
    }

    private static OrderedDictionary<byte, tagCharmOnce> Kinds => FishConfig.Instance.m_CharmInfo.CharmIndexMap;

    public static int GetCharmValue() => GetCharmValue(Me.GetCharmInfo());

    /// <summary>Charm of this client's player or of somebody at his table; 0 for anybody else.</summary>
    public static int GetCharmValue(uint userID) =>
        userID == Me.GetUserID()
            ? GetCharmValue()
            : GetCharmValue(Player.TableManager.GetTableRole(userID)?.GetCharmInfo() ?? []);

    /// <param name="charmInfo">The number of gifts received, by kind of gift.</param>
    public static int GetCharmValue(uint[] charmInfo)
    {
        var value = 0L;
        for (var kind = 0; kind < charmInfo.Length; kind++)
            if (Kinds.TryGetValue((byte)kind, out var gift))
                value += (long)charmInfo[kind] * gift.ChangeCharmValue;
        return (int)Math.Clamp(value, int.MinValue, int.MaxValue);
    }

    /// <summary>
    /// Sends gifts to another player. They are paid for with items from the bag or, if there are too few, with money.
    /// </summary>
    public bool AddTargetCharm(uint destUserID, byte charmIndex, uint itemSum)
    {
        if (destUserID == Me.GetUserID())
            return Fail(UOM_Charm_SendCharm_Failed_1);
        if (!Kinds.TryGetValue(charmIndex, out var gift))
            return Fail(UOM_Charm_SendCharm_Failed_2);
        var itemsHeld = Player.ItemManager.GetItemSum(gift.ItemID, isConvert: false);
        var hasItems = IsEnough(itemsHeld, gift.ItemSum);
        var hasMoney =
            IsEnough(Me.GetGlobel(), gift.UserGlobel)
            && IsEnough(Me.GetMedal(), gift.UserMedal)
            && IsEnough(Me.GetCurrency(), gift.UserCurrcey);
        if (!hasItems && !hasMoney)
            return Fail(UOM_Charm_SendCharm_Failed_3);

        m_Sent.Add((destUserID, charmIndex, itemSum));
        return Send(
            CMD_CL_ChangeOtherUserCharm,
            new CL_Cmd_ChangeOtherUserCharm
            {
                dwDestUserID = destUserID,
                CharmIndex = charmIndex,
                ItemSum = itemSum,
            }
        );

        bool IsEnough(uint held, uint pricePerGift) => held >= (ulong)itemSum * pricePerGift;
    }

    public override void OnClear() => m_Sent.Clear();

    private void HandleAddTargetCharmResult(LC_Cmd_ChangeRoleCharmResult cmd)
    {
        var index = m_Sent.FindIndex(gift => gift.To == cmd.dwDestUserID);
        if (index >= 0)
        {
            var (_, kind, sum) = m_Sent[index];
            m_Sent.RemoveAt(index);
            // Adds a note to the mail, except for gold beans: RoleItem adds theirs when the hall replies to
            // SendGoldBean.
            if (cmd.Result && !IsGoldBean(kind))
                GlobalHallUIMgr.Instance.CreatMail(kind, sum);
        }
        if (cmd.Result)
            Raise(new tagUserChangeEvent(cmd.dwDestUserID, cmd.dwDestUserCharmValue));
        Tell(cmd.Result ? UOM_Charm_SendCharm_Sucess : UOM_Charm_SendCharm_Failed_4);
    }

    private static bool IsGoldBean(byte kind)
    {
        if (Kinds.GetValueOrDefault(kind) is not { } gift)
            return false;
        var item = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(gift.ItemID);
        return item?.ItemTypeID == EItemType.IT_GoldBean;
    }
}
