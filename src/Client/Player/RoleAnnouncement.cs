/*
 * Loads the list of prizes in pages and puts each new one that the hall reports at the front.
 * m_Request tracks whether the load is complete, and until then GetAllAnnouncementList withholds
 * the partly filled m_List.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>The prizes that players have received lately, newest first.</summary>
public sealed class RoleAnnouncement : RoleManager
{
    private readonly ServerData m_Request = new(static () =>
        Send(CMD_CL_GetAllAnnouncement, new CL_Cmd_GetAllAnnouncement())
    );
    private readonly List<AnnouncementOnce> m_List = [];

    public RoleAnnouncement()
    {
        On<LC_Cmd_GetAllAnnouncement>(CMD_LC_GetAllAnnouncement, HandleLoadAllAnnouncement);
        On<LC_Cmd_SendNewAnnouncementOnce>(CMD_LC_SendNewAnnouncementOnce, cmd =>
        {
            m_List.Insert(0, cmd.pOnce);
            TrimAndTell();
        });
    }

    /// <summary>Null until the whole list has arrived. Requests it if necessary.</summary>
    public IReadOnlyList<AnnouncementOnce>? GetAllAnnouncementList() => m_Request.Get() ? m_List : null;

    public override void OnClear()
    {
        m_Request.Clear();
        m_List.Clear();
    }

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagAnnouncementChangeEvent());
    }

    private void HandleLoadAllAnnouncement(LC_Cmd_GetAllAnnouncement cmd)
    {
        m_Request.GoOn();
        // A new load replaces the old entries instead of doubling them. One page can carry both
        // marks.
        if ((cmd.States & FishDataInfo.MsgBegin) != 0)
            m_List.Clear();
        // Only the first Sum entries count, even if the array is longer.
        var page = (cmd.Array ?? []).Take(cmd.Sum);
        m_List.AddRange(page);
        if ((cmd.States & FishDataInfo.MsgEnd) == 0)
            return;
        // Must precede the event, because listeners get null until the request is complete.
        m_Request.Complete();
        TrimAndTell();
    }

    private void TrimAndTell()
    {
        // Cuts the oldest entries: with a limit of 20 and 23 entries, the last 3 go.
        var keptCount = (int)Math.Min(FishConfig.Instance.m_SystemConfig.AnnouncementSum, (uint)m_List.Count);
        m_List.RemoveRange(keptCount, m_List.Count - keptCount);
        Raise(new tagAnnouncementChangeEvent());
    }
}
