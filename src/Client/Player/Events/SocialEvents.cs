/*
 * Defines the messages about mail, friends, the blacklist, user searches, chat and friend
 * requests. Most carry just the ID of the mail or user concerned, and subscribers fetch the rest
 * from the player's state, which must therefore be up to date before publication. The rows in
 * MsgEventHandle.Social turn many of them into window updates.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

// Events of mail, friends and chat.

public sealed record tagMailTitleChangeEvent() : tagMsgEventBase(MET_MailTitle_Change);

/// <summary>
/// The mail list is refreshed as a whole for this event, so its row there uses neither parameter.
/// </summary>
public sealed record tagMailTitleAddEvent(uint pMailID, bool IsSystemMail) : tagMsgEventBase(MET_MailTitle_Add);

/// <param name="Mail">The deleted mail; null for a <see cref="SendMailInfo"/>, whose IDs are independent of the
/// mail's.</param>
public sealed record tagMailTitleDelEvent(uint pMailID, tagMailTitle? Mail = null) : tagMsgEventBase(MET_MailTitle_Del);

public sealed record tagMailGetItemEvent() : tagMsgEventBase(Met_MailGet_Item);

public sealed record tagMailContextChangeEvent(uint pMailID) : tagMsgEventBase(MET_MailContext_Change);

/// <summary>
/// Differs from the change event in its effect: this one updates the mail being read, the other the
/// state of the mail's items.
/// </summary>
public sealed record tagMailContextAddEvent(uint pMailID) : tagMsgEventBase(MET_MailContext_Add);

public sealed record tagMailContextDelEvent(uint pMailID) : tagMsgEventBase(MET_MailContext_Del);

public sealed record tagMailAllContextChangeEvent() : tagMsgEventBase(MET_MailContext_AllChange);

public sealed record tagMailNonReadEvent() : tagMsgEventBase(MET_MailTitle_NonRead);

public sealed record tagFriendLoadEvent() : tagMsgEventBase(MET_Friend_Load);

public sealed record tagFriendChangeEvent(uint UserID) : tagMsgEventBase(MET_Friend_Change);

public sealed record tagFriendAddEvent(uint UserID) : tagMsgEventBase(MET_Friend_Add);

public sealed record tagFriendDelEvent(uint UserID) : tagMsgEventBase(MET_Friend_Del);

public sealed record tagBlackLoadEvent() : tagMsgEventBase(MET_Black_Load);

/// <summary>
/// Besides the blacklist, this refreshes the cards of the user, for which the ID is needed.
/// </summary>
public sealed record tagBlackChangeEvent(uint UserID) : tagMsgEventBase(MET_Black_Change);

public sealed record tagBlackAddEvent(uint UserID) : tagMsgEventBase(MET_Black_Add);

public sealed record tagBlackDelEvent(uint UserID) : tagMsgEventBase(MET_Black_Del);

public sealed record tagQueryChangeEvent() : tagMsgEventBase(MET_Query_Change);

/// <summary>
/// Carries the whole role that was found, so the windows can show it without another lookup.
/// </summary>
public sealed record tagQueryRoleEvent(QueryRole m_Role) : tagMsgEventBase(MET_Query_Role);

public sealed record tagCharListChange() : tagMsgEventBase(MET_Char_ListChange);

public sealed record tagCharContextChange(uint SrcUserID) : tagMsgEventBase(MET_Char_ContectChange);

/// <summary>
/// Includes the message itself, because the chat windows append it, and its SrcUserID decides which
/// friend gets a mark if they don't.
/// </summary>
public sealed record tagCharAddCharEvent(tagRoleCharInfo pInfo) : tagMsgEventBase(MET_Char_AddChar);

public sealed record tagRelationRequestChangeEvent() : tagMsgEventBase(MET_RelationRequest_Change);

/// <summary>Another player has just sent the player a friend request.</summary>
public sealed record FriendshipAsked(tagRelationRequest Info);

/// <summary>
/// Reports on a request that was sent, whereas tagRelationRequestHandleResultEvent reports on one
/// that was handled. Both are also used for failures, with Result false.
/// </summary>
public sealed record tagRelationRequestSendResultEvent(tagRelationRequest Info, bool Result)
    : tagMsgEventBase(MET_RelationRequest_SendResult);

public sealed record tagRelationRequestHandleResultEvent(tagRelationRequest Info, bool Result)
    : tagMsgEventBase(MET_RelationRequest_HandleResult);
