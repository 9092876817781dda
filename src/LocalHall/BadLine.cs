namespace Dorvane.LocalHall;

/// <summary>
/// One direction of a simulated bad network: it loses, repeats, delays and reorders datagrams. The same seed gives the
/// same faults.
/// </summary>
public sealed class BadLine<T>(Random chance, LineFaults faults)
{
    private readonly PriorityQueue<T, (long Due, int Number)> m_OnTheWay = new();
    private int m_Number;

    public void Put(T datagram, long now)
    {
        var isRepeated = chance.NextDouble() < faults.Repeated;
        var copies = isRepeated ? 2 : 1;
        for (var i = 0; i < copies; i++)
        {
            if (faults.Silent)
                continue;
            var isLost = chance.NextDouble() < faults.Lost;
            if (isLost)
                continue;
            var extraDelay = chance.Next(faults.MostDelay + 1);
            var due = now + faults.LeastDelay + extraDelay;
            m_OnTheWay.Enqueue(datagram, (due, m_Number));
            m_Number++;
        }
    }

    public bool TryTake(long now, out T datagram)
    {
        if (m_OnTheWay.TryPeek(out datagram!, out var next) && next.Due <= now)
        {
            m_OnTheWay.Dequeue();
            return true;
        }
        return false;
    }
}
