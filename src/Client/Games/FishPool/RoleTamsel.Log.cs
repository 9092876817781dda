using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Games.FishPool.LogSelectType;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Games.FishPool;

/// <summary>
/// The logs of what the player has done and of what others have done to his pool. They are loaded in pages, one log
/// after the other.
/// </summary>
public sealed partial class RoleTamsel
{
    private const int PageSize = 10;

    private readonly Request m_LogPage = new();
    private readonly Dictionary<RecordType, List<SSafeBoxLog>> m_Logs = new()
    {
        [RecordType.Mine] = [],
        [RecordType.Others] = [],
    };
    private RecordType m_LoadType;

    /// <summary>Index of the first entry of the requested page.</summary>
    private uint m_BeginLogID;

    public bool IsLoadingLog() => m_LogPage.IsOpen;

    /// <summary>Loads the new entries of both logs. Does nothing while they are being loaded.</summary>
    public void GetAllLog()
    {
        if (IsLoadingLog())
            return;
        m_LoadType = RecordType.Mine;
        OnLoadLog();
    }

    /// <summary>Returns the entries of a log, the newest first.</summary>
    /// <param name="curlogTimeType">One of the days, or All.</param>
    public IEnumerable<SSafeBoxLog> GetLog(LogSelectType curlogTimeType, RecordType recordType) =>
        m_Logs[recordType]
            .Where(entry => curlogTimeType == All || DayOf(entry) == curlogTimeType)
            .OrderByDescending(static entry => entry.tmActionTime);

    public void ClearLog()
    {
        m_LogPage.End();
        foreach (var log in m_Logs.Values)
            log.Clear();
    }

    private static LogSelectType? DayOf(SSafeBoxLog entry) =>
        (
            SystemTime.Instance.GetSystemDateTime.Date
            - SystemTime.Instance.GetDateTimeByTotalSec((long)entry.tmActionTime).Date
        ).Days switch
        {
            0 => ToDay,
            1 => LastDay,
            2 => YesterDay,
            _ => null,
        };

    private void OnLoadLog()
    {
        m_BeginLogID = (uint)m_Logs[m_LoadType].Count;
        m_LogPage.Begin(RunningClient.Current.Stage.World, static () =>
            News.Instance.Tell(new TamselActed(ESafeBoxActionType.GetLog))
        );
        Send(
            CMD_CL_LoadSafeBoxLog,
            new CL_Pkt_LoadSafeBoxLog
            {
                dwUserID = Me.GetUserID(),
                dwOtherUserID = m_LoadType == RecordType.Mine ? Me.GetUserID() : 0,
                dwBeginLogID = m_BeginLogID,
            }
        );
    }

    private void OnHandleLoadLog(LC_Pkt_LoadSafeBoxLog cmd)
    {
        // Ignores a page that isn't expected: after a timeout the same page may be requested again, and then both
        // replies arrive.
        if (
            !IsLoadingLog()
            || cmd.dwBeginLogID != m_BeginLogID
            || cmd.dwOtherUserID != (m_LoadType == RecordType.Mine ? Me.GetUserID() : 0)
        )
            return;
        m_LogPage.End();
        m_Logs[m_LoadType].AddRange(cmd.logs.Take((int)Math.Min(cmd.dwLogNum, PageSize)));
        if (cmd.dwLogNum != PageSize)
        {
            if (m_LoadType == RecordType.Others)
            {
                News.Instance.Tell(new TamselActed(ESafeBoxActionType.GetLog));
                return;
            }
            m_LoadType = RecordType.Others;
        }
        OnLoadLog();
    }
}
