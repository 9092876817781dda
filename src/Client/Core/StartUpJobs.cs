using Dorvane.Client.App;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Core;

/// <summary>The jobs that the start-up has begun and those that have ended, and whether all went well.</summary>
public sealed class StartUpJobs : Singleton<StartUpJobs>
{
    private IOwner m_Owner = new Lifetime();

    public int Started { get; set; }

    public int Ended { get; set; }

    public bool IsSound { get; set; } = true;

    /// <summary>A new start: its jobs end with the owner.</summary>
    public void Reset(IOwner owner) => (m_Owner, Started, Ended, IsSound) = (owner, 0, 0, true);

    /// <summary>Runs a job beside the others. An exception in it is logged and fails the start.</summary>
    public void Run(string name, IEnumerable<Wait> steps)
    {
        InitLogic.StartInit();
        RunningClient.Current.Stage.Schedule.Run(m_Owner, Watched(name, steps));
    }

    private static IEnumerable<Wait> Watched(string name, IEnumerable<Wait> steps)
    {
        using var job = steps.GetEnumerator();
        try
        {
            while (GoesOn(name, job))
                yield return job.Current;
        }
        finally
        {
            InitLogic.EndInit();
        }
    }

    private static bool GoesOn(string name, IEnumerator<Wait> job)
    {
        try
        {
            return job.MoveNext();
        }
        catch (Exception fault)
        {
            InitLogic.SetInitFailed();
            LogMgr.Log($"{name} load failed. {fault.Message}");
            return false;
        }
    }
}
