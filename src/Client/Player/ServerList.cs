using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A list that the server sends page by page when it is asked for, and changes entry by entry after that.</summary>
/// <param name="keyOf">An entry's own id.</param>
public sealed class ServerList<TKey, T>(Func<T, TKey> keyOf, Action ask) where TKey : notnull
{
    private readonly ServerData m_Request = new(ask);
    private readonly OrderedDictionary<TKey, T> m_Entries = [];

    /// <summary>What is here so far, in the server's order.</summary>
    public IReadOnlyDictionary<TKey, T> Entries => m_Entries;

    /// <summary>Null until all of it is here; then it is on its way.</summary>
    public IReadOnlyDictionary<TKey, T>? Get()
    {
        // The answer holds all that has come unasked.
        if (m_Request.IsUnknown)
            m_Entries.Clear();
        return m_Request.Get() ? m_Entries : null;
    }

    /// <summary>Takes a page with the entries that really came, whatever the server says of their number. True with the last one.</summary>
    public bool Take(byte states, T[]? page)
    {
        m_Request.GoOn();
        if ((states & FishDataInfo.MsgBegin) != 0)
            m_Entries.Clear();
        foreach (var entry in page ?? [])
            Add(entry);
        if ((states & FishDataInfo.MsgEnd) == 0)
            return false;
        m_Request.Complete();
        return true;
    }

    /// <summary>One that is there already stays as it is.</summary>
    public void Add(T entry) => m_Entries.TryAdd(keyOf(entry), entry);

    public bool Remove(TKey key) => m_Entries.Remove(key);

    public void Clear()
    {
        m_Request.Clear();
        m_Entries.Clear();
    }
}
