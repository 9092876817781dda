using System.Diagnostics.CodeAnalysis;

namespace Dorvane.Client.Net.Download;

/// <summary>The files of one download and the servers that have them. One thread may take each file as soon as it is whole, while others still arrive.</summary>
public sealed class MultiFileDownData(IReadOnlyList<DownResData> files, IReadOnlyList<ServerIPData> servers)
{
    private readonly MultiFileOK?[] m_CompletionList = new MultiFileOK?[files.Count];
    private int m_RecvCount;

    public IReadOnlyList<DownResData> FileList { get; } = files;

    /// <summary>In the order in which they are tried.</summary>
    public IReadOnlyList<ServerIPData> FTPIPList { get; } = servers;

    /// <summary>How many files are whole.</summary>
    public int RecvCount => Volatile.Read(ref m_RecvCount);

    /// <summary>How many of them were taken.</summary>
    public int OutsideRecvIndex { get; private set; }

    public bool TryTake([NotNullWhen(true)] out MultiFileOK? file)
    {
        file = null;
        if (OutsideRecvIndex == RecvCount)
            return false;
        // A pack is large: once taken, it belongs to the taker alone.
        (file, m_CompletionList[OutsideRecvIndex]) = (m_CompletionList[OutsideRecvIndex]!, null);
        OutsideRecvIndex++;
        return true;
    }

    internal void Add(MultiFileOK file)
    {
        m_CompletionList[m_RecvCount] = file;
        Volatile.Write(ref m_RecvCount, m_RecvCount + 1);
    }
}
