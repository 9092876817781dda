using Dorvane.Client.Player;

namespace Dorvane.Client.Lobby.Notices;

/// <summary>
/// The lines that wait for their turn: urgent ones first, then those about the player himself, the newest of each in front; then all others, one after the other.
/// </summary>
public sealed class NoticMgr
{
    private readonly List<NoticeInfo> m_NoticList = [];

    public void AddNotic(NoticeInfo info)
    {
        info.Elapsed = 0;
        var isOwn = info.userName.Length > 0 && info.userName == PlayerRole.Instance.RoleMe.GetNickName();
        m_NoticList.Insert(isOwn ? m_NoticList.FindLastIndex(static other => other.IsUrgent) + 1 : m_NoticList.Count, info);
    }

    /// <summary>Rolls as often as it should without a break, whatever its sender says.</summary>
    public void AddNoticFirst(NoticeInfo info)
    {
        (info.IsUrgent, info.RollInterval, info.Elapsed) = (true, 0, 0);
        m_NoticList.Insert(0, info);
    }

    public void ClearNotice() => m_NoticList.Clear();

    /// <summary>Lets all of them wait a little longer.</summary>
    /// <returns>The first whose time has come, if any has.</returns>
    public NoticeInfo? Update(float delta)
    {
        NoticeInfo? due = null;
        foreach (var info in m_NoticList)
        {
            info.Elapsed += delta;
            if (due is null && info.Elapsed >= info.RollInterval)
                due = info;
        }
        if (due is null)
            return null;
        due.Elapsed = 0;
        // A line that should roll no times at all is rolled once all the same: somebody wanted it read.
        if (due.RollCount <= 1)
            m_NoticList.Remove(due);
        else
            due.RollCount--;
        return due;
    }
}
