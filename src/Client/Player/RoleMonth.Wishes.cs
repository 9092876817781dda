using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The player's requests to the contests. If one isn't possible, he is told why at once.</summary>
public sealed partial class RoleMonth
{
    public bool SignUpMonth(byte month)
    {
        if (Me.GetLevel() < Contests.BeginMonthLevel)
            return Fail(UOM_Month_SignUpMonth_Failed_8);
        if (!Contests.m_MonthMap.TryGetValue(month, out var contest))
            return Fail(UOM_Month_SignUpMonth_Failed_1);
        if (!MonthIsInSignUp(month))
            return Fail(UOM_Month_SignUpMonth_Failed_2);
        if (IsSignedUp(month))
            return Fail(UOM_Month_SignUpMonth_Failed_3);
        if (!HasFee(contest))
            return Fail(UOM_Month_SignUpMonth_Failed_4);
        if (!Player.RoleInfo.IsCanUseRateIndex(contest.MinRateLimit))
        {
            var rate = BulletSetting.Instance.BulletRate[contest.MinRateLimit].ToString(CultureInfo.InvariantCulture);
            Raise(new tagUserOperationEvent(UOM_Month_SignUpMonth_Failed_9, [rate]));
            return false;
        }
        if (!HasTicket(contest))
            return Fail(UOM_Month_SignUpMonth_Failed_5);
        // Also shows the player why he can't enter the contest's room.
        var roomError = Player.TableManager.IsCanJoinTable(contest.TableTypeID, isShowErrorID: true);
        if (roomError != TableError.TE_Sucess)
            return Fail(UOM_Month_SignUpMonth_Failed_6);
        return Send(CMD_CL_SignUpMonth, new CL_Cmd_SignUpMonth { MonthID = month });
    }

    public bool JoinMonth(byte month)
    {
        if (Me.GetLevel() < Contests.BeginMonthLevel)
            return Fail(UOM_Month_JoinMonth_Failed_6);
        if (!Contests.m_MonthMap.TryGetValue(month, out var contest))
            return Fail(UOM_Month_JoinMonth_Failed_1);
        if (!MonthIsInStar(month))
            return Fail(UOM_Month_JoinMonth_Failed_2);
        if (!IsSignedUp(month))
            return Fail(UOM_Month_JoinMonth_Failed_3);
        // Also shows the player why he can't enter the contest's room.
        var roomError = Player.TableManager.IsCanJoinTable(contest.TableTypeID, isShowErrorID: true);
        if (roomError != TableError.TE_Sucess)
            return Fail(UOM_Month_JoinMonth_Failed_4);

        // LeaveContest is only called if the player doesn't get a seat.
        Destination.Instance.Choose(contest.TableTypeID, giveUp: LeaveContest);
        if (Me.GetSeat() != RoleMe.NoSeat)
            Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        // Requests the seat at once, and again after a lost connection.
        m_Entry.Begin(RunningClient.Current.Stage.World, RequestSeat, OnNoAnswer);
        return true;

        void RequestSeat() => Send(CMD_CL_JoinMonth, new CL_Cmd_JoinMonth { MonthID = month });

        static void LeaveContest()
        {
            Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
            Me.SetMonthInfo(null);
        }
    }

    private static void OnNoAnswer()
    {
        if (!IsWaitingForSeat)
            return;
        GoBack();
        GlobalHallUIMgr.Instance.Tip("join_hall_error", 3);
    }

    /// <summary>
    /// Returns the player to the lobby when the hall refuses him a seat in the contest or doesn't answer, since he has
    /// already left his table.
    /// </summary>
    private static void GoBack()
    {
        Destination.Instance.GiveUp();
        GlobalHallUIMgr.Instance.LeaveRoom();
    }

    /// <summary>
    /// Buys more contest gold. The price depends on how often the player has already bought some in this contest.
    /// </summary>
    public bool AddMonthGlobel()
    {
        if (Me.GetMonthID() == 0)
            return Fail(UOM_Month_AddMonthGlobel_Failed_1);
        if (GetNextConvert() is not { } step)
            return Fail(UOM_Month_AddMonthGlobel_Failed_2);
        if (Me.GetGlobel() < step.LostGlobel)
            return Fail(UOM_Month_AddMonthGlobel_Failed_3);
        return Send(CMD_CL_ChangeUserAddMonthGlobelNum, new CL_Cmd_ChangeUserAddMonthGlobelNum());
    }

    /// <summary>
    /// Price and amount of the next purchase of contest gold in the current contest; null if the player can't buy more.
    /// </summary>
    public tagMonthConvert? GetNextConvert() => NextConvert(Me);

    private static tagMonthConvert? NextConvert(RoleBase role)
    {
        var next = (byte)(role.GetMonthAddGlobelNum() + 1);
        return Find(role.GetMonthID())?.m_ConvertMap.GetValueOrDefault(next);
    }

    /// <summary>
    /// Asks to start the player's contest again from the beginning, for another fee. The hall refuses if
    /// <paramref name="monthID"/> isn't the contest that he plays, so the fee is always that of his own contest.
    /// </summary>
    public bool ResetNowMonth(byte monthID)
    {
        if (!Contests.m_MonthMap.ContainsKey(monthID))
            return Fail(UOM_Month_ResetMonth_Failed_1);
        if (!Contests.m_MonthMap.TryGetValue(Me.GetMonthID(), out var ownContest))
            return Fail(UOM_Month_ResetMonth_Failed_1);
        if (!IsSignedUp(monthID))
            return Fail(UOM_Month_ResetMonth_Failed_2);
        if (!MonthIsInStar(monthID))
            return Fail(UOM_Month_ResetMonth_Failed_3);
        if (!HasFee(ownContest))
            return Fail(UOM_Month_ResetMonth_Failed_4);
        if (!HasTicket(ownContest))
            return Fail(UOM_Month_ResetMonth_Failed_5);
        return Send(CMD_CL_ResetMonthInfo, new CL_Cmd_ResetMonthInfo { MonthID = monthID });
    }

    private static bool HasFee(tagMonthConfig contest) =>
        Me.GetGlobel() >= contest.SignGlobel
        && Me.GetMedal() >= contest.SignMadel
        && Me.GetCurrency() >= contest.SignCurrey;

    private static bool HasTicket(tagMonthConfig contest) =>
        contest.SignItem is { ItemID: 0 } or { ItemSum: 0 }
        || Player.ItemManager.GetItemSum(contest.SignItem.ItemID, isConvert: true) >= contest.SignItem.ItemSum;
}
