using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Player;

/// <summary>
/// The day's rankings of a game, which the servers publish as a file: lists by type, with a row for each player.
/// <code>
/// public DailyRanks&lt;GemRank&gt; Ranks { get; } = new("RankQuib", "QuibRanks/QuibRank/Rank", GemRank.Read);
/// // in the window:
/// Ranks.Follow(m_BaseWndObject!, () => m_Rows.Fill(Ranks[0], ShowRow));
/// </code>
/// The old rows stay until a newer file has been read completely. If a file has two lists of the same type, the second
/// one counts.
/// </summary>
/// <param name="name">Start of the file's name. The date follows it.</param>
/// <param name="elementNames">Names of the root element, the list elements and the row elements, separated by slashes.
/// Other elements are skipped.</param>
/// <param name="readRow">Creates a row from its element.</param>
/// <param name="readList">Reads other values of a list, such as its prize.</param>
/// <param name="joins">Combines lists of the same type instead of using the last one.</param>
public class DailyRanks<T>(
    string name,
    string elementNames,
    Func<XElement, T> readRow,
    Action<XElement>? readList = null,
    bool joins = false
)
{
    private Dictionary<byte, List<T>> m_Lists = [];

    /// <summary>When a file was last requested, in seconds of the servers' time; null after a clear.</summary>
    private uint? m_RequestedAt;

    /// <summary>Counts the changes of the lists and the failed downloads.</summary>
    private int m_Version;

    private static uint Interval => FishConfig.Instance.m_FishUpdate.ClientRankUpdateIntervalMin;

    /// <summary>
    /// Whether a file is being downloaded. After a failure, the next attempt follows only after the update interval.
    /// </summary>
    public bool IsComing { get; private set; }

    /// <summary>The rows of a list, in the file's order. Empty if there is no such list, or no file yet.</summary>
    public IReadOnlyList<T> this[byte type] => m_Lists.GetValueOrDefault(type) ?? [];

    /// <summary>
    /// Returns the text to show in place of an empty list: that it is still loading, or that it has no rows.
    /// </summary>
    /// <param name="none">Key of the text for a list without rows.</param>
    public string WhyNone(string none) => StringTable.Instance.GetString(IsComing ? "Waiting" : none);

    /// <summary>
    /// Calls <paramref name="show"/> now, after each download (even a failed one) and when the lists have been cleared,
    /// until the owner is gone. Also requests a new file when the update interval is over.
    /// </summary>
    public void Follow(IOwner owner, Action show) => RunningClient.Current.Stage.Schedule.Run(owner, ShowChanges(show));

    /// <summary>
    /// Requests the day's file. Returns false if it was already requested within the update interval, or is still being
    /// downloaded.
    /// </summary>
    public bool Load()
    {
        var now = SystemTime.Instance.GetSystemTimeTotalSecond();
        var isRecent = m_RequestedAt is { } requestedAt && unchecked(now - requestedAt) < Interval;
        if (isRecent)
            return false;
        return Fetch(GameDay.Now);
    }

    /// <summary>Requests the file of a new day at once, without waiting for the update interval.</summary>
    public void Renew(GameDay day) => Fetch(day);

    /// <summary>Forgets all lists, since another player or another day may follow.</summary>
    public void Clear()
    {
        m_Lists = [];
        m_RequestedAt = null;
        m_Version++;
    }

    private bool Fetch(GameDay day)
    {
        m_RequestedAt = SystemTime.Instance.GetSystemTimeTotalSecond();
        IsComing = true;
        var date = day.Date;
        var file = string.Create(CultureInfo.InvariantCulture, $"{name}_{date.Year}_{date.Month}_{date.Day}.xml");
        return PublishedLists.Instance.Fetch(file, Take);
    }

    /// <summary>Reads the downloaded lists.</summary>
    /// <param name="file">The file's root element; null if the download has failed.</param>
    private void Take(XElement? file)
    {
        IsComing = false;
        m_Version++;
        if (elementNames.Split('/') is not [var rootName, var listName, var rowName])
            return;
        if (file?.Name.LocalName != rootName)
            return;
        try
        {
            var lists = new Dictionary<byte, List<T>>();
            foreach (var list in file.Elements(listName))
            {
                // The type is optional, since a game with only one list needs none.
                var type = list.U8("TypeID", 0);

                // A second list of the same type replaces the first one, or is added to it if joins is set.
                var isFirst = !lists.ContainsKey(type);
                if (isFirst || !joins)
                    lists[type] = [];
                var rows = list.Elements(rowName).Select(readRow);
                lists[type].AddRange(rows);
                readList?.Invoke(list);
            }
            m_Lists = lists;
        }
        catch (ConfigFault fault)
        {
            LogMgr.Log($"{name}: {fault.Message}");
        }
    }

    private IEnumerable<Wait> ShowChanges(Action show)
    {
        // Differs from the current version, so that the lists are shown at once.
        var shownVersion = m_Version - 1;
        while (true)
        {
            Load();
            if (shownVersion != m_Version)
            {
                shownVersion = m_Version;
                show();
            }
            yield return Wait.EndOfFrame;
        }
    }
}
