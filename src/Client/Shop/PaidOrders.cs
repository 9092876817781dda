using System.Text.Json;

namespace Dorvane.Client.Shop;

/// <summary>Orders that are paid and that the web site has yet to hear of. They outlive the program: the player's money is in them.</summary>
internal sealed class PaidOrders
{
    private readonly List<PaidOrder> m_Orders = [];
    private bool m_IsRead;

    public IReadOnlyList<PaidOrder> All
    {
        get
        {
            Read();
            return [.. m_Orders];
        }
    }

    private static string File => RuntimeInfo.Instance.GetLocalPath("paidorders.dat");

    public void Add(PaidOrder order)
    {
        m_Orders.Add(order);
        Write();
    }

    public void Remove(PaidOrder order)
    {
        m_Orders.Remove(order);
        Write();
    }

    /// <summary>A file that can't be read now may be readable later: until then it is asked for again each time, and nothing is written over it.</summary>
    private void Read()
    {
        if (m_IsRead)
            return;
        try
        {
            if (LocalFile.Read(File) is { } file)
                m_Orders.InsertRange(0, JsonSerializer.Deserialize<List<PaidOrder>>(file) ?? []);
            m_IsRead = true;
        }
        catch (JsonException fault)
        {
            LogMgr.Log("Paid orders are damaged: " + fault.Message);
            RuntimeInfo.Instance.Unread[File] = m_IsRead = true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log("Paid orders can't be read: " + fault.Message);
        }
    }

    private void Write()
    {
        Read();
        if (m_IsRead)
            LocalFile.TryWrite(File, JsonSerializer.SerializeToUtf8Bytes(m_Orders));
    }
}
