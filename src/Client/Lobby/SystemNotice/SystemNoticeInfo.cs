using System.Runtime.InteropServices;
using Dorvane.Client.Config;

namespace Dorvane.Client.Lobby.SystemNotice;

/// <summary>
/// The web site's notice for players who start the game. Each version of the client shows it only a few times. A file
/// counts how often: it contains the number of entries, then a version and a count for each.
/// </summary>
public sealed class SystemNoticeInfo
{
    private const string FileName = "SystemNotice.dat";

    /// <summary>An entry of the file consists of a version and a count.</summary>
    private const int NumbersInEntry = 2;

    /// <summary>
    /// The file's entries for this version: none before the first showing, then one. A damaged file may have several.
    /// </summary>
    private List<CLientRepeatTime> m_HaveClientReapetTime = [];

    public bool IsServerShow { get; private set; }

    /// <summary>How often each version of the client may show the notice.</summary>
    public int repeat { get; private set; }

    public string msg { get; private set; } = "";

    public DateTime StartTime { get; private set; }

    public DateTime EndTime { get; private set; }

    /// <summary>How often this version had shown the notice when the lobby opened.</summary>
    public uint ClientRepeatTime { get; private set; }

    private static uint Version => ServerSetting.Instance.AppVersion;

    /// <summary>
    /// Reads the notice from the web site's answer. Without a readable start and end time it is never shown.
    /// </summary>
    public void Read(WebAnswer answer)
    {
        StartTime = answer["StartTime"].To(DateTime.MaxValue);
        EndTime = answer["EndTime"].To(DateTime.MinValue);
        msg = answer["Msg"].Text;
        repeat = answer["Repeat"].To(0);
        IsServerShow = answer["IsShow"].Text == "1";
    }

    /// <summary>
    /// Whether the notice is due. Uses the device's clock, because the notice is about events outside the game.
    /// </summary>
    public bool IsNeedShow()
    {
        var now = RunningClient.Current.Host.Clock.GetLocalNow().DateTime;
        var isCurrent = StartTime < now && now < EndTime;
        var mayBeRepeated = ClientRepeatTime < repeat;
        return IsServerShow && isCurrent && mayBeRepeated;
    }

    /// <summary>Reads how often this version has shown the notice. The counts of other versions are dropped.</summary>
    public void ReadFromLocal()
    {
        var file = RuntimeInfo.Instance.GetLocalFile(FileName) ?? [];
        var numbers = MemoryMarshal.Cast<byte, uint>(file);
        ClientRepeatTime = 0;
        m_HaveClientReapetTime = [];
        if (numbers.Length == 0)
            return;
        // The first number says how many entries follow, but the file may be shorter.
        var statedEntries = numbers[0];
        var completeEntries = (numbers.Length - 1) / NumbersInEntry;
        var entries = Math.Min(statedEntries, completeEntries);
        for (var entry = 0; entry < entries; entry++)
        {
            var start = 1 + entry * NumbersInEntry;
            var version = numbers[start];
            if (version != Version)
                continue;
            ClientRepeatTime = numbers[start + 1];
            m_HaveClientReapetTime.Add(new(Version, ClientRepeatTime));
        }
    }

    /// <summary>
    /// Counts one more showing by this version, and writes the file. The list only has entries of this version.
    /// </summary>
    public void SaveToLocal()
    {
        if (m_HaveClientReapetTime.Count == 0)
            m_HaveClientReapetTime.Add(new(Version, 0));
        List<uint> numbers = [(uint)m_HaveClientReapetTime.Count];
        for (var i = 0; i < m_HaveClientReapetTime.Count; i++)
        {
            var (version, oldCount) = m_HaveClientReapetTime[i];
            var count = oldCount + 1;
            m_HaveClientReapetTime[i] = new(version, count);
            numbers.Add(version);
            numbers.Add(count);
        }
        var bytes = MemoryMarshal.AsBytes<uint>(numbers.ToArray());
        RuntimeInfo.Instance.SaveLocalFile(FileName, bytes.ToArray());
    }
}
