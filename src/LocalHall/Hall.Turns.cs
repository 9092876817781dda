namespace Dorvane.LocalHall;

/// <summary>The hall's work, one transaction after the other: handlers, steps of the games and timers.</summary>
public sealed partial class Hall
{
    /// <summary>
    /// Runs an action on the hall's thread, as a transaction. Other threads must use this to work with the hall. The
    /// task is cancelled if the hall closes first.
    /// </summary>
    public Task Do(Action wish)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        m_Wishes.Enqueue((wish, done));
        if (m_Closed)
            CancelWaiting();
        return done.Task;
    }

    /// <summary>
    /// Does all work that is due now: actions of other threads, steps of the games, timers and the network.
    /// </summary>
    public void Pass()
    {
        var time = GlobalTimer.Instance.Ticks;
        FulfilWishes(time);
        StepGames(time);
        RunTimers(time);
        m_Doors?.Pass(time);
    }

    /// <summary>Moves the games on to this time, in steps of equal length.</summary>
    private void StepGames(long time)
    {
        // The games begin with the first call. If they are too far behind, they skip a part.
        m_SteppedUntil ??= time;
        m_SteppedUntil = Math.Max(m_SteppedUntil.Value, time - MostLag);
        while (time - m_SteppedUntil >= StepTime)
        {
            m_SteppedUntil += StepTime;
            Try(m_Step);
        }
    }

    private void RunTimers(long time)
    {
        foreach (var timer in m_Timers)
            if (time >= timer.Due)
            {
                timer.Due = time + timer.Interval;
                Try(timer.Act);
            }
    }

    internal void Every(TimeSpan interval, Action act) => m_Timers.Add(new((long)interval.TotalMilliseconds, act));

    /// <summary>Sends a frame when the current transaction has succeeded, and drops it if that fails.</summary>
    internal void Post(Session to, byte[] frame) => m_Letters.Add((to, frame));

    private void Run()
    {
        using var services = new RunningClient(m_Host);
        services.Put(Config);
        BookFile.Thread = Environment.CurrentManagedThreadId;
        while (!m_Closed)
        {
            try
            {
                Pass();
            }
            catch (Exception fault)
            {
                Report(fault);
            }
            m_Doors!.Wait();
        }
    }

    /// <summary>
    /// Runs an action as a transaction. If it throws, the records are restored and nothing that it sent goes out.
    /// </summary>
    private void RunTransaction(Action act)
    {
        try
        {
            act();
            BookFile.Commit();
            foreach (var (to, frame) in m_Letters)
                to.Enqueue(frame);
        }
        catch
        {
            BookFile.Undo();
            throw;
        }
        finally
        {
            m_Letters.Clear();
        }
    }

    /// <summary>
    /// Runs an action as a transaction and logs its exception: one faulty handler must neither end a connection nor
    /// stop the hall.
    /// </summary>
    /// <returns>The exception; null if there was none.</returns>
    private Exception? Try(Action act)
    {
        try
        {
            RunTransaction(act);
            return null;
        }
        catch (Exception fault)
        {
            Report(fault);
            return fault;
        }
    }

    private void Report(Exception fault)
    {
        HasFailed = true;
        Log(fault.ToString());
    }

    /// <summary>Runs the actions of other threads, for <see cref="WishTime"/> at most.</summary>
    /// <param name="start">When this <see cref="Pass"/> began.</param>
    private void FulfilWishes(long start)
    {
        // Only actions that are waiting already: one that is added in the meantime has to wait for the next pass.
        var count = m_Wishes.Count;
        for (var i = 0; i < count; i++)
        {
            if (GlobalTimer.Instance.Ticks - start >= WishTime)
                return;
            if (!m_Wishes.TryDequeue(out var wish))
                return;
            Fulfil(wish.Do, wish.Done);
        }
    }

    private void Fulfil(Action wish, TaskCompletionSource done)
    {
        if (Try(wish) is { } fault)
            done.SetException(fault);
        else
            done.SetResult();
    }

    /// <summary>Cancels all actions that other threads are still waiting for.</summary>
    private void CancelWaiting()
    {
        while (m_Wishes.TryDequeue(out var wish))
            wish.Done.TrySetCanceled();
    }

    private sealed class Timer(long interval, Action act)
    {
        public long Interval => interval;

        public Action Act => act;

        public long Due { get; set; }
    }
}
