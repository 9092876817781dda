using Dorvane.Client.Player;

namespace Dorvane.Client.Games;

/// <summary>
/// Announces wins in the notice bar: those of other players at once, the player's own only when he has seen it in the game.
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

    /// <summary>Shows the notices that were held back, oldest first.</summary>
    public void Release()
    {
        m_Held.ForEach(GlobalHallUIMgr.Instance.ShowSystemNotice);
        m_Held.Clear();
    }
}
