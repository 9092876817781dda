namespace Dorvane.Client.LogOn;

/// <summary>
/// The waiting time between two codes that are sent by text message. It goes on when the player closes the window, and
/// ends when he logs off, so that the next player neither has to wait nor sees the phone number.
/// </summary>
public sealed class CodeWait : Singleton<CodeWait>
{
    private const float SecondsBetweenCodes = 100;

    private readonly TimeProvider m_Clock = RunningClient.Current.Host.Clock;
    private long? m_StartedAt;

    public CodeWait() => LogicManager.Instance.LoggedOff += _ => Stop();

    /// <summary>The phone number that the last code was sent to.</summary>
    public string Phone { get; private set; } = "";

    /// <summary>
    /// The account whose password the player wants to replace with the code; empty if he requested the code for
    /// something else.
    /// </summary>
    public (string Name, uint UserID) Account { get; private set; } = ("", 0);

    /// <summary>Seconds until the player can request another code; 0 if he can do so now.</summary>
    public float Left
    {
        get
        {
            if (m_StartedAt is not { } startedAt)
                return 0;
            var passedSeconds = (float)m_Clock.GetElapsedTime(startedAt).TotalSeconds;
            return Math.Max(0, SecondsBetweenCodes - passedSeconds);
        }
    }

    public void Start(string phone, (string Name, uint UserID)? account = null)
    {
        m_StartedAt = m_Clock.GetTimestamp();
        Phone = phone;
        Account = account ?? ("", 0);
    }

    public void Stop() => m_StartedAt = null;
}
