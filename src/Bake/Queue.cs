namespace Dorvane.Bake;

/// <summary>
/// Runs jobs in parallel, the largest first, but only as many large ones at a time as the memory limit allows.
/// </summary>
public sealed class Queue(IEnumerable<Job> jobs, int mostMegabytes)
{
    private readonly List<Job> m_Waiting = [.. jobs.OrderByDescending(job => job.Megabytes)];
    private int m_UsedMegabytes;

    /// <summary>Runs all jobs, on all processors, and waits for them.</summary>
    public void Run(Action<Job> run)
    {
        Parallel.For(0, m_Waiting.Count, _ => RunNext());

        void RunNext()
        {
            var job = WaitForNext();
            try
            {
                run(job);
            }
            finally
            {
                FreeMemory(job);
            }
        }
    }

    /// <summary>Takes the largest job that fits into the free memory, and waits until there is one.</summary>
    private Job WaitForNext()
    {
        lock (m_Waiting)
        {
            var next = m_Waiting.FindIndex(Fits);
            while (next < 0)
            {
                Monitor.Wait(m_Waiting);
                next = m_Waiting.FindIndex(Fits);
            }

            var job = m_Waiting[next];
            m_Waiting.RemoveAt(next);
            m_UsedMegabytes += job.Megabytes;
            return job;
        }
    }

    private void FreeMemory(Job job)
    {
        lock (m_Waiting)
        {
            m_UsedMegabytes -= job.Megabytes;
            Monitor.PulseAll(m_Waiting);
        }
    }

    // A job that is larger than the whole limit runs when no other job uses memory.
    private bool Fits(Job job) => m_UsedMegabytes == 0 || m_UsedMegabytes + job.Megabytes <= mostMegabytes;
}
