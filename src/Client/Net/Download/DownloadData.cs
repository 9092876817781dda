using System.Text;

namespace Dorvane.Client.Net.Download;

/// <summary>One requested download. The download thread updates it, and the caller polls it.</summary>
public sealed class DownloadData(DownloadType type, MultiFileDownData files, object? obj)
{
    private const uint NoQueue = uint.MaxValue;

    private volatile DownloadState m_State;
    private volatile bool m_IsCancelled;
    private volatile uint m_Queue = NoQueue;
    private volatile uint m_DownloadBytes;
    private volatile byte[]? m_Bytes;

    public DownloadType Type { get; } = type;

    /// <summary>Any object that the caller attached to the request.</summary>
    public object? Data { get; } = obj;

    public MultiFileDownData Files { get; } = files;

    public DownloadState DownState
    {
        get => m_State;
        internal set => m_State = value;
    }

    /// <summary>Position in the server's queue. Only valid if <see cref="IsQueue"/> is true.</summary>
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

    /// <summary>Content of the file, if a single file was requested; null until it is complete.</summary>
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

    /// <summary>
    /// Cancels the download, so that the next one can start. It ends as failed, unless it was already complete.
    /// </summary>
    public void Cancel() => m_IsCancelled = true;

    internal void LeaveQueue() => m_Queue = NoQueue;
}
