using System.Collections.Concurrent;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Resources.Packs;

/// <summary>
/// Checks, unpacks and saves downloaded packs on background threads. After Dispose, these finish the packs that they
/// have already received.
/// </summary>
public sealed class ThreadSaveFile : IDisposable
{
    /// <summary>Number of threads. A single one would be slower than a fast connection.</summary>
    private const int Threads = 2;

    private readonly BlockingCollection<MultiFileOK> m_ThreadList = [];
    private int m_SaveCount;
    private volatile bool m_IsFailed;

    public ThreadSaveFile()
    {
        for (var i = 0; i < Threads; i++)
            new Thread(ThreadSave) { Name = nameof(ThreadSaveFile), IsBackground = true }.Start();
    }

    public int SaveCount => Volatile.Read(ref m_SaveCount);

    /// <summary>Whether a pack could not be saved.</summary>
    public bool IsFailed => m_IsFailed;

    /// <summary>Queues the files of a download that are complete by now.</summary>
    public void SaveDownloadData(MultiFileDownData download)
    {
        while (download.TryTake(out var file))
        {
            LogMgr.Log(file.Drd.ResUrl);
            m_ThreadList.Add(file);
        }
    }

    public void Dispose() => m_ThreadList.CompleteAdding();

    private void ThreadSave()
    {
        foreach (var file in m_ThreadList.GetConsumingEnumerable())
        {
            var isSaved = ResPackFile.SaveRes(file);
            if (!isSaved)
            {
                LogMgr.Log("资源保存失败:" + file.Drd.ResType);
                m_IsFailed = true;
                return;
            }
            Interlocked.Increment(ref m_SaveCount);
        }
    }
}
