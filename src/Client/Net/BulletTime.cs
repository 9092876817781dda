namespace Dorvane.Client.Net;

/// <summary>Measures how long the hall takes to confirm the player's own shots, in milliseconds.</summary>
public sealed class BulletTime : Singleton<BulletTime>
{
    public uint CurTime { get; private set; }

    public uint Count { get; private set; }

    public uint AvgTime { get; private set; }

    public uint MaxTime { get; private set; }

    public uint AllTime { get; private set; }

    public void AddTime(uint ms)
    {
        CurTime = ms;
        Count++;
        MaxTime = Math.Max(MaxTime, ms);
        AllTime += ms;
        // Count can be 0 if it has overflowed.
        AvgTime = Count == 0 ? 0 : AllTime / Count;
    }
}
