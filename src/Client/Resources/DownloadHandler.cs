using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Resources;

/// <summary>
/// Passes finished downloads to the handler of their type. Version files and resource packs have none: their callers
/// check the download themselves.
/// </summary>
public sealed class DownloadHandler : Singleton<DownloadHandler>
{
    private readonly Dictionary<DownloadType, Action<byte[]?, object?>> m_Readers = [];

    /// <summary>
    /// Sets the handler for a type of download. It receives the file, or null if the download failed, and the object
    /// that was passed with the request.
    /// </summary>
    public void On(DownloadType type, Action<byte[]?, object?> reader) => m_Readers[type] = reader;

    public void Handle(DownloadData download)
    {
        if (m_Readers.TryGetValue(download.Type, out var reader))
            reader(download.IsOK ? download.Bytes : null, download.Data);
    }
}
