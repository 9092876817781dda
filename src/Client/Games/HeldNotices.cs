using Dorvane.Client.Player;

namespace Dorvane.Client.Games;

/// <summary>
/// Everybody's wins run over the screen at once, but the own one only when the player has seen it himself:
/// <code>
/// private readonly HeldNotices m_Notices = new();
/// m_Notices.Tell(cmd.NickName, new() { StrNotic = text });   // a win is reported
/// m_Notices.Release();                                       // the reels stand, the count-up is over
/// </code>
/// </summary>
public sealed class HeldNotices
{
    private readonly List<NoticeInfo> m_Held = [];

    public void Tell(string winner, NoticeInfo notice)
    {
        if (winner == PlayerRole.Instance.RoleMe.GetNickName())
            m_Held.Add(notice);
        else
            GlobalHallUIMgr.Instance.ShowSystemNotice(notice);
    }

    /// <summary>The oldest first.</summary>
    public void Release()
    {
        m_Held.ForEach(GlobalHallUIMgr.Instance.ShowSystemNotice);
        m_Held.Clear();
    }
}
