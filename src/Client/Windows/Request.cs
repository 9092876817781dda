using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// A request to the hall that may never be answered:
/// <code>
/// private readonly Request m_Spin = new();
/// m_Spin.Begin(m_BaseWndObject!, () => m_State = State.WaitStart); // the request was sent; the action runs if no
/// reply arrives in time m_Spin.End(); // the reply has arrived
/// </code>
/// After a lost connection, the hall may repeat its last reply. A request that is still unanswered then never reached
/// it, and can be sent again.
/// Such a request doesn't time out while the connection is lost:
/// <code>
/// m_Spin.Begin(m_BaseWndObject!, ask, late);
/// Hear&lt;LinkBack&gt;(_ => m_Spin.Repeat());
/// </code>
/// </summary>
public sealed class Request : IOwner
{
    /// <summary>Seconds to wait for a reply by default.</summary>
    public const float Patience = 15;

    /// <summary>
    /// Seconds to wait if the hall may refuse without a reply, or if other things have to wait for this one.
    /// </summary>
    public const float ShortPatience = 4;

    private Routine? m_Limit;
    private Action? m_Resend;

    /// <summary>True while the request waits for its reply.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>
    /// A listener that is only interested in the reply can name the request as its owner; it then ends with the
    /// request.
    /// </summary>
    bool IOwner.Gone => !IsOpen;

    /// <summary>
    /// Ends the previous request and waits for a new reply. Calls <paramref name="late"/> if none arrives within
    /// <paramref name="patience"/> seconds.
    /// </summary>
    public void Begin(IOwner owner, Action late, float patience = Patience)
    {
        End();
        IsOpen = true;
        m_Resend = null;
        m_Limit = RunningClient.Current.Stage.Schedule.Run(owner, GiveUp(late, patience));
    }

    /// <param name="ask">Sends the request: now, and again on each <see cref="Repeat"/>.</param>
    public void Begin(IOwner owner, Action ask, Action late)
    {
        ask();
        Begin(owner, late);
        m_Resend = () => Begin(owner, ask, late);
    }

    /// <summary>Sends the request again if it is still unanswered and hasn't timed out.</summary>
    public void Repeat()
    {
        if (IsOpen)
            m_Resend?.Invoke();
    }

    public void End()
    {
        IsOpen = false;
        m_Limit?.Stop();
    }

    private IEnumerable<Wait> GiveUp(Action late, float patience)
    {
        yield return Wait.Seconds(patience);
        while (m_Resend is not null && NetServices.Instance.IsReturning)
        {
            // The reply can only arrive once the connection is restored, so the time starts again then.
            yield return Wait.Until(static () => !NetServices.Instance.IsReturning);
            yield return Wait.Seconds(patience);
        }
        IsOpen = false;
        late();
    }
}
