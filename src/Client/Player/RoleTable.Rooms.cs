using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Player.TableError;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

public sealed partial class RoleTable
{
    private const float OutgrownSeconds = 3;

    private static OrderedDictionary<byte, TableInfo> Rooms => FishConfig.Instance.m_TableInfo.m_TableConfig;

    /// <summary>
    /// Returns the first reason why the player can't enter a room, or <see cref="TableError.TE_Sucess"/>.
    /// </summary>
    /// <param name="isShowErrorID">
    /// Whether to show the player the reason. That he is too strong for the room
    /// (<see cref="TableError.TE_MaxEnterRate"/>) is shown in any case.
    /// </param>
    public TableError IsCanJoinTable(byte tableType, bool isShowErrorID)
    {
        var error = Check(tableType);
        if (error == TE_MaxEnterRate)
            GlobalHallUIMgr.Instance.Tip("LockMaxBulletRateEnterRoomTips", OutgrownSeconds);
        else if (isShowErrorID && error != TE_Sucess)
            Tell(CodeOf(error));
        return error;
    }

    /// <summary>
    /// Returns the room's limit that the player doesn't meet, or the ID of the item that he lacks; 0 for other errors.
    /// </summary>
    public uint GetTableErrorParam(byte tableType, TableError error)
    {
        if (!Rooms.TryGetValue(tableType, out var room))
            return 0;
        return error switch
        {
            TE_MaxCurrcey => room.MaxCurreySum,
            TE_MinCurrcey => room.MinCurreySum,
            TE_MaxGlobel => room.MaxGlobelSum,
            TE_MinGlobel => room.MinGlobelSum,
            TE_ItemError => room.JoinItemMap.FirstOrDefault(IsLacking).Key,
            TE_RateError => room.MinRate,
            TE_MinLevel => room.MinLevel,
            TE_MaxLevel => room.MaxLevel,
            _ => 0,
        };
    }

    /// <summary>
    /// Returns the room if the player may enter it, or else the first room of its group that he may enter. If there is
    /// none, returns the room itself.
    /// </summary>
    public byte ConvertTableID(byte tableType)
    {
        if (IsCanJoinTable(tableType, isShowErrorID: false) == TE_Sucess)
            return tableType;
        foreach (var room in FishConfig.Instance.m_FishScriptMap.GetTableGroupList(tableType) ?? [])
            if (IsCanJoinTable(room, isShowErrorID: false) == TE_Sucess)
                return room;
        return tableType;
    }

    private static TableError Check(byte tableType)
    {
        if (!Rooms.TryGetValue(tableType, out var room))
            return TE_IsNotExists;
        // IsBelow ignores minimums of NoBound, the largest number. As a maximum, it needs no test: nothing exceeds it.
        if (IsBelow(Me.GetLevel(), room.MinLevel))
            return TE_MinLevel;
        if (Me.GetLevel() > room.MaxLevel)
            return TE_MaxLevel;
        if (!Player.RoleInfo.IsCanUseRateIndex(room.MinRate))
            return TE_RateError;
        if (IsBelow(Me.GetGlobel(), room.MinGlobelSum))
            return TE_MinGlobel;
        if (Me.GetGlobel() > room.MaxGlobelSum)
            return TE_MaxGlobel;
        if (IsBelow(Me.GetCurrency(), room.MinCurreySum))
            return TE_MinCurrcey;
        if (Me.GetCurrency() > room.MaxCurreySum)
            return TE_MaxCurrcey;
        // A player who has unlocked MaxEnterRate is too strong for the room. A negative one stands for no limit.
        if (room.MaxEnterRate >= 0 && int256Function.GetBitStates(Me.GetRateValue(), (uint)room.MaxEnterRate))
            return TE_MaxEnterRate;
        return room.JoinItemMap.Any(IsLacking) ? TE_ItemError : TE_Sucess;
    }

    /// <summary>
    /// Whether a value is below a minimum. False if the minimum is <see cref="TableInfo.NoBound"/>.
    /// </summary>
    private static bool IsBelow(uint value, uint minimum) => minimum != TableInfo.NoBound && value < minimum;

    private static bool IsLacking(KeyValuePair<uint, uint> item) =>
        Player.ItemManager.GetItemSum(item.Key, isConvert: true) < item.Value;

    private static UserOperateMessage CodeOf(TableError error) =>
        error switch
        {
            TE_MinGlobel => UOM_Table_JoinTable_Failed_2,
            TE_MaxGlobel => UOM_Table_JoinTable_Failed_3,
            TE_MinCurrcey => UOM_Table_JoinTable_Failed_4,
            TE_MaxCurrcey => UOM_Table_JoinTable_Failed_5,
            TE_ItemError => UOM_Table_JoinTable_Failed_6,
            TE_RateError => UOM_Table_JoinTable_Failed_8,
            TE_MinLevel => UOM_Table_JoinTable_Failed_9,
            TE_MaxLevel => UOM_Table_JoinTable_Failed_10,
            _ => UOM_Table_JoinTable_Failed_1,
        };
}
