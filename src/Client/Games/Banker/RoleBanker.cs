using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// The player at a table with a banker: who is there, what has been bet, and what he may wish for. Nothing counts before the hall has agreed.
/// Windows read it whenever its events come.
/// </summary>
public abstract class RoleBanker(BankerNumbers numbers, int areas) : RoleManager
{
    /// <summary>Places in the queue, and seats for VIPs.</summary>
    public const int Places = 8;

    /// <summary>His place in the queue while he has none.</summary>
    public const uint NoPlace = uint.MaxValue;

    public BankerNumbers Numbers => numbers;

    public int Areas => areas;

    /// <summary>The table's rules.</summary>
    public abstract BankerTable Config { get; }

    public TableStates TableStates { get; protected set; }

    /// <summary>What everybody has bet on each area in this round.</summary>
    public ulong[] GlobelNum { get; protected set; } = new ulong[areas];

    /// <summary>What the player has bet, until the round ends.</summary>
    public uint[] TableGlobelSum { get; } = new uint[areas];

    /// <summary>What he has bet in the round that is played or shown. The hall pays it whatever happens to his link, so he finds it again when he comes back.</summary>
    public uint[] OwnBets { get; } = new uint[areas];

    public long OwnSum => OwnBets.Sum(static bet => (long)bet);

    /// <summary>User 0: the house.</summary>
    public abstract BankerRoleInfo TableBankerUserInfo { get; }

    /// <summary>Rounds that the banker has held the bank.</summary>
    public byte GameSum { get; protected set; }

    /// <summary>The place from 0, or NoPlace.</summary>
    public uint MySeatIndex { get; protected set; } = NoPlace;

    /// <summary>Who waits for the bank, the next one first. It ends at user 0.</summary>
    public abstract IReadOnlyList<BankerRoleInfo> TableWriteBankerList { get; }

    /// <summary>An empty seat holds user 0.</summary>
    public abstract IReadOnlyList<BankerRoleInfo> TableVipSeatInfo { get; }

    public BankerGameLog TableGameLog { get; protected set; }

    /// <summary>The house banks.</summary>
    public bool IsSystemBanker => TableBankerUserInfo.dwUserID == 0;

    /// <summary>The player himself banks.</summary>
    public bool IsBanker => !IsSystemBanker && TableBankerUserInfo.dwUserID == Me.GetUserID();

    /// <summary>He waits for the bank. Once he has it, the queue that still names him is an old one.</summary>
    public bool IsInLine => MySeatIndex != NoPlace && !IsBanker;

    /// <summary>He has paid to be first in line, or has asked to: the hall takes the price before he hears of it.</summary>
    public bool HasPaidForPlace
    {
        get => field || IsPaying;
        protected set;
    }

    /// <summary>The hall has been asked for the first place, and has not answered yet.</summary>
    protected bool IsPaying { get; set; }

    /// <summary>Rounds that are left to the banker.</summary>
    public uint GamesLeft => Config.BankerGameSum > GameSum ? Config.BankerGameSum - GameSum : 0;

    /// <summary>A sum of bets can't be larger than what one may bet, but what comes from outside can.</summary>
    public uint GetRoleAddAllGlobelSum() => (uint)Math.Min(uint.MaxValue, TableGlobelSum.Sum(static bet => (long)bet));

    /// <summary>The seat of somebody, or -1.</summary>
    public int SeatOf(uint user)
    {
        for (var seat = 0; user != 0 && seat < TableVipSeatInfo.Count; seat++)
            if (TableVipSeatInfo[seat].dwUserID == user)
                return seat;
        return -1;
    }

    /// <summary>Who has bets on the table may come back to them with whatever he has left.</summary>
    /// <returns>False for all these wishes: it was refused, and the player has been told why.</returns>
    public bool MayJoin() => Me.GetGlobel() >= Config.JoinGlobelSum || OwnSum > 0 || Refuse(UOM_Brolla_JoinRoom_Failed_1, Config.JoinGlobelSum);

    public virtual bool OnJoinRoom() => MayJoin() && Ask(CMD_CL_RoleJoinTable, new CL_Cmd_RoleJoinTable());

    public abstract bool OnAddGlobel(uint addGlobel, byte index);

    public void OnGetWriteBankerList() => Ask(CMD_CL_GetBankerList, new CL_Cmd_GetBankerList());

    public bool OnRoleJoinWriteBankerList() =>
        Me.GetGlobel() < Config.JoinBankerGlobelSum ? Refuse(UOM_Brolla_AddBankerList_Failed_1, Config.JoinBankerGlobelSum)
        : MySeatIndex != NoPlace ? Refuse(UOM_Brolla_AddBankerList_Failed_3)
        : Ask(CMD_CL_RoleJoinBankerList, new CL_Cmd_RoleJoinBankerList());

    /// <summary>Whether it makes sense to ask him for the price of the first place: he must be able to bank afterwards.</summary>
    public bool MayGoFirst() =>
        TableWriteBankerList[0].dwUserID == Me.GetUserID() ? Refuse(UOM_Brolla_NextBankerSeat_Failed_4)
        : Me.GetGlobel() >= (ulong)Config.GetNextBankerNeedGlobel + Config.JoinBankerGlobelSum
            || Refuse(UOM_Brolla_NextBankerSeat_Failed_2, Config.GetNextBankerNeedGlobel + Config.JoinBankerGlobelSum);

    /// <summary>Pays for the first place in the queue.</summary>
    public bool OnRoleGetWriteBankerFirstSeat() =>
        Me.GetGlobel() < Config.GetNextBankerNeedGlobel ? Refuse(UOM_Brolla_NextBankerSeat_Failed_2, Config.GetNextBankerNeedGlobel)
        : MySeatIndex == NoPlace ? Refuse(UOM_Brolla_NextBankerSeat_Failed_1)
        : TableWriteBankerList[0].dwUserID == Me.GetUserID() ? Refuse(UOM_Brolla_NextBankerSeat_Failed_4)
        : IsPaying = Ask(CMD_CL_RoleGetBankerFirstSeat, new CL_Cmd_RoleGetBankerFirstSeat());

    public bool OnRoleLeaveWriteBankerList() =>
        MySeatIndex == NoPlace ? Refuse(UOM_Brolla_LeaveBankerList_Failed_1) : Ask(CMD_CL_RoleLeaveBankerList, new CL_Cmd_RoleLeaveBankerList());

    /// <summary>Gives the bank up after this round.</summary>
    public bool OnRoleCanelBanker() =>
        IsBanker ? Ask(CMD_CL_RoleCanelBankerSeat, new CL_Cmd_RoleCanelBankerSeat()) : Refuse(UOM_Brolla_CanelBanker_Failed_1);

    public bool OnRoleJoinVipSeat(byte vipSeatID) =>
        vipSeatID >= Places ? Refuse(UOM_Brolla_JoinVip_Failed_1)
        : Me.GetVipLevel() == 0 ? Refuse(UOM_Brolla_JoinVip_Failed_2)
        : IsBanker ? Refuse(UOM_Brolla_JoinVip_Failed_5)
        : SeatOf(Me.GetUserID()) >= 0 ? Refuse(UOM_Brolla_JoinVip_Failed_4)
        : Ask(CMD_CL_RoleJoinVipSeat, new CL_Cmd_RoleJoinVipSeat { VipSeatIndex = vipSeatID });

    public bool OnRoleLeaveVipSeat() => SeatOf(Me.GetUserID()) >= 0 ? AskToStand() : Refuse(UOM_Brolla_LeaveVip_Failed_1);

    public void OnGetNormalInfo(uint page) => Ask(CMD_CL_GetNormalSeatInfo, new CL_Cmd_GetNormalSeatInfo { Page = page });

    /// <summary>The player goes: the table is forgotten, and the hall told.</summary>
    public virtual void OnLeaveTable()
    {
        Forget();
        Ask(CMD_CL_RoleLeaveTable, new CL_Cmd_RoleLeaveTable());
    }

    protected virtual void Forget()
    {
        Array.Clear(GlobelNum);
        Array.Clear(TableGlobelSum);
        (GameSum, MySeatIndex, TableGameLog) = (0, NoPlace, default);
        HasPaidForPlace = IsPaying = false;
    }

    protected virtual bool AskToStand() => Ask(CMD_CL_RoleLeaveVipSeat, new CL_Cmd_DialRoleLeaveVipSeat());

    /// <summary>Sends a request, whose id is that of the card table.</summary>
    protected bool Ask<T>(NetCmdType card, T cmd) where T : NetCmdBase => Send(numbers.Of(card), cmd);

    /// <summary>The same with a tip.</summary>
    protected bool Refuse(UserOperateMessage card, uint? limit = null)
    {
        Say(numbers.Of(card), limit);
        return false;
    }

    /// <summary>A tip by the table's own number.</summary>
    protected virtual void Say(UserOperateMessage code, uint? limit = null) => Raise(new tagUserOperationEvent(code, Args(limit)));

    protected static string[] Args(uint? limit) => limit is { } sum ? [sum.ToString(CultureInfo.InvariantCulture)] : [];
}
