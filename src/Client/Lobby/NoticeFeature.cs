using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Notices;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.MessageType;

namespace Dorvane.Client.Lobby;

/// <summary>Shows messages from the servers, the web site and other players, and the news of big wins.</summary>
internal sealed class NoticeFeature : IFeature
{
    private readonly NoticMgr m_Queue = new();
    private readonly GlobalNotice m_Bar = new();
    private readonly WinNews m_Wins = new(new Random((int)GlobalTimer.Instance.Ticks));

    private static bool IsAtLogOn => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON;

    private static string Language => StringTable.Instance.GetLanguage();

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.SiteLists.Add(new WebList(AskForActivities, SiteNews.Instance.LoadActivityList));
        windows.SiteLists.Add(new WebList(AskForNotices, SiteNews.Instance.LoadNoticeList));
        windows.Answers.On(MssageType.SystemNotice, static _ => new MessageRule(Layout: 0, IsSilent: true));

        windows.LastingWindows.Add(m_Bar);
        windows.ShowSystemNotice = m_Queue.AddNotic;
        windows.AddNoticeToFirst = m_Queue.AddNoticFirst;
        windows.AdjustNoticePos = m_Bar.AdjustNoticePos;
        windows.HideNoticeShare = m_Bar.HideNotice;
        windows.OpenNoticeShare = m_Bar.OpenNotice;
        windows.ShutDowNotic = () =>
        {
            m_Bar.ShutDown();
            m_Queue.ClearNotice();
        };
        windows.Closing += windows.ShutDowNotic;
        windows.Updated += ShowNext;

        news.Hear<tagNoticeOnceEvent>(e => ShowMessage(windows, e));
        news.Hear<VipHasCome>(e =>
        {
            var text = StringTable.Instance.GetString("Show_Paomadeng_VIP", e.NickName);
            windows.ShowSystemNotice(new() { StrNotic = text, userName = e.NickName });
        });
        news.Hear<PlayerHasWon>(e => ShowWin(windows, e));

        static FormattableString AskForActivities() => $"/api/notice/activity?channelID=3&lang={Language}";
        static FormattableString AskForNotices() => $"/api/notice/notice?channelID=3&lang={Language}";
    }

    /// <summary>
    /// Shows one notice at a time: the waiting times of the next ones only run while the bar is free. Notices that are
    /// due on the log-on screen are dropped.
    /// </summary>
    private void ShowNext(float delta)
    {
        delta = Utility.Seen(delta);
        if (m_Bar.m_BaseWndObject is not null)
        {
            m_Bar.Update(delta);
            return;
        }
        if (!Speakers.Instance.MaySpeak(Speaker.News))
            return;
        var next = m_Queue.Update(delta);
        if (next is not null && !IsAtLogOn)
            m_Bar.ShowNotice(next);
    }

    private static void ShowMessage(GlobalHallUIMgr windows, tagNoticeOnceEvent e)
    {
        if (IsAtLogOn)
            return;
        if (e.MessageType is MT_TableMessage or MT_GameMessage or MT_CenterMessage or MT_UserMessage)
            // The tip appears unasked, so it must not stop the player from shooting.
            windows.ShowSystemTipsUI(e.Message, 3, bScale: true);
        else
            windows.AddNoticeToFirst(NoticeOf(e));
    }

    private static NoticeInfo NoticeOf(tagNoticeOnceEvent e)
    {
        var notice = new NoticeInfo
        {
            StrNotic = e.Message,
            TextColor = e.MessageColor,
            RollCount = e.StepNum,
        };
        if (RoleMessage.TryReadCall(e.Message, out var caller, out var words))
        {
            notice.userName = caller;
            notice.StrNotic = StringTable.Instance.GetString(
                "Player_Broadcast", WithoutColours(caller), WithoutColours(words)
            );
        }
        return notice;
    }

    /// <summary>
    /// Removes the opening brackets of colour codes, which players may not use here. The rest of the code stays
    /// readable.
    /// </summary>
    private static string WithoutColours(string typed) => typed.Replace("[", "", StringComparison.Ordinal);

    /// <summary>
    /// Announces a big win or loss. The hall reports it as soon as it is decided; if the game shows it later, the
    /// notice waits for that.
    /// </summary>
    private void ShowWin(GlobalHallUIMgr windows, PlayerHasWon win)
    {
        if (m_Wins.Tell(win) is not { } news)
            return;
        var notice = new NoticeInfo { StrNotic = news.Text, userName = win.NickName };
        if (news.Delay > 0)
        {
            var stage = RunningClient.Current.Stage;
            stage.Schedule.After(news.Delay, stage.World, () => windows.ShowSystemNotice(notice));
            return;
        }
        // Some games announce the player's own win themselves, when they have shown it.
        ISubGame? game = null;
        if (WinNews.GameThatAnnounces(win) is { } kind)
            game = windows.GameLogicMgr.Find(kind);
        if (game is not null)
            game.Announce(notice);
        else
            windows.ShowSystemNotice(notice);
    }
}
