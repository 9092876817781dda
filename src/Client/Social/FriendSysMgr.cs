using Dorvane.Client.Social.Chat;
using Dorvane.Client.Social.Friends;
using Dorvane.Client.Social.Mail;

namespace Dorvane.Client.Social;

/// <summary>The windows for friends, chat and mail.</summary>
public sealed class FriendSysMgr : Singleton<FriendSysMgr>
{
    public FriendWndUI FriendWndUI { get; } = new();

    public EmailWndUI EmailWndUI { get; } = new();

    public SearchWndUI SearchWndUI { get; } = new();

    public SendMsgWndUI SendMsgWndUI { get; } = new();

    public FriendChatUI FriendChatUI { get; } = new();

    public BlacklistWndUI BlacklistWndUI { get; } = new();

    /// <summary>
    /// Sends a friend request. This window can be opened from anywhere, so <see cref="ShutDown"/> doesn't close it.
    /// </summary>
    public ApplyCodeWnd ApplyCodeWnd { get; } = new();

    /// <param name="wndtype">0 for the friends, 1 for the mail.</param>
    public void ShowWnd(int wndtype)
    {
        if (wndtype == 0 && !FriendWndUI.IsShow())
            FriendWndUI.OpenUI(OpenUIStyle.ScaleFade);
        if (wndtype == 1 && !EmailWndUI.IsShow())
            EmailWndUI.OpenUI(OpenUIStyle.ScaleFade);
    }

    public void ShutDown()
    {
        FriendWndUI.ShutDown();
        EmailWndUI.ShutDown();
        SendMsgWndUI.ShutDown();
        SearchWndUI.ShutDown();
        FriendChatUI.ShutDown();
    }
}
