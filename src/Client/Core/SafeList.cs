namespace Dorvane.Client.Core;

/// <summary>
/// An unbounded lock-free queue between exactly one thread that adds items and one that takes them. Ask
/// <see cref="HasItem"/> before taking.
/// </summary>
public sealed class SafeList<T>
{
    private SafeListNode m_Current = new();
    private SafeListNode m_Last;

    public SafeList() => m_Last = m_Current;

    public bool HasItem => Volatile.Read(ref m_Current.Next) is not null;

    public void AddItem(T item)
    {
        var node = new SafeListNode { Item = item };
        Volatile.Write(ref m_Last.Next, node);
        m_Last = node;
    }

    public T GetItem()
    {
        m_Current = Volatile.Read(ref m_Current.Next) ?? throw new InvalidOperationException("The queue is empty.");
        var item = m_Current.Item!;
        m_Current.Item = default;
        return item;
    }

    public void Clear()
    {
        while (HasItem)
            GetItem();
    }

    private sealed class SafeListNode
    {
        public T? Item;
        public SafeListNode? Next;
    }
}
