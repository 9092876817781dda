/*
 * Handles the return to the logon, warning marks and incoming notices. A notice is either a short
 * tip or a scrolling line, depending on its MessageType, and Marquee prepares the scrolling ones.
 * Warning marks are refreshed in the lobby and friend windows, and then in the scene if there is
 * one.
 */
using Dorvane.Client.App;
using Dorvane.Client.Scene;
using Dorvane.Client.Social;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

/// <summary>Log-off, red dots and notices.</summary>
public static partial class MsgEventHandle
{
    /// <summary>
    /// Includes the bracket that closes the name, so removing it leaves only name, colon and text.
    /// </summary>
    private const string BroadcastMark = "]/lb";

    private static Row[] Sessions =>
    [
        On(MET_Logon_ReturnLogon, static () =>
        {
            Player.OnUserLogout();
            Windows.ShutDown();
        }),
        On(MET_RoleStates_Change, static () =>
        {
            foreach (var kind in (byte[])[4, 2, 1])
                Lobby?.UpdateWarningState(kind);
            Friends?.FriendSysMgr.UpdateWarningState(WndType.Emanil_Wnd);
            Friends?.FriendSysMgr.UpdateWarningState(WndType.Present_Wnd);
            if (Scene is null)
                return;
            SceneLogic?.BtnsMgr?.UpdateWarningState();
            Windows.UpdateWarningSate();
        }),
        On<tagNoticeOnceEvent>(MET_Notice_Once, static e =>
        {
            // Notices that arrive while the logon is active are dropped, not kept for later.
            if (LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON)
                return;
            if (e.MessageType is MessageType.MT_TableMessage or MessageType.MT_GameMessage or MessageType.MT_CenterMessage or MessageType.MT_UserMessage)
                Windows.ShowSystemTipsUI(e.Message, 3, false);
            else
                Windows.AddNoticeToFirst(Marquee(e));
        }),
    ];

    /// <summary>A player's call comes as "[name]/lb:text"; all else runs as it is.</summary>
    private static NoticeInfo Marquee(tagNoticeOnceEvent e)
    {
        var notice = new NoticeInfo { StrNotic = e.Message, TextColor = e.MessageColor, RollCount = e.StepNum, RollInterval = e.StepSec };
        if (!e.Message.Contains("/lb", StringComparison.Ordinal))
            return notice;
        // "[Ann]/lb:hi" becomes "Ann:hi" and then the parts "Ann" and "hi".
        var parts = e.Message.Replace("[", "", StringComparison.Ordinal).Replace(BroadcastMark, "", StringComparison.Ordinal).Split(':');
        // Without a colon there is no separate text, so the notice keeps its message unchanged and
        // gets no user name.
        if (parts.Length > 1)
            (notice.userName, notice.StrNotic) = (parts[0], $"玩家[FF8429]{parts[0]}[-]:[EEEE00]{parts[1]}[-]");
        return notice;
    }
}
