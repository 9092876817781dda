using System.Text.Json;

namespace Dorvane.Client.Shop;

/// <summary>
/// Paid orders that the web site hasn't confirmed or refused yet. They are saved in a file, so that the player gets
/// what he paid for even if the program ends.
/// </summary>
internal sealed class PaidOrders
{
    private readonly List<PaidOrder> m_Orders = [];
    private bool m_IsRead;

    public IReadOnlyList<PaidOrder> All
    {
        get
        {
            ReadFile();
            return [.. m_Orders];
        }
    }

    private static string File => RuntimeInfo.Instance.GetLocalPath("paidorders.dat");

    public void Add(PaidOrder order)
    {
        m_Orders.Add(order);
        WriteFile();
    }

    public void Remove(PaidOrder order)
    {
        m_Orders.Remove(order);
        WriteFile();
    }

    /// <summary>
    /// Reads the file once. If it can't be opened, the next call tries again, and until then nothing is written over
    /// it.
    /// </summary>
    private void ReadFile()
    {
        if (m_IsRead)
            return;
        try
        {
            if (LocalFile.Read(File) is { } file)
            {
                var saved = JsonSerializer.Deserialize<List<PaidOrder>>(file) ?? [];
                m_Orders.InsertRange(0, saved);
            }
            m_IsRead = true;
        }
        catch (JsonException fault)
        {
            LogMgr.Log("Paid orders are damaged: " + fault.Message);
            m_IsRead = true;
            // Keeps the damaged file: the next write renames it instead of replacing it.
            RuntimeInfo.Instance.Unread[File] = true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log("Paid orders can't be read: " + fault.Message);
        }
    }

    private void WriteFile()
    {
        ReadFile();
        if (m_IsRead)
            LocalFile.TryWrite(File, JsonSerializer.SerializeToUtf8Bytes(m_Orders));
    }
}
