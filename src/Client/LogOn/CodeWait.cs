using Dorvane.Client.Player;

namespace Dorvane.Client.LogOn;

/// <summary>A code has been asked for by text message. The next one takes a while, whatever the player opens and closes meanwhile.</summary>
public sealed class CodeWait : Singleton<CodeWait>
{
    private const float BetweenCodes = 100;

    private readonly TimeProvider m_Clock = RunningClient.Current.Host.Clock;
    private long? m_Since;

    /// <summary>Who asked; 0 before the log-on. The next player at this machine neither waits nor learns the number.</summary>
    private uint m_Asker;

    /// <summary>Where the code goes.</summary>
    public string Phone { get; private set; } = "";

    /// <summary>Whose password is to be replaced.</summary>
    public (string Name, uint UserID) Account { get; private set; } = ("", 0);

    /// <summary>Seconds; 0 when the next may be asked for.</summary>
    public float Left => m_Since is { } since && m_Asker == Player ? Math.Max(0, BetweenCodes - (float)m_Clock.GetElapsedTime(since).TotalSeconds) : 0;

    private static uint Player => PlayerRole.Instance.RoleMe.GetUserID();

    public void Start(string phone, (string Name, uint UserID)? account = null) =>
        (m_Since, m_Asker, Phone, Account) = (m_Clock.GetTimestamp(), Player, phone, account ?? ("", 0));

    public void Stop() => m_Since = null;
}
