using Dorvane.Engine.Scene;

namespace Dorvane.Client.Core;

/// <summary>The jobs that the start-up has begun and those that have ended, and whether all went well.</summary>
public sealed class StartUpJobs : Singleton<StartUpJobs>
{
    private IOwner m_Owner = new Lifetime();

    public int Started { get; private set; }

    public int Ended { get; private set; }

    public bool IsSound { get; private set; } = true;

    /// <summary>A new start: its jobs end with the owner.</summary>
    public void Reset(IOwner owner) => (m_Owner, Started, Ended, IsSound) = (owner, 0, 0, true);

    /// <summary>A job that runs on while other managers start. Each reports its end exactly once, failed or not.</summary>
    public void StartInit() => Started++;

    public void EndInit() => Ended++;

    /// <summary>The start has failed for good: no later success makes up for it.</summary>
    public void SetInitFailed() => IsSound = false;

    /// <summary>Runs a job beside the others. An exception in it is logged and fails the start.</summary>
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
