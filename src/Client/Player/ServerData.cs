namespace Dorvane.Client.Player;

/// <summary>
/// Requests data from the server and remembers whether it has arrived. Windows may call <see cref="Get"/> in every
/// frame: only one request is sent at a time.
/// </summary>
public sealed class ServerData(Action ask)
{
    /// <summary>Milliseconds without an answer after which the data is requested again.</summary>
    private const long Patience = 5_000;

    /// <summary>When the data was requested, or the last part of it arrived; null if it wasn't requested.</summary>
    private long? m_AskedAt;

    public bool IsLoaded { get; private set; }

    /// <summary>True if the data has been neither loaded nor requested.</summary>
    public bool IsUnknown => !IsLoaded && m_AskedAt is null;

    private static long Now => GlobalTimer.Instance.Ticks;

    /// <summary>
    /// Returns whether all data has arrived. If not, requests it, unless an answer is still expected.
    /// </summary>
    public bool Get()
    {
        var isAnswerExpected = m_AskedAt is { } askedAt && Now - askedAt < Patience;
        if (!IsLoaded && !isAnswerExpected)
        {
            m_AskedAt = Now;
            ask();
        }
        return IsLoaded;
    }

    /// <summary>Notes that a part of the answer has arrived, which restarts the wait for the rest.</summary>
    public void GoOn() => m_AskedAt = m_AskedAt is null ? null : Now;

    public void Complete() => IsLoaded = true;

    public void Clear()
    {
        IsLoaded = false;
        m_AskedAt = null;
    }
}
