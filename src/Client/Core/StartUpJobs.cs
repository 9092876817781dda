using Dorvane.Engine.Scene;

namespace Dorvane.Client.Core;

/// <summary>
/// Counts the jobs that have begun and ended while the program starts, and remembers whether all of them succeeded.
/// </summary>
public sealed class StartUpJobs : Singleton<StartUpJobs>
{
    private IOwner m_Owner = new Lifetime();

    public int Started { get; private set; }

    public int Ended { get; private set; }

    public bool IsSound { get; private set; } = true;

    /// <summary>Resets everything for a new start, whose jobs are stopped when <paramref name="owner"/> ends.</summary>
    public void Reset(IOwner owner)
    {
        m_Owner = owner;
        Started = 0;
        Ended = 0;
        IsSound = true;
    }

    /// <summary>
    /// Counts a job that may still run while other managers start. Each job must call <see cref="EndInit"/> exactly
    /// once, even if it fails.
    /// </summary>
    public void StartInit() => Started++;

    public void EndInit() => Ended++;

    /// <summary>Marks the whole start as failed, whatever happens in later jobs.</summary>
    public void SetInitFailed() => IsSound = false;

    /// <summary>
    /// Runs a job alongside the others. If it throws an exception, that is logged and the start has failed.
    /// </summary>
    public void Run(string name, IEnumerable<Wait> steps)
    {
        StartInit();
        RunningClient.Current.Stage.Schedule.Run(m_Owner, Watched(name, steps));
    }

    private IEnumerable<Wait> Watched(string name, IEnumerable<Wait> steps)
    {
        using var job = steps.GetEnumerator();
        try
        {
            while (GoesOn(name, job))
                yield return job.Current;
        }
        finally
        {
            EndInit();
        }
    }

    private bool GoesOn(string name, IEnumerator<Wait> job)
    {
        try
        {
            return job.MoveNext();
        }
        catch (Exception fault)
        {
            SetInitFailed();
            LogMgr.Log($"{name} load failed. {fault.Message}");
            return false;
        }
    }
}
