using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// State of a table with a banker, and the requests that the player can send there. A request changes no bets or
/// positions before the hall has agreed. Each change that the hall reports raises an event; windows then read the new
/// state from here.
/// </summary>
public abstract class RoleBanker(BankerNumbers numbers, int areas) : RoleManager
{
    /// <summary>Number of positions in the queue, and also of VIP seats.</summary>
    public const int Places = 8;

    /// <summary><see cref="MySeatIndex"/> of a player who isn't in the queue.</summary>
    public const uint NoPlace = uint.MaxValue;

    public BankerNumbers Numbers => numbers;

    public int Areas => areas;

    /// <summary>The table's rules.</summary>
    public abstract BankerTable Config { get; }

    public TableStates TableStates { get; protected set; }

    /// <summary>Gold that all players together have bet on each area in this round.</summary>
    public ulong[] GlobelNum { get; protected set; } = new ulong[areas];

    /// <summary>
    /// Gold that the player has bet on each area in this round. Cleared as soon as the result is known.
    /// </summary>
    public uint[] TableGlobelSum { get; } = new uint[areas];

    /// <summary>
    /// The player's bets on each area, kept until the next round begins. The hall pays them even if his connection
    /// breaks, so he finds them again when he comes back.
    /// </summary>
    public uint[] OwnBets { get; } = new uint[areas];

    public long OwnSum => OwnBets.Sum(static bet => (long)bet);

    /// <summary>The banker. User ID 0 stands for the house.</summary>
    public abstract BankerRoleInfo TableBankerUserInfo { get; }

    /// <summary>Rounds that the present banker has completed.</summary>
    public byte GameSum { get; protected set; }

    /// <summary>The player's position in the queue, from 0, or <see cref="NoPlace"/>.</summary>
    public uint MySeatIndex { get; protected set; } = NoPlace;

    /// <summary>
    /// The queue of players who want to be the banker, the next one first. Free positions at its end have user ID 0.
    /// </summary>
    public abstract IReadOnlyList<BankerRoleInfo> TableWriteBankerList { get; }

    /// <summary>The players on the VIP seats. An empty seat has user ID 0.</summary>
    public abstract IReadOnlyList<BankerRoleInfo> TableVipSeatInfo { get; }

    public BankerGameLog TableGameLog { get; protected set; }

    /// <summary>The house is the banker.</summary>
    public bool IsSystemBanker => TableBankerUserInfo.dwUserID == 0;

    /// <summary>The player himself is the banker.</summary>
    public bool IsBanker => !IsSystemBanker && TableBankerUserInfo.dwUserID == Me.GetUserID();

    /// <summary>
    /// The player is in the queue. Once he is the banker, a queue that still contains him is out of date.
    /// </summary>
    public bool IsInLine => MySeatIndex != NoPlace && !IsBanker;

    /// <summary>
    /// The player has paid to be first in the queue, or has asked to: the hall takes the price before its reply
    /// arrives.
    /// </summary>
    public bool HasPaidForPlace
    {
        get => field || IsPaying;
        protected set;
    }

    /// <summary>The player has asked to pay for the first position, and the hall hasn't answered yet.</summary>
    protected bool IsPaying { get; set; }

    /// <summary>Rounds left to the present banker, including the current one.</summary>
    public uint GamesLeft => Config.BankerGameSum > GameSum ? Config.BankerGameSum - GameSum : 0;

    /// <summary>
    /// Sum of the player's bets. It is capped: the rules don't allow such large sums, but the hall's messages could
    /// contain them.
    /// </summary>
    public uint GetRoleAddAllGlobelSum() => (uint)Math.Min(uint.MaxValue, TableGlobelSum.Sum(static bet => (long)bet));

    /// <summary>Index of a user's VIP seat, or -1 if he has none.</summary>
    public int SeatOf(uint user)
    {
        if (user == 0)
            return -1;
        for (var seat = 0; seat < TableVipSeatInfo.Count; seat++)
            if (TableVipSeatInfo[seat].dwUserID == user)
                return seat;
        return -1;
    }

    /// <summary>
    /// Whether the player has enough gold to join. With bets on the table he may return to them, however little he has
    /// left.
    /// </summary>
    /// <returns>False if the client refuses the request; the player has then been told why. The same holds for all
    /// requests below that return a bool.</returns>
    public bool MayJoin()
    {
        if (Me.GetGlobel() >= Config.JoinGlobelSum || OwnSum > 0)
            return true;
        return Refuse(UOM_Brolla_JoinRoom_Failed_1, Config.JoinGlobelSum);
    }

    public virtual bool OnJoinRoom()
    {
        if (!MayJoin())
            return false;
        return Ask(CMD_CL_RoleJoinTable, new CL_Cmd_RoleJoinTable());
    }

    public abstract bool OnAddGlobel(uint addGlobel, byte index);

    public void OnGetWriteBankerList() => Ask(CMD_CL_GetBankerList, new CL_Cmd_GetBankerList());

    public bool OnRoleJoinWriteBankerList()
    {
        if (Me.GetGlobel() < Config.JoinBankerGlobelSum)
            return Refuse(UOM_Brolla_AddBankerList_Failed_1, Config.JoinBankerGlobelSum);
        if (MySeatIndex != NoPlace)
            return Refuse(UOM_Brolla_AddBankerList_Failed_3);
        return Ask(CMD_CL_RoleJoinBankerList, new CL_Cmd_RoleJoinBankerList());
    }

    /// <summary>
    /// Whether to offer the player the first position in the queue for its price: he must not have it yet, and must
    /// have enough gold left to be the banker afterwards.
    /// </summary>
    public bool MayGoFirst()
    {
        if (TableWriteBankerList[0].dwUserID == Me.GetUserID())
            return Refuse(UOM_Brolla_NextBankerSeat_Failed_4);
        var neededGold = (ulong)Config.GetNextBankerNeedGlobel + Config.JoinBankerGlobelSum;
        if (Me.GetGlobel() < neededGold)
            return Refuse(UOM_Brolla_NextBankerSeat_Failed_2, (uint)neededGold);
        return true;
    }

    /// <summary>Asks to pay for the first position in the queue.</summary>
    public bool OnRoleGetWriteBankerFirstSeat()
    {
        if (Me.GetGlobel() < Config.GetNextBankerNeedGlobel)
            return Refuse(UOM_Brolla_NextBankerSeat_Failed_2, Config.GetNextBankerNeedGlobel);
        if (MySeatIndex == NoPlace)
            return Refuse(UOM_Brolla_NextBankerSeat_Failed_1);
        if (TableWriteBankerList[0].dwUserID == Me.GetUserID())
            return Refuse(UOM_Brolla_NextBankerSeat_Failed_4);
        IsPaying = Ask(CMD_CL_RoleGetBankerFirstSeat, new CL_Cmd_RoleGetBankerFirstSeat());
        return IsPaying;
    }

    public bool OnRoleLeaveWriteBankerList() =>
        MySeatIndex == NoPlace
            ? Refuse(UOM_Brolla_LeaveBankerList_Failed_1)
            : Ask(CMD_CL_RoleLeaveBankerList, new CL_Cmd_RoleLeaveBankerList());

    /// <summary>Asks to stop being the banker after this round.</summary>
    public bool OnRoleCanelBanker() =>
        IsBanker
            ? Ask(CMD_CL_RoleCanelBankerSeat, new CL_Cmd_RoleCanelBankerSeat())
            : Refuse(UOM_Brolla_CanelBanker_Failed_1);

    public bool OnRoleJoinVipSeat(byte vipSeatID)
    {
        if (vipSeatID >= Places)
            return Refuse(UOM_Brolla_JoinVip_Failed_1);
        if (Me.GetVipLevel() == 0)
            return Refuse(UOM_Brolla_JoinVip_Failed_2);
        if (IsBanker)
            return Refuse(UOM_Brolla_JoinVip_Failed_5);
        if (SeatOf(Me.GetUserID()) >= 0)
            return Refuse(UOM_Brolla_JoinVip_Failed_4);
        return Ask(CMD_CL_RoleJoinVipSeat, new CL_Cmd_RoleJoinVipSeat { VipSeatIndex = vipSeatID });
    }

    public bool OnRoleLeaveVipSeat() =>
        SeatOf(Me.GetUserID()) >= 0 ? AskToLeaveSeat() : Refuse(UOM_Brolla_LeaveVip_Failed_1);

    public void OnGetNormalInfo(uint page) =>
        Ask(CMD_CL_GetNormalSeatInfo, new CL_Cmd_GetNormalSeatInfo { Page = page });

    /// <summary>
    /// The player leaves: clears the table's state, except <see cref="OwnBets"/>, and tells the hall.
    /// </summary>
    public virtual void OnLeaveTable()
    {
        ClearTable();
        Ask(CMD_CL_RoleLeaveTable, new CL_Cmd_RoleLeaveTable());
    }

    protected virtual void ClearTable()
    {
        Array.Clear(GlobelNum);
        Array.Clear(TableGlobelSum);
        GameSum = 0;
        MySeatIndex = NoPlace;
        TableGameLog = default;
        HasPaidForPlace = false;
        IsPaying = false;
    }

    protected virtual bool AskToLeaveSeat() => Ask(CMD_CL_RoleLeaveVipSeat, new CL_Cmd_DialRoleLeaveVipSeat());

    /// <summary>Sends a request. <paramref name="card"/> is its ID at the card table.</summary>
    protected bool Ask<T>(NetCmdType card, T cmd)
        where T : NetCmdBase => Send(numbers.Of(card), cmd);

    /// <summary>
    /// Refuses a request with a tip, and returns false. <paramref name="card"/> is the tip's ID at the card table.
    /// </summary>
    protected bool Refuse(UserOperateMessage card, uint? limit = null)
    {
        ShowTip(numbers.Of(card), limit);
        return false;
    }

    /// <summary>Shows a tip, given by this table's own ID.</summary>
    protected virtual void ShowTip(UserOperateMessage code, uint? limit = null) =>
        Raise(new tagUserOperationEvent(code, TipArguments(limit)));

    protected static string[] TipArguments(uint? limit) =>
        limit is { } sum ? [sum.ToString(CultureInfo.InvariantCulture)] : [];
}
