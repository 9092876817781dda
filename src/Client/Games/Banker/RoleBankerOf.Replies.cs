/*
 * Applies the hall's messages to the table's state and passes them on to the windows. The
 * constructor registers these handlers with Hear, so each runs when its command arrives. A handler
 * changes the state first and raises its event afterwards, because listeners read the new state
 * from the table. Answers to the player's requests about the queue also go through ReportAnswer,
 * which shows a tip.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Banker;

/// <summary>Handlers of the hall's messages that are the same at all tables.</summary>
public abstract partial class RoleBankerOf<T>
{
    private void OnHandleAddGlobel(BankerBetReply cmd)
    {
        // Only an accepted bet is dropped for a bad area, since AddOwnBet would use it as an array
        // index. A refusal goes on, so that the player still gets his tip.
        var isInvalid = cmd.Result && cmd.Index >= Areas;
        if (isInvalid)
            return;
        if (cmd.Result)
            AddOwnBet(cmd.Index, cmd.AddGlobel);
        TellIfBetTaken(cmd.Result);
        Raise(new tagBankerAddGlobel(this, cmd.Result, cmd.Index, cmd.AddGlobel));
    }

    private void OnQueue(BankerQueueReply<T> cmd)
    {
        MySeatIndex = cmd.dwMySeatIndex;
        CopyPlayers(cmd.TableWriteBankerList, m_Queue);
        Raise(new tagBankerListChange(this));
    }

    private void OnNewBanker(BankerUserChange<T> cmd)
    {
        m_Banker = cmd.BankerUserInfo;
        // BeginRound counts on from this number.
        GameSum = cmd.GameSum;
        Raise(new tagBankerUserChange(this));
    }

    private void OnQueueJoined(BankerQueueJoinReply cmd)
    {
        if (cmd.Result)
        {
            MySeatIndex = cmd.SeatIndex;
            HasPaidForPlace = false;
        }
        ReportAnswer(cmd.Result, UOM_Brolla_AddBankerList_Sucess, UOM_Brolla_AddBankerList_Failed_2);
        if (cmd.Result)
            Raise(new tagBankerListChange(this));
    }

    private void OnFirstPlace(BankerReply cmd)
    {
        IsPaying = false;
        // A later refusal doesn't take back a place that is already paid for: true |= false stays
        // true.
        HasPaidForPlace |= cmd.Result;
        // When a queued player rejoins, the hall repeats this reply before it sends his position in the queue. He has
        // seen the tip before, so it isn't shown.
        var isRepeated = cmd.Result && MySeatIndex == NoPlace;
        if (!isRepeated)
            ReportAnswer(cmd.Result, UOM_Brolla_NextBankerSeat_Sucess, UOM_Brolla_NextBankerSeat_Failed_3);
    }

    private void OnQueueLeft(BankerReply cmd)
    {
        if (cmd.Result)
            MySeatIndex = NoPlace;
        ReportAnswer(cmd.Result, UOM_Brolla_LeaveBankerList_Sucess, UOM_Brolla_LeaveBankerList_Failed_2);
        if (cmd.Result)
            Raise(new tagBankerListChange(this));
    }

    private void OnBankerGold(BankerGlobelChange cmd)
    {
        // A late message about a former banker must not change the gold of the present one.
        if (cmd.dwBankerUserID != m_Banker.dwUserID)
            return;
        m_Banker.GlobelSum = cmd.dwBankerGlobelSum;
        Raise(new tagBankerUserChange(this));
    }

    private void OnVipSeatJoined(BankerVipSeatReply<T> cmd)
    {
        if (!cmd.Result)
        {
            ShowTip(Numbers.Of(UOM_Brolla_JoinVip_Failed_3));
            // Raised after a refusal too, because VipSeat ends its pending request on this event.
            Raise(new tagBankerVipSeatChange(this, false));
            return;
        }
        if (cmd.VipSeatIndex >= Places)
            return;
        m_Seats[cmd.VipSeatIndex] = cmd.DestUserInfo;
        var isMe = cmd.DestUserInfo.dwUserID == Me.GetUserID();
        if (isMe && TellsOfSeat)
            ShowTip(Numbers.Of(UOM_Brolla_JoinVip_Sucess));
        Raise(new tagBankerVipSeatChange(this, true));
    }

    private void OnVipSeatLeft(BankerVipSeatLeft cmd)
    {
        var seat = SeatOf(cmd.dwDestUserID);
        if (seat < 0)
            return;
        // An empty record with ID 0 marks a free seat. With null, VipSeat would fail when it reads
        // the ID.
        m_Seats[seat] = new();
        if (cmd.dwDestUserID == Me.GetUserID())
            ShowTip(Numbers.Of(UOM_Brolla_LeaveVip_Sucess));
        Raise(new tagBankerVipSeatChange(this, true));
    }

    private void OnVipBet(BankerVipSeatBet cmd)
    {
        if (cmd.VipSeat >= Places || cmd.Index >= Areas)
            return;
        // In this command, GlobelSum isn't the player's gold.
        var bet = cmd.GlobelSum;
        var guest = m_Seats[cmd.VipSeat];
        // Stops at zero: a guest with 300 gold who bets 500 is left with 0. OnVipGold replaces
        // this result when the hall sends the sum itself.
        guest.GlobelSum -= Math.Min(guest.GlobelSum, bet);
        Raise(new tagBankerVipGetGlobel(this, cmd.VipSeat, cmd.Index, bet));
    }

    private void OnVipGold(BankerVipGlobelChange cmd)
    {
        var seat = SeatOf(cmd.VipUserID);
        if (seat < 0)
            return;
        m_Seats[seat].GlobelSum = cmd.VipGlobelSum;
        Raise(new tagBankerVipGlobelChange(this, (byte)seat));
    }

    /// <summary>Tells the player whether his request was granted, and the window that it was answered.</summary>
    private void ReportAnswer(bool isGranted, UserOperateMessage yes, UserOperateMessage no)
    {
        // BankerAnswer doesn't carry the outcome, so a caller that changes the state does so
        // before this call.
        ShowTip(Numbers.Of(isGranted ? yes : no));
        News.Instance.Tell(new BankerAnswer(this));
    }
}
