using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A list that the server sends in pages on request, and updates entry by entry after that.</summary>
/// <param name="keyOf">Returns the ID of an entry.</param>
/// <param name="ask">Requests the list from the server.</param>
public sealed class ServerList<TKey, T>(Func<T, TKey> keyOf, Action ask)
    where TKey : notnull
{
    private readonly ServerData m_Request = new(ask);
    private readonly OrderedDictionary<TKey, T> m_Entries = [];

    /// <summary>The entries that have arrived so far, in the server's order.</summary>
    public IReadOnlyDictionary<TKey, T> Entries => m_Entries;

    /// <summary>Returns the entries. Null until all of them have arrived; the first call asks for them.</summary>
    public IReadOnlyDictionary<TKey, T>? Get()
    {
        // Drops entries that came before the first request: the answer to it contains them, too.
        if (m_Request.IsUnknown)
            m_Entries.Clear();
        return m_Request.Get() ? m_Entries : null;
    }

    /// <summary>
    /// Adds the entries of a page; the first page clears the list before. Returns true for the last page.
    /// </summary>
    /// <param name="states">MsgBegin for the first page, MsgEnd for the last, or both.</param>
    /// <param name="page">The page's entries; null if there are none. Their number may differ from the count that the
    /// server sends.</param>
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

    /// <summary>Adds an entry, unless the list already has one with its ID.</summary>
    public void Add(T entry) => m_Entries.TryAdd(keyOf(entry), entry);

    public bool Remove(TKey key) => m_Entries.Remove(key);

    public void Clear()
    {
        m_Request.Clear();
        m_Entries.Clear();
    }
}
