namespace Dorvane.Client.Config;

/// <summary>The settings of the animal wheel.</summary>
public sealed class tagDialConfig : BankerTable
{
    /// <summary>Always 0: the hall sends the rates in each round.</summary>
    public uint MaxRate;

    /// <summary>The VIP level that a player needs to repeat his last bets.</summary>
    public uint ContinueVipLevel;

    /// <summary>The animal at each of the 24 positions of the ring.</summary>
    public List<byte> DialAreaData = [];
}
