using System.Buffers.Binary;
using System.Text;

namespace Dorvane.Client.Net;

/// <summary>
/// Sends error reports to the developers: each on a short connection of its own, at most two a second. Reports wait
/// until the server's address is known.
/// </summary>
public sealed class ReportException : Singleton<ReportException>, IDisposable
{
    private const uint MAGIC_NUMBER = 0xFEDCABCD;
    private const int HeadSize = 6;

    private static readonly TimeSpan m_Pause = TimeSpan.FromMilliseconds(500);

    private readonly SafeList<string> m_ErrList = new();
    private readonly Lock m_Adding = new();
    private readonly ManualResetEventSlim m_Ended = new();
    private string m_LastErr = "";
    private string m_ErrPrefix = "";
    private Thread? m_Sender;

    /// <summary>Address of the server that receives the reports; empty if there is none.</summary>
    public string ReporterIP { get; set; } = "";

    public ushort ReporterPort { get; set; }

    /// <summary>Number of errors since the start. The same text several times in a row counts once.</summary>
    public int Count { get; private set; }

    /// <summary>
    /// Starts the sending thread. This runs again each time the client returns to the update state: the thread then
    /// goes on, and only the prefix of the reports is renewed, since it contains the version.
    /// </summary>
    public void GlobalInit()
    {
        var program = RuntimeInfo.Instance;
        m_ErrPrefix =
            $"<Plateform:{program.GetPlatformString()}, Package:{program.PackageName}, Verseion:{Utility.VerToDotStr(program.AppVersion)}>";
        if (m_Sender is not null)
            return;
        m_Sender = new(Send) { Name = "reports", IsBackground = true };
        m_Sender.Start();
    }

    /// <summary>
    /// Logs an error and queues a report of it. May be called on any thread. The same text several times in a row is
    /// reported once.
    /// </summary>
    public void AddException(string str)
    {
        lock (m_Adding)
        {
            if (str == m_LastErr)
                return;
            m_LastErr = str;
            Count++;
            m_ErrList.AddItem(m_ErrPrefix + str);
        }
        LogMgr.LogFault(str);
    }

    public void Dispose() => m_Ended.Set();

    /// <summary>
    /// The bytes of a report. Text beyond 65,535 characters is cut off, and characters outside ASCII become "?".
    /// </summary>
    public static byte[] Frame(string text)
    {
        text = text[..Math.Min(text.Length, ushort.MaxValue)];
        var frame = new byte[HeadSize + text.Length];
        BinaryPrimitives.WriteUInt32LittleEndian(frame, MAGIC_NUMBER);
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(4), (ushort)text.Length);
        Encoding.ASCII.GetBytes(text, frame.AsSpan(HeadSize));
        return frame;
    }

    private void Send()
    {
        while (!m_Ended.Wait(m_Pause))
        {
            if (ReporterIP.Length == 0 || !m_ErrList.HasItem)
                continue;
            try
            {
                Send(m_ErrList.GetItem(), ReporterIP, ReporterPort);
            }
            catch (Exception fault)
            {
                // Catches everything: the address comes from a server and may be invalid, and an exception on this
                // thread would end the program.
                LogMgr.Log("A report was lost: " + fault.Message);
            }
        }
    }

    private static void Send(string report, string address, ushort port)
    {
        var link = new TCPClient(null);
        var isSent = false;
        if (link.Connect(address, port, newip: 0, newport: 0, bThread: false))
            isSent = link.Send(Frame(report));
        if (!isSent)
            LogMgr.Log("A report was lost: nobody takes it at " + address);
        link.Disconnect();
    }
}
