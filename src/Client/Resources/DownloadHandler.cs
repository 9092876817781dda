using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Resources;

/// <summary>Hands finished files, other than versions and packs, to whoever reads their kind.</summary>
public sealed class DownloadHandler : Singleton<DownloadHandler>
{
    private readonly Dictionary<DownloadType, Action<byte[]?, object?>> m_Readers = [];

    /// <summary>The reader gets the file, or null when it could not be had, and what the request gave along.</summary>
    public void On(DownloadType type, Action<byte[]?, object?> reader) => m_Readers[type] = reader;

    public void Handle(DownloadData download)
    {
        if (m_Readers.TryGetValue(download.Type, out var reader))
            reader(download.IsOK ? download.Bytes : null, download.Data);
    }
}
