using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Player;

/// <summary>
/// The day's best, which the servers publish as a file: lists by type, with a row for each player.
/// <code>
/// public DailyRanks&lt;GemRank&gt; Ranks { get; } = new("RankQuib", "QuibRanks/QuibRank/Rank", GemRank.Read);
/// // in the window:
/// Ranks.Follow(m_BaseWndObject!, () => m_Rows.Fill(Ranks[0], ShowRow));
/// </code>
/// Until a newer file has been read whole, the rows of the last one stay. Of two lists of a type the second one counts.
/// </summary>
/// <param name="name">The file's, before the day.</param>
/// <param name="path">How the file's root, its lists and their rows are called. All else is skipped.</param>
/// <param name="readRow">From a row's attributes.</param>
/// <param name="readList">What else a list says, such as its prize.</param>
/// <param name="joins">Lists of a type are one, however many parts they come in.</param>
public class DailyRanks<T>(string name, string path, Func<XElement, T> readRow, Action<XElement>? readList = null, bool joins = false)
{
    private Dictionary<byte, List<T>> m_Lists = [];
    private uint? m_Asked;
    private int m_Version;

    private static uint Interval => FishConfig.Instance.m_FishUpdate.ClientRankUpdateIntervalMin;

    /// <summary>A file is on its way. One that failed is only asked for again after a while.</summary>
    public bool IsComing { get; private set; }

    /// <summary>In the file's order. Empty where there is none, or not yet.</summary>
    public IReadOnlyList<T> this[byte type] => m_Lists.GetValueOrDefault(type) ?? [];

    /// <summary>What stands in place of rows that aren't there.</summary>
    /// <param name="none">Which text says so of a list that nobody is on.</param>
    public string WhyNone(string none) => StringTable.Instance.GetString(IsComing ? "Waiting" : none);

    /// <summary>Shows them now and whenever a file has come or failed, and asks for newer ones when it is time, as long as the owner lives.</summary>
    public void Follow(IOwner owner, Action show) => RunningClient.Current.Stage.Schedule.Run(owner, Keep(show));

    /// <summary>Asks for the day's file, unless that was only just done. False then.</summary>
    public bool Load()
    {
        if (m_Asked is { } asked && unchecked(SystemTime.Instance.GetSystemTimeTotalSecond() - asked) < Interval)
            return false;
        return Fetch(GameDay.Now);
    }

    /// <summary>A new day has begun: its file is asked for at once.</summary>
    public void Renew(GameDay day) => Fetch(day);

    /// <summary>Another player may come next, or another day.</summary>
    public void Clear() => (m_Lists, m_Asked, m_Version) = ([], null, m_Version + 1);

    private bool Fetch(GameDay day)
    {
        m_Asked = SystemTime.Instance.GetSystemTimeTotalSecond();
        IsComing = true;
        return PublishedLists.Instance.Fetch(string.Create(CultureInfo.InvariantCulture, $"{name}_{day.Date.Year}_{day.Date.Month}_{day.Date.Day}.xml"), Take);
    }

    private void Take(XElement? file)
    {
        IsComing = false;
        m_Version++;
        if (path.Split('/') is not [var root, var lists, var rows] || file?.Name.LocalName != root)
            return;
        try
        {
            var read = new Dictionary<byte, List<T>>();
            foreach (var list in file.Elements(lists))
            {
                // A game with one list need not number it.
                var type = list.U8("TypeID", 0);
                read[type] = [.. joins && read.TryGetValue(type, out var before) ? before : [], .. list.Elements(rows).Select(readRow)];
                readList?.Invoke(list);
            }
            m_Lists = read;
        }
        catch (ConfigFault fault)
        {
            LogMgr.Log($"{name}: {fault.Message}");
        }
    }

    private IEnumerable<Wait> Keep(Action show)
    {
        for (var shown = m_Version - 1; ;)
        {
            Load();
            if (shown != m_Version)
            {
                shown = m_Version;
                show();
            }
            yield return Wait.EndOfFrame;
        }
    }
}
