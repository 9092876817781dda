using System.Text;

namespace Dorvane.Client.Net.Download;

/// <summary>One request. Whoever asked looks at it now and then, while the download thread writes it.</summary>
public sealed class DownloadData(DownloadType type, MultiFileDownData files, object? obj)
{
    private const uint NoQueue = uint.MaxValue;

    private volatile DownloadState m_State;
    private volatile bool m_IsCancelled;
    private volatile uint m_Queue = NoQueue;
    private volatile uint m_DownloadBytes;
    private volatile byte[]? m_Bytes;

    public DownloadType Type { get; } = type;

    /// <summary>What the caller gave along.</summary>
    public object? Data { get; } = obj;

    public MultiFileDownData Files { get; } = files;

    public DownloadState DownState
    {
        get => m_State;
        internal set => m_State = value;
    }

    /// <summary>The place in the server's waiting queue.</summary>
    public uint Queue
    {
        get => m_Queue;
        internal set => m_Queue = value;
    }

    public bool IsQueue => m_Queue != NoQueue;

    /// <summary>Bytes received so far, of all files together.</summary>
    public uint DownloadBytes
    {
        get => m_DownloadBytes;
        internal set => m_DownloadBytes = value;
    }

    /// <summary>The file, where one was asked for.</summary>
    public byte[]? Bytes
    {
        get => m_Bytes;
        internal set => m_Bytes = value;
    }

    public string Text => Encoding.UTF8.GetString(Bytes ?? []).TrimStart('\uFEFF');

    public bool IsCompletion => m_State != DownloadState.DS_DOWNLOADING;

    public bool IsOK => m_State == DownloadState.DS_DOWNLOADED_OK;

    public bool HasError => m_State == DownloadState.DS_DOWNLOADED_ERROR;

    internal bool IsCancelled => m_IsCancelled;

    /// <summary>Nobody wants it any more: it ends as failed, and the next one has its turn.</summary>
    public void Cancel() => m_IsCancelled = true;

    internal void LeaveQueue() => m_Queue = NoQueue;
}
