using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.MessageType;

namespace Dorvane.Client.Lobby;

/// <summary>What the servers and other players say to everybody.</summary>
internal sealed class NoticeFeature : IFeature
{
    private const string BroadcastMark = "]/lb";

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.SiteLists.Add(new(static () => $"/api/notice/activity?channelID=3&lang={StringTable.Instance.GetLanguage()}", static _ => { }));
        windows.SiteLists.Add(new(static () => $"/api/notice/notice?channelID=3&lang={StringTable.Instance.GetLanguage()}", static _ => { }));
        windows.Answers.On(MssageType.SystemNotice, static _ => new(0, IsSilent: true));
        news.Hear<tagNoticeOnceEvent>(e =>
        {
            if (LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON)
                return;
            if (e.MessageType is MT_TableMessage or MT_GameMessage or MT_CenterMessage or MT_UserMessage)
                windows.ShowSystemTipsUI(e.Message, 3, false);
            else
                windows.AddNoticeToFirst(Marquee(e));
        });
    }

    /// <summary>A player's call comes as "[name]/lb:text"; all else runs as it is.</summary>
    private static NoticeInfo Marquee(tagNoticeOnceEvent e)
    {
        var notice = new NoticeInfo { StrNotic = e.Message, TextColor = e.MessageColor, RollCount = e.StepNum, RollInterval = e.StepSec };
        if (!e.Message.Contains("/lb", StringComparison.Ordinal))
            return notice;
        var parts = e.Message.Replace("[", "", StringComparison.Ordinal).Replace(BroadcastMark, "", StringComparison.Ordinal).Split(':', 2);
        if (parts.Length > 1)
            (notice.userName, notice.StrNotic) = (parts[0], StringTable.Instance.GetString("Player_Broadcast", parts[0], parts[1]));
        return notice;
    }
}
