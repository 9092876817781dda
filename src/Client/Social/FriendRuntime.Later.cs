/*
 * Gives code that follows the player's state one object through which to reach the friend windows.
 * FriendRuntime gets its manager and windows in the constructor and only hands them out, so they
 * stay the same as long as it lives. The abstract classes name the calls that a window has to
 * answer and contain no behaviour of their own; WndType tells the manager which window a warning
 * concerns.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Social;

// What the player's state tells the friend windows. None is built yet: whoever builds one puts it in the place of its line here.

/// <summary>The friend windows, while they are open.</summary>
public sealed class FriendRuntime(FriendSysMgr mgr, FriendWndUI friends, EmailWndUI mails, SearchWndUI search, SendMsgWndUI message, FriendChatUI chat, BlacklistWndUI blacklist)
{
    /// <summary>
    /// Null on each read, so callers have to allow for it: a call through ?. is skipped, and its
    /// arguments aren't evaluated.
    /// </summary>
    public static FriendRuntime? Instance => null;

    public FriendSysMgr FriendSysMgr { get; } = mgr;

    public FriendWndUI FriendUI { get; } = friends;

    public EmailWndUI EmailUI { get; } = mails;

    public SearchWndUI SearchUI { get; } = search;

    public SendMsgWndUI SendMsgUI { get; } = message;

    public FriendChatUI FriendChat { get; } = chat;

    public BlacklistWndUI BlacklistUI { get; } = blacklist;
}

/// <summary>
/// Values count up from 0 in the order written, so Friend_Wnd is 0 and FriendChat_Wnd is 6. A name
/// inserted in between shifts those after it.
/// </summary>
public enum WndType : byte
{
    Friend_Wnd,
    Emanil_Wnd,
    Present_Wnd,
    SendMsg_Wnd,
    Search_Wnd,
    Blacklist_Wnd,
    FriendChat_Wnd,
}

public abstract class FriendSysMgr
{
    public abstract void UpdateWarningState(WndType type);
}

public abstract class FriendWndUI
{
    public abstract void UpdateListDate();
    public abstract void UpdateApplyListData();
    public abstract void UpdateAllNewMsg();
    public abstract void UpdateNewMsgState(uint userID, bool isNew);
    public abstract void DeleteFriend(uint userID);
    public abstract void PressentScuess(uint userID);
    public abstract void ShowSearchInfo(QueryRole role);
}

public abstract class EmailWndUI
{
    public abstract void UpdateEmailListDate();
    public abstract void DeleteEmailListDate(uint mailID);
    public abstract void UpdateReadMail(uint mailID);
    public abstract void UpdatebSysMailItemState(uint mailID);
}

public abstract class SearchWndUI
{
    public abstract void UpateQueryListDate();
}

public abstract class BlacklistWndUI
{
    public abstract void UpdateBlacklistDate();
}

public abstract class SendMsgWndUI
{
    public abstract void ShutDown();
    public abstract void UpdateChateInfo();
    public abstract bool AddNewMsg(tagRoleCharInfo info);
}

public abstract class FriendChatUI
{
    public abstract void ShutDown();
    public abstract void UpdateChateInfo();
    public abstract bool AddNewMsg(tagRoleCharInfo info);
}
