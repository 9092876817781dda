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

    /// <summary>
    /// How the hall names the log that is being loaded: the player's ID for his own actions, 0 for those of others.
    /// </summary>
    private uint LoadedLogID => m_LoadType == RecordType.Mine ? Me.GetUserID() : 0;

    public bool IsLoadingLog() => m_LogPage.IsOpen;

    /// <summary>Loads the new entries of both logs. Does nothing while they are being loaded.</summary>
    public void GetAllLog()
    {
        if (IsLoadingLog())
            return;
        m_LoadType = RecordType.Mine;
        RequestLogPage();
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

    private static LogSelectType? DayOf(SSafeBoxLog entry)
    {
        var today = SystemTime.Instance.GetSystemDateTime.Date;
        var day = SystemTime.Instance.GetDateTimeByTotalSec((long)entry.tmActionTime).Date;
        return (today - day).Days switch
        {
            0 => ToDay,
            1 => LastDay,
            2 => YesterDay,
            _ => null,
        };
    }

    /// <summary>Requests the next page of the log that is being loaded.</summary>
    private void RequestLogPage()
    {
        m_BeginLogID = (uint)m_Logs[m_LoadType].Count;
        m_LogPage.Begin(RunningClient.Current.Stage.World, TellLoadingEnded);
        var page = new CL_Pkt_LoadSafeBoxLog
        {
            dwUserID = Me.GetUserID(),
            dwOtherUserID = LoadedLogID,
            dwBeginLogID = m_BeginLogID,
        };
        Send(CMD_CL_LoadSafeBoxLog, page);
    }

    /// <summary>Announces that loading has ended: both logs are complete, or the hall hasn't answered.</summary>
    private static void TellLoadingEnded() => News.Instance.Tell(new TamselActed(ESafeBoxActionType.GetLog));

    /// <summary>Adds a page to its log and requests the next page, until both logs are complete.</summary>
    private void OnHandleLoadLog(LC_Pkt_LoadSafeBoxLog cmd)
    {
        // Ignores a page that isn't expected: after a timeout the same page may be requested again, and then both
        // replies arrive.
        if (!IsLoadingLog() || cmd.dwBeginLogID != m_BeginLogID || cmd.dwOtherUserID != LoadedLogID)
            return;
        m_LogPage.End();
        var count = (int)Math.Min(cmd.dwLogNum, PageSize);
        m_Logs[m_LoadType].AddRange(cmd.logs.Take(count));

        // Only a full page can be followed by another one.
        var isComplete = cmd.dwLogNum != PageSize;
        if (isComplete && m_LoadType == RecordType.Others)
        {
            TellLoadingEnded();
            return;
        }
        // The log of the player's own actions is followed by that of other players' actions.
        if (isComplete)
            m_LoadType = RecordType.Others;
        RequestLogPage();
    }
}
