using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// A question to the hall whose answer may never come:
/// <code>
/// private readonly Request m_Spin = new();
/// m_Spin.Begin(m_BaseWndObject!, () => m_State = State.WaitStart);   // the question has gone out: this happens if nobody answers
/// m_Spin.End();                                                      // the answer is here
/// </code>
/// </summary>
public sealed class Request
{
    /// <summary>Seconds after which no answer is expected any more.</summary>
    public const float Patience = 15;

    private Routine? m_Limit;

    /// <summary>Still waits.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>A new question takes the place of the one before.</summary>
    public void Begin(IOwner owner, Action late)
    {
        End();
        IsOpen = true;
        m_Limit = RunningClient.Current.Stage.Schedule.After(Patience, owner, () =>
        {
            IsOpen = false;
            late();
        });
    }

    public void End()
    {
        IsOpen = false;
        m_Limit?.Stop();
    }
}
