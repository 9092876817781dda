using System.Diagnostics.CodeAnalysis;

namespace Dorvane.Client.Net.Download;

/// <summary>
/// The files of one download and the servers that have them. While the download is running, another thread (only one)
/// can already take the complete files.
/// </summary>
public sealed class MultiFileDownData(IReadOnlyList<DownResData> files, IReadOnlyList<ServerIPData> servers)
{
    private readonly MultiFileOK?[] m_CompletionList = new MultiFileOK?[files.Count];
    private int m_RecvCount;

    public IReadOnlyList<DownResData> FileList { get; } = files;

    /// <summary>The servers, in random order.</summary>
    public IReadOnlyList<ServerIPData> FTPIPList { get; } = servers;

    /// <summary>Number of complete files.</summary>
    public int RecvCount => Volatile.Read(ref m_RecvCount);

    /// <summary>Number of files that <see cref="TryTake"/> has returned.</summary>
    public int OutsideRecvIndex { get; private set; }

    public bool TryTake([NotNullWhen(true)] out MultiFileOK? file)
    {
        file = null;
        if (OutsideRecvIndex == RecvCount)
            return false;
        // Drops the reference to the file: packs are large, and only the caller needs it from now on.
        file = m_CompletionList[OutsideRecvIndex]!;
        m_CompletionList[OutsideRecvIndex] = null;
        OutsideRecvIndex++;
        return true;
    }

    internal void Add(MultiFileOK file)
    {
        m_CompletionList[m_RecvCount] = file;
        Volatile.Write(ref m_RecvCount, m_RecvCount + 1);
    }
}
