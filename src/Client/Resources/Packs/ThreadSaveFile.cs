using System.Collections.Concurrent;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Resources.Packs;

/// <summary>Checks, unpacks and saves packs in the background, until it is disposed of and all it was given is done.</summary>
public sealed class ThreadSaveFile : IDisposable
{
    /// <summary>One alone falls behind a fast line.</summary>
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

    /// <summary>A pack could not be saved.</summary>
    public bool IsFailed => m_IsFailed;

    /// <summary>Takes the files that are whole by now.</summary>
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
            if (!ResPackFile.SaveRes(file))
            {
                LogMgr.Log("资源保存失败:" + file.Drd.ResType);
                m_IsFailed = true;
                return;
            }
            Interlocked.Increment(ref m_SaveCount);
        }
    }
}
