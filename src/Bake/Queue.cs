namespace Dorvane.Bake;

/// <summary>
/// Runs jobs in parallel, the largest first, but only as many large ones at a time as the memory limit allows.
/// </summary>
public sealed class Queue(IEnumerable<Job> jobs, int megabytes)
{
    private readonly List<Job> m_Waiting = [.. jobs.OrderByDescending(job => job.Megabytes)];
    private int m_Used;

    /// <summary>Runs all jobs, on all processors, and waits for them.</summary>
    public void Run(Action<Job> run)
    {
        Parallel.For(0, m_Waiting.Count, _ => RunNext());

        void RunNext()
        {
            var job = Take();
            try
            {
                run(job);
            }
            finally
            {
                Return(job);
            }
        }
    }

    private Job Take()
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
            m_Used += job.Megabytes;
            return job;
        }
    }

    private void Return(Job job)
    {
        lock (m_Waiting)
        {
            m_Used -= job.Megabytes;
            Monitor.PulseAll(m_Waiting);
        }
    }

    // A job that is larger than the whole limit runs when no other job uses memory.
    private bool Fits(Job job) => m_Used == 0 || m_Used + job.Megabytes <= megabytes;
}
