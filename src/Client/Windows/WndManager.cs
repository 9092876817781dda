using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// The open windows, and separately the pop-ups, the newest last. While a pop-up is open, the player can't fire the
/// cannon manually.
/// </summary>
public sealed class WndManager : Singleton<WndManager>
{
    private readonly List<Node> m_WndList = [];
    private readonly List<BaseWnd> m_Open = [];

    public bool HasTopWnd => m_WndList.Count > 0;

    public Node TopWnd => m_WndList[^1];

    public void Push(Node obj)
    {
        if (!m_WndList.Contains(obj))
            m_WndList.Add(obj);
    }

    /// <summary>Removes a pop-up from any position in the list. Ignored if it isn't in there.</summary>
    public void Pop(Node? go)
    {
        if (go is not null)
            m_WndList.Remove(go);
    }

    public void Clear() => m_WndList.Clear();

    /// <summary>Closes the windows that belong to the screen that the player is leaving.</summary>
    public void Leave()
    {
        // Iterate over a copy, since a closing window may close others.
        foreach (var window in m_Open.ToArray())
            if (window.BelongsToPlace)
                window.ShutDown();
    }

    internal void Opened(BaseWnd window) => m_Open.Add(window);

    internal void Closed(BaseWnd window) => m_Open.Remove(window);

    /// <summary>For test builds: logs the newest pop-up if it was hidden but not removed from the list.</summary>
    public void Check()
    {
        if (HasTopWnd && !TopWnd.Shown)
            LogMgr.Log("弹出窗口闭关却没有Pop:" + TopWnd.Name);
    }
}
