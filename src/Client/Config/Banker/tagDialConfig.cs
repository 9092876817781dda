namespace Dorvane.Client.Config;

/// <summary>The animal wheel.</summary>
public sealed class tagDialConfig : BankerTable
{
    /// <summary>The hall tells the rates each round, so none is known here.</summary>
    public uint MaxRate;

    /// <summary>VIP level for repeating the last bets.</summary>
    public uint ContinueVipLevel;

    /// <summary>The animal on each of the 24 places of the ring.</summary>
    public List<byte> DialAreaData = [];
}
