using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Something that the server sends when it is asked for, in one piece or in pages. It is asked once.</summary>
public sealed class ServerData(Action ask)
{
    private bool m_IsAsked;

    public bool IsLoaded { get; private set; }

    /// <summary>Whether all of it is here; else it is asked for, if nobody did yet.</summary>
    public bool Get()
    {
        if (!IsLoaded && !m_IsAsked)
        {
            m_IsAsked = true;
            ask();
        }
        return IsLoaded;
    }

    /// <summary>Takes a page. True with the last one.</summary>
    public bool Take<T>(byte states, T[]? page, Action clear, Action<T> add)
    {
        if ((states & FishDataInfo.MsgBegin) != 0)
            clear();
        foreach (var entry in page ?? [])
            add(entry);
        if ((states & FishDataInfo.MsgEnd) == 0)
            return false;
        IsLoaded = true;
        return true;
    }

    /// <summary>It came in one piece.</summary>
    public void Complete() => IsLoaded = true;

    public void Clear() => IsLoaded = m_IsAsked = false;
}
