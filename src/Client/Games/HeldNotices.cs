using Dorvane.Client.Player;

namespace Dorvane.Client.Games;

/// <summary>
/// Announces wins in the notice bar: those of other players at once, the player's own only after the game has shown
/// them to him.
/// <code>
/// private readonly HeldNotices m_Notices = new();
/// m_Notices.Tell(cmd.NickName, new() { StrNotic = text });   // a win is reported
/// m_Notices.Release();                                       // the reels have stopped, the count-up is over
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
