using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Who may enter which fish room.</summary>
public static class RoleTableEntry
{
    extension(RoleTable table)
    {
        /// <summary>The first thing that keeps the player out. Told at once only if the caller wants it.</summary>
        public TableError IsCanJoinTable(byte tableType, bool isShowErrorID)
        {
            var error = Check(tableType);
            if (error == TableError.TE_MaxEnterRate)
                GlobalHallUIMgr.Instance.ShowSystemTipsUI(StringTable.Instance.GetString("LockMaxBulletRateEnterRoomTips"), 3, true);
            else if (isShowErrorID && CodeOf(error) is { } code)
                MsgEventHandle.HandleMsg(new tagUserOperationEvent(code, []));
            return error;
        }
    }

    private static TableError Check(byte tableType)
    {
        if (!FishConfig.Instance.m_TableInfo.m_TableConfig.TryGetValue(tableType, out var room))
            return TableError.TE_IsNotExists;
        var me = PlayerRole.Instance.RoleMe;
        var rates = me.GetRateValue();
        return
            IsBelow(me.GetLevel(), room.MinLevel) ? TableError.TE_MinLevel :
            me.GetLevel() > room.MaxLevel ? TableError.TE_MaxLevel :
            !int256Function.GetBitStates(rates, room.MinRate) ? TableError.TE_RateError :
            IsBelow(me.GetGlobel(), room.MinGlobelSum) ? TableError.TE_MinGlobel :
            me.GetGlobel() > room.MaxGlobelSum ? TableError.TE_MaxGlobel :
            IsBelow(me.GetCurrency(), room.MinCurreySum) ? TableError.TE_MinCurrcey :
            me.GetCurrency() > room.MaxCurreySum ? TableError.TE_MaxCurrcey :
            room.MaxEnterRate >= 0 && int256Function.GetBitStates(rates, (uint)room.MaxEnterRate) ? TableError.TE_MaxEnterRate :
            room.JoinItemMap.Any(static item => PlayerRole.Instance.ItemManager.GetItemSum(item.Key, true) < item.Value) ? TableError.TE_ItemError :
            TableError.TE_Sucess;
    }

    private static bool IsBelow(uint value, uint bound) => bound != TableInfo.NoBound && value < bound;

    private static UserOperateMessage? CodeOf(TableError error) => error switch
    {
        TableError.TE_IsNotExists => UserOperateMessage.UOM_Table_JoinTable_Failed_1,
        TableError.TE_MinGlobel => UserOperateMessage.UOM_Table_JoinTable_Failed_2,
        TableError.TE_MaxGlobel => UserOperateMessage.UOM_Table_JoinTable_Failed_3,
        TableError.TE_MinCurrcey => UserOperateMessage.UOM_Table_JoinTable_Failed_4,
        TableError.TE_MaxCurrcey => UserOperateMessage.UOM_Table_JoinTable_Failed_5,
        TableError.TE_ItemError => UserOperateMessage.UOM_Table_JoinTable_Failed_6,
        TableError.TE_RateError => UserOperateMessage.UOM_Table_JoinTable_Failed_8,
        TableError.TE_MinLevel => UserOperateMessage.UOM_Table_JoinTable_Failed_9,
        TableError.TE_MaxLevel => UserOperateMessage.UOM_Table_JoinTable_Failed_10,
        _ => null,
    };
}
