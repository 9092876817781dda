namespace Dorvane.Client.Player;

/// <summary>Something that the server sends when it is asked for. Windows may look for it in every frame: one request is under way at a time.</summary>
public sealed class ServerData(Action ask)
{
    /// <summary>Milliseconds after which no answer is expected any more.</summary>
    private const long Patience = 5_000;

    private long? m_Asked;

    public bool IsLoaded { get; private set; }

    /// <summary>Nobody has looked for it yet.</summary>
    public bool IsUnknown => !IsLoaded && m_Asked is null;

    private static long Now => GlobalTimer.Instance.Ticks;

    /// <summary>Whether all of it is here; else it is asked for.</summary>
    public bool Get()
    {
        if (!IsLoaded && (m_Asked is not { } asked || Now - asked >= Patience))
        {
            m_Asked = Now;
            ask();
        }
        return IsLoaded;
    }

    /// <summary>A part of the answer has come, so the rest will.</summary>
    public void GoOn() => m_Asked = m_Asked is null ? null : Now;

    public void Complete() => IsLoaded = true;

    public void Clear() => (IsLoaded, m_Asked) = (false, null);
}
