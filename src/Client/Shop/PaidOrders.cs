using System.Text.Json;

namespace Dorvane.Client.Shop;

/// <summary>Orders that are paid and that the web site has yet to hear of. They outlive the program: the player's money is in them.</summary>
internal sealed class PaidOrders
{
    private const string FileName = "paidorders.dat";

    private readonly List<PaidOrder> m_Orders = Read();

    public IReadOnlyList<PaidOrder> All => [.. m_Orders];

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

    private static List<PaidOrder> Read()
    {
        try
        {
            return RuntimeInfo.Instance.GetLocalFile(FileName) is { } file ? JsonSerializer.Deserialize<List<PaidOrder>>(file) ?? [] : [];
        }
        catch (JsonException fault)
        {
            LogMgr.Log("Paid orders can't be read: " + fault.Message);
            return [];
        }
    }

    private void Write()
    {
        if (!LocalFile.TryWrite(RuntimeInfo.Instance.GetLocalPath(FileName), JsonSerializer.SerializeToUtf8Bytes(m_Orders)))
            LogMgr.Log("Paid orders can't be kept.");
    }
}
