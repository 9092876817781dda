using System.Numerics;

namespace Dorvane.Client.Core;

/// <summary>
/// A ring between exactly one thread that adds and one that takes, without locks. One slot always stays free.
/// Neither side is checked: ask HasSpace before adding and HasItem before taking.
/// </summary>
public sealed class SafeArray<T>
{
    private readonly uint m_Mask;
    private T[] m_Data;
    private uint m_PushIdx;
    private uint m_PopIdx;

    public SafeArray(uint size)
    {
        ArraySize = Math.Max(8, BitOperations.RoundUpToPowerOf2(size));
        m_Mask = ArraySize - 1;
        m_Data = new T[ArraySize];
    }

    public uint ArraySize { get; }

    public bool HasItem => Volatile.Read(ref m_PushIdx) != Volatile.Read(ref m_PopIdx);

    public bool HasSpace => ((Volatile.Read(ref m_PushIdx) + 1) & m_Mask) != Volatile.Read(ref m_PopIdx);

    public uint Count => (Volatile.Read(ref m_PushIdx) - Volatile.Read(ref m_PopIdx)) & m_Mask;

    public void AddItem(T item)
    {
        m_Data[m_PushIdx] = item;
        Volatile.Write(ref m_PushIdx, (m_PushIdx + 1) & m_Mask);
    }

    public T GetItem()
    {
        var item = m_Data[m_PopIdx];
        Volatile.Write(ref m_PopIdx, (m_PopIdx + 1) & m_Mask);
        return item;
    }

    public T GetItemNoRemove() => m_Data[m_PopIdx];

    /// <summary>Only while nobody adds. The taking side empties a ring in use by taking its items.</summary>
    public void Clear()
    {
        m_Data = new T[ArraySize];
        m_PushIdx = m_PopIdx = 0;
    }
}
