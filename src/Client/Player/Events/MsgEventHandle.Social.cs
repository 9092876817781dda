/*
 * Connects news of mail, friends, the blacklist and chat to the windows that show them. Each row
 * pairs an event number with a lambda, which takes the event itself only where it needs data such
 * as a mail or user ID. The lambdas keep no state: they look up Friends, Lobby and SceneLogic at
 * the moment they run, and skip a call whose target is null. A skipped update isn't stored for
 * later.
 */
using Dorvane.Client.Scene;
using Dorvane.Client.Social;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

/// <summary>Mail, friends, the blacklist and chat.</summary>
public static partial class MsgEventHandle
{
    /// <summary>
    /// Builds a new array at each read. The lambdas capture nothing, so rows that were built early
    /// still find the windows that exist when an event arrives.
    /// </summary>
    private static Row[] Social =>
    [
        On(MET_MailTitle_Change, static () => Friends?.EmailUI.UpdateEmailListDate()),
        On(MET_MailTitle_Add, static () => Friends?.EmailUI.UpdateEmailListDate()),
        On<tagMailTitleDelEvent>(MET_MailTitle_Del, static e => Friends?.EmailUI.DeleteEmailListDate(e.pMailID)),
        On(Met_MailGet_Item, static () =>
        {
            // There is no list to refresh here, just a tip, and it is withheld while Friends is
            // null.
            if (Friends is not null)
                Tip("Mail_GetItem_Sucess", 1);
        }),
        On<tagMailContextChangeEvent>(MET_MailContext_Change, static e => Friends?.EmailUI.UpdatebSysMailItemState(e.pMailID)),
        On<tagMailContextAddEvent>(MET_MailContext_Add, static e => Friends?.EmailUI.UpdateReadMail(e.pMailID)),
        On(MET_MailTitle_NonRead, static () =>
        {
            Lobby?.UpdateWarningState(1);
            Friends?.FriendSysMgr.UpdateWarningState(WndType.Emanil_Wnd);
            SceneLogic?.BtnsMgr?.UpdateWarningState();
        }),

        On(MET_Friend_Load, static () =>
        {
            Friends?.FriendUI.UpdateListDate();
            // Only the friend list depends on Friends. The ranking and the cards' friend buttons
            // are updated even if it is null.
            Bus.Call_UpdateRankContentHandle();
            Windows.UpateCardsFriendBtnStatus();
        }),
        On<tagFriendChangeEvent>(MET_Friend_Change, static e =>
        {
            Bus.Call_UpdateRankContentHandle();
            Friends?.FriendUI.UpdateListDate();
            Windows.UpdateCardsInfoDate(e.UserID);
        }),
        On<tagFriendAddEvent>(MET_Friend_Add, static e =>
        {
            Friends?.FriendUI.UpdateListDate();
            // One new friend concerns one user, so the ranking gets this ID instead of the general
            // update that a loaded list causes.
            if (Lobby is not null)
                Bus.Call_UpdateRankFriendStateHandle(e.UserID);
            Windows.UpateCardsFriendBtnStatus();
        }),
        On<tagFriendDelEvent>(MET_Friend_Del, static e => Friends?.FriendUI.DeleteFriend(e.UserID)),
        On(MET_Black_Load, static () => Friends?.BlacklistUI.UpdateBlacklistDate()),
        On<tagBlackChangeEvent>(MET_Black_Change, static e =>
        {
            Friends?.BlacklistUI.UpdateBlacklistDate();
            Windows.UpdateCardsInfoDate(e.UserID);
        }),
        On(MET_Black_Add, static () => Friends?.BlacklistUI.UpdateBlacklistDate()),
        On(MET_Black_Del, static () => Friends?.BlacklistUI.UpdateBlacklistDate()),
        On(MET_Query_Change, static () => Friends?.SearchUI.UpateQueryListDate()),
        On<tagQueryRoleEvent>(MET_Query_Role, static e =>
        {
            // The role that was found goes to three places, and only the second needs Friends.
            Windows.UpdateOtherQueryUserCardsInfo(e.m_Role);
            Friends?.FriendUI.ShowSearchInfo(e.m_Role);
            Windows.SetGameUserInfo(e.m_Role);
        }),

        On(MET_Char_ListChange, static () =>
        {
            Friends?.FriendUI.UpdateListDate();
            Friends?.FriendUI.UpdateAllNewMsg();
            Lobby?.UpdateWarningState(1);
        }),
        On(MET_Char_ContectChange, static () =>
        {
            // The event has a SrcUserID, but this row doesn't read it: both chat windows refresh,
            // whoever wrote.
            Friends?.SendMsgUI.UpdateChateInfo();
            Friends?.FriendChat.UpdateChateInfo();
        }),
        On<tagCharAddCharEvent>(MET_Char_AddChar, static e =>
        {
            // Whichever chat window did not show it leaves a mark at the friend.
            if (Friends?.SendMsgUI.AddNewMsg(e.pInfo) == false)
                Friends.FriendUI.UpdateNewMsgState(e.pInfo.SrcUserID, true);
            // Comparing with false matters: if Friends is null, the result is null and not false,
            // so the body is skipped and can use Friends without a check. If both windows return
            // false, the same mark is set twice.
            if (Friends?.FriendChat.AddNewMsg(e.pInfo) == false)
                Friends.FriendUI.UpdateNewMsgState(e.pInfo.SrcUserID, true);
        }),
        On(MET_RelationRequest_Change, static () => Friends?.FriendUI.UpdateApplyListData()),
        On(MET_RelationRequest_SendResult, static () => LogMgr.Log("关系请求结果")),
    ];
}
