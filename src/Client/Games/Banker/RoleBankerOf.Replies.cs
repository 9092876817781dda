using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Banker;

/// <summary>Handlers of the hall's messages that are the same at all tables.</summary>
public abstract partial class RoleBankerOf<T>
{
    private void OnHandleAddGlobel(BankerBetReply cmd)
    {
        if (cmd.Result && cmd.Index >= Areas)
            return;
        if (cmd.Result)
            Count(cmd.Index, cmd.AddGlobel);
        AnswerBet(cmd.Result);
        Raise(new tagBankerAddGlobel(this, cmd.Result, cmd.Index, cmd.AddGlobel));
    }

    private void OnQueue(BankerQueueReply<T> cmd)
    {
        MySeatIndex = cmd.dwMySeatIndex;
        Seat(cmd.TableWriteBankerList, m_Queue);
        Raise(new tagBankerListChange(this));
    }

    private void OnNewBanker(BankerUserChange<T> cmd)
    {
        m_Banker = cmd.BankerUserInfo;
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
        Answer(cmd.Result, UOM_Brolla_AddBankerList_Sucess, UOM_Brolla_AddBankerList_Failed_2);
        if (cmd.Result)
            Raise(new tagBankerListChange(this));
    }

    private void OnFirstPlace(BankerReply cmd)
    {
        IsPaying = false;
        HasPaidForPlace |= cmd.Result;
        // When a queued player rejoins, the hall repeats this reply before it sends his position in the queue. He has
        // seen the tip before, so it isn't shown.
        var isRepeated = cmd.Result && MySeatIndex == NoPlace;
        if (!isRepeated)
            Answer(cmd.Result, UOM_Brolla_NextBankerSeat_Sucess, UOM_Brolla_NextBankerSeat_Failed_3);
    }

    private void OnQueueLeft(BankerReply cmd)
    {
        if (cmd.Result)
            MySeatIndex = NoPlace;
        Answer(cmd.Result, UOM_Brolla_LeaveBankerList_Sucess, UOM_Brolla_LeaveBankerList_Failed_2);
        if (cmd.Result)
            Raise(new tagBankerListChange(this));
    }

    private void OnBankerGold(BankerGlobelChange cmd)
    {
        if (cmd.dwBankerUserID != m_Banker.dwUserID)
            return;
        m_Banker.GlobelSum = cmd.dwBankerGlobelSum;
        Raise(new tagBankerUserChange(this));
    }

    private void OnVipSeatJoined(BankerVipSeatReply<T> cmd)
    {
        if (cmd.Result && cmd.VipSeatIndex >= Places)
            return;
        if (!cmd.Result)
            Say(Numbers.Of(UOM_Brolla_JoinVip_Failed_3));
        else
        {
            m_Seats[cmd.VipSeatIndex] = cmd.DestUserInfo;
            if (TellsOfSeat && cmd.DestUserInfo.dwUserID == Me.GetUserID())
                Say(Numbers.Of(UOM_Brolla_JoinVip_Sucess));
        }
        Raise(new tagBankerVipSeatChange(this, cmd.Result));
    }

    private void OnVipSeatLeft(BankerVipSeatLeft cmd)
    {
        var seat = SeatOf(cmd.dwDestUserID);
        if (seat < 0)
            return;
        m_Seats[seat] = new();
        if (cmd.dwDestUserID == Me.GetUserID())
            Say(Numbers.Of(UOM_Brolla_LeaveVip_Sucess));
        Raise(new tagBankerVipSeatChange(this, true));
    }

    private void OnVipBet(BankerVipSeatBet cmd)
    {
        if (cmd.VipSeat >= Places || cmd.Index >= Areas)
            return;
        var guest = m_Seats[cmd.VipSeat];
        guest.GlobelSum -= Math.Min(guest.GlobelSum, cmd.GlobelSum);
        Raise(new tagBankerVipGetGlobel(this, cmd.VipSeat, cmd.Index, cmd.GlobelSum));
    }

    private void OnVipGold(BankerVipGlobelChange cmd)
    {
        var seat = SeatOf(cmd.VipUserID);
        if (seat < 0)
            return;
        m_Seats[seat].GlobelSum = cmd.VipGlobelSum;
        Raise(new tagBankerVipGlobelChange(this, (byte)seat));
    }

    private void Answer(bool isGranted, UserOperateMessage yes, UserOperateMessage no)
    {
        Say(Numbers.Of(isGranted ? yes : no));
        News.Instance.Tell(new BankerAnswer(this));
    }
}
