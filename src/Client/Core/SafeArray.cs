using System.Numerics;

namespace Dorvane.Client.Core;

/// <summary>
/// A lock-free ring buffer between exactly one thread that adds items and one that takes them. One slot always stays
/// free. Adding and taking check nothing: ask <see cref="HasSpace"/> before adding and <see cref="HasItem"/> before
/// taking.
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

    /// <summary>
    /// Empties the buffer. Must not be called while another thread may add items; in that case, the thread that takes
    /// items empties the buffer by taking them all.
    /// </summary>
    public void Clear()
    {
        m_Data = new T[ArraySize];
        m_PopIdx = 0;
        m_PushIdx = 0;
    }
}
