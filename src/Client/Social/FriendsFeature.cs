using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Social.Chat;

namespace Dorvane.Client.Social;

/// <summary>Registers the windows for friends, mail and chat.</summary>
internal sealed class FriendsFeature : IFeature
{
    private (string Name, uint Face) m_LastViewed = ("", 0);

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var system = FriendSysMgr.Instance;
        windows.ShowFriendSysWnd = system.ShowWnd;
        windows.ApplyAddFriend = system.ApplyCodeWnd.ShowApplyCodeWnd;
        // Remembers the name and picture of the person whom the player looks at: if he gives that person something,
        // they appear in his note of the gift.
        windows.SetNameCardsUIMailInfo = (name, face) => m_LastViewed = (name, face);
        windows.CreatMail = (charm, sum) =>
            PlayerRole.Instance.MailManager.CreatMail(m_LastViewed.Name, m_LastViewed.Face, charm, sum);
        windows.LastingWindows.AddRange([system.FriendWndUI, system.EmailWndUI, system.FriendChatUI]);
        windows.Answers.On(MssageType.Del_Friend_Msg, DeleteFriend);

        news.Hear<tagCharContextChange>(SaveMessages);
        news.Hear<tagCharAddCharEvent>(static _ => PlayMessageSound());
        news.Hear<FriendshipAsked>(static _ => PlayMessageSound());
        news.Hear<tagRelationRequestSendResultEvent>(e =>
        {
            if (e.Result)
                system.ApplyCodeWnd.EndFuncShow();
        });
    }

    /// <summary>Ends a friendship if the player confirms it. The message contains the friend's ID.</summary>
    private static MessageRule DeleteFriend(MessageAsk ask) =>
        new(Layout: 0, () => PlayerRole.Instance.RelationManager.DelRelation(ask.Extra));

    private static void SaveMessages(tagCharContextChange e)
    {
        // 0: all new messages were cleared, because the hall has sent the player's whole record again, for example
        // after a reconnect.
        if (e.SrcUserID == 0)
        {
            Chats.Instance.Close();
            return;
        }
        var system = FriendSysMgr.Instance;
        var isChatOpen = system.FriendChatUI.UserID == e.SrcUserID || system.SendMsgWndUI.UserID == e.SrcUserID;
        if (isChatOpen)
            return;

        // The chat that requested these messages has closed in the meantime, and the hall has deleted them, so they
        // are saved in the log here.
        var log = Chats.Instance.With(e.SrcUserID);
        var messages = PlayerRole.Instance.RoleChar.Take(e.SrcUserID);
        log.Take(messages);
    }

    private static void PlayMessageSound() => GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.dianji);
}
