using Dorvane.Client.Player;

namespace Dorvane.Client.Lobby.Notices;

/// <summary>
/// The queue of notices: first the urgent ones, then those about the player himself, both with the newest in front;
/// then all others in the order of their arrival.
/// </summary>
public sealed class NoticMgr
{
    private readonly List<NoticeInfo> m_NoticList = [];

    public void AddNotic(NoticeInfo info)
    {
        info.Elapsed = 0;
        var isOwn = info.userName.Length > 0 && info.userName == PlayerRole.Instance.RoleMe.GetNickName();
        if (!isOwn)
        {
            m_NoticList.Add(info);
            return;
        }
        var lastUrgent = m_NoticList.FindLastIndex(static other => other.IsUrgent);
        m_NoticList.Insert(lastUrgent + 1, info);
    }

    /// <summary>Adds an urgent notice. It is repeated without a pause, whatever interval its sender has set.</summary>
    public void AddNoticFirst(NoticeInfo info)
    {
        info.IsUrgent = true;
        info.RollInterval = 0;
        info.Elapsed = 0;
        m_NoticList.Insert(0, info);
    }

    public void ClearNotice() => m_NoticList.Clear();

    /// <summary>Advances the waiting time of all notices.</summary>
    /// <returns>The first notice that is due; null if none is.</returns>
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
        // A notice with a count of 0 is shown once all the same: somebody wanted it to be read.
        if (due.RollCount <= 1)
            m_NoticList.Remove(due);
        else
            due.RollCount--;
        return due;
    }
}
