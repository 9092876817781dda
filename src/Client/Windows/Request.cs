using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// A question to the hall whose answer may never come:
/// <code>
/// private readonly Request m_Spin = new();
/// m_Spin.Begin(m_BaseWndObject!, () => m_State = State.WaitStart);   // the question has gone out: this happens if nobody answers
/// m_Spin.End();                                                      // the answer is here
/// </code>
/// Where the hall repeats its last answer after a lost link, the question can be repeated, too, and nobody gives up while the link is down:
/// <code>
/// m_Spin.Begin(m_BaseWndObject!, ask, late);
/// Hear&lt;LinkBack&gt;(_ => m_Spin.Repeat());
/// </code>
/// </summary>
public sealed class Request : IOwner
{
    /// <summary>Seconds after which no answer is expected any more.</summary>
    public const float Patience = 15;

    /// <summary>The same where the hall may say nothing instead of no, or where other things wait behind the answer.</summary>
    public const float ShortPatience = 4;

    private Routine? m_Limit;
    private Action? m_Again;

    /// <summary>Still waits.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whoever listens for the answer alone belongs to the question.</summary>
    bool IOwner.Gone => !IsOpen;

    /// <summary>A new question takes the place of the one before.</summary>
    public void Begin(IOwner owner, Action late, float patience = Patience)
    {
        End();
        (IsOpen, m_Again) = (true, null);
        m_Limit = RunningClient.Current.Stage.Schedule.Run(owner, GiveUp(late, patience));
    }

    /// <param name="ask">Sends the question, now and each time that it is to be repeated.</param>
    public void Begin(IOwner owner, Action ask, Action late)
    {
        ask();
        Begin(owner, late);
        m_Again = () => Begin(owner, ask, late);
    }

    /// <summary>Nothing happens where the answer is here, or nobody waits for it any more.</summary>
    public void Repeat()
    {
        if (IsOpen)
            m_Again?.Invoke();
    }

    public void End()
    {
        IsOpen = false;
        m_Limit?.Stop();
    }

    private IEnumerable<Wait> GiveUp(Action late, float patience)
    {
        yield return Wait.Seconds(patience);
        while (m_Again is not null && NetServices.Instance.IsReturning)
        {
            // The answer is on its way only when the link is back.
            yield return Wait.Until(static () => !NetServices.Instance.IsReturning);
            yield return Wait.Seconds(patience);
        }
        IsOpen = false;
        late();
    }
}
