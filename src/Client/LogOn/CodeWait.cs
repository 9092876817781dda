namespace Dorvane.Client.LogOn;

/// <summary>
/// A code has been asked for by text message. The next one takes a while, whatever the player opens and closes meanwhile. Whoever comes after him neither waits
/// nor learns his number.
/// </summary>
public sealed class CodeWait : Singleton<CodeWait>
{
    private const float BetweenCodes = 100;

    private readonly TimeProvider m_Clock = RunningClient.Current.Host.Clock;
    private long? m_Since;

    public CodeWait() => LogicManager.Instance.LoggedOff += _ => Stop();

    /// <summary>Where the code goes.</summary>
    public string Phone { get; private set; } = "";

    /// <summary>Whose password is to be replaced.</summary>
    public (string Name, uint UserID) Account { get; private set; } = ("", 0);

    /// <summary>Seconds; 0 when the next may be asked for.</summary>
    public float Left => m_Since is { } since ? Math.Max(0, BetweenCodes - (float)m_Clock.GetElapsedTime(since).TotalSeconds) : 0;

    public void Start(string phone, (string Name, uint UserID)? account = null) =>
        (m_Since, Phone, Account) = (m_Clock.GetTimestamp(), phone, account ?? ("", 0));

    public void Stop() => m_Since = null;
}
