using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>The open windows, and of these the pop-ups, the newest on top. While there is one, the cannon holds its manual fire.</summary>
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

    /// <summary>From any position; a window that is not there changes nothing.</summary>
    public void Pop(Node? go)
    {
        if (go is not null)
            m_WndList.Remove(go);
    }

    public void Clear() => m_WndList.Clear();

    /// <summary>Closes what the player has opened where he was.</summary>
    public void Leave()
    {
        // One that closes may take others with it.
        foreach (var window in m_Open.ToArray())
            if (window.BelongsToPlace)
                window.ShutDown();
    }

    internal void Opened(BaseWnd window) => m_Open.Add(window);

    internal void Closed(BaseWnd window) => m_Open.Remove(window);

    /// <summary>Test builds: tells of a window that was hidden and forgot to leave.</summary>
    public void Check()
    {
        if (HasTopWnd && !TopWnd.Shown)
            LogMgr.Log("弹出窗口闭关却没有Pop:" + TopWnd.Name);
    }
}
