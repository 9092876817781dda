using System.Runtime.InteropServices;
using Dorvane.Client.Config;

namespace Dorvane.Client.Lobby.SystemNotice;

/// <summary>
/// What the web site has to say to whoever starts the game. It shows a few times for each version of the client, which a file counts: the number of its
/// entries, then a version and a count each.
/// </summary>
public sealed class SystemNoticeInfo
{
    private const string FileName = "SystemNotice.dat";

    private List<CLientRepeatTime> m_HaveClientReapetTime = [];

    public bool IsServerShow { get; private set; }

    /// <summary>How often it may show.</summary>
    public int repeat { get; private set; }

    public string msg { get; private set; } = "";

    public DateTime StartTime { get; private set; }

    public DateTime EndTime { get; private set; }

    /// <summary>How often it had shown when the lobby opened.</summary>
    public uint ClientRepeatTime { get; private set; }

    private static uint Version => ServerSetting.Instance.AppVersion;

    /// <summary>Without a beginning that can be read there is no notice.</summary>
    public void Read(WebAnswer answer)
    {
        (StartTime, EndTime) = (answer["StartTime"].To(DateTime.MaxValue), answer["EndTime"].To(DateTime.MinValue));
        (msg, repeat, IsServerShow) = (answer["Msg"].Text, answer["Repeat"].To(0), answer["IsShow"].Text == "1");
    }

    /// <summary>By the device's clock: it tells of the world outside the game.</summary>
    public bool IsNeedShow()
    {
        var now = RunningClient.Current.Host.Clock.GetLocalNow().DateTime;
        return IsServerShow && ClientRepeatTime < repeat && StartTime < now && now < EndTime;
    }

    /// <summary>Other versions are forgotten.</summary>
    public void ReadFromLocal()
    {
        var numbers = MemoryMarshal.Cast<byte, uint>(RuntimeInfo.Instance.GetLocalFile(FileName) ?? []);
        (ClientRepeatTime, m_HaveClientReapetTime) = (0, []);
        for (var i = 1; i + 1 < numbers.Length && i / 2 < numbers[0]; i += 2)
            if (numbers[i] == Version)
            {
                ClientRepeatTime = numbers[i + 1];
                m_HaveClientReapetTime.Add(new(Version, ClientRepeatTime));
            }
    }

    /// <summary>One showing more.</summary>
    public void SaveToLocal()
    {
        m_HaveClientReapetTime = m_HaveClientReapetTime.Count == 0 ? [new(Version, 1)] : [.. m_HaveClientReapetTime.Select(static one => one with { RepeatTime = one.RepeatTime + 1 })];
        uint[] numbers = [(uint)m_HaveClientReapetTime.Count, .. m_HaveClientReapetTime.SelectMany(static one => (uint[])[one.version, one.RepeatTime])];
        RuntimeInfo.Instance.SaveLocalFile(FileName, MemoryMarshal.AsBytes(numbers.AsSpan()).ToArray());
    }
}
