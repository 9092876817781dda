namespace Dorvane.Client.Config;

/// <summary>What the three tables with a banker have in common. Sums are gold.</summary>
public abstract class BankerTable
{
    /// <summary>Seconds to bet, and to see the result.</summary>
    public uint BeginWriteSec;
    public uint EndWriteSec;

    public uint UpdateSec;
    public uint InitGlobelSum;

    /// <summary>Needed to join and to bet.</summary>
    public uint JoinGlobelSum;

    /// <summary>The most that one player may bet in a round.</summary>
    public uint MaxAddGlobel;

    /// <summary>Needed to queue for the banker's seat, and to go to the queue's head.</summary>
    public uint JoinBankerGlobelSum;
    public uint GetNextBankerNeedGlobel;

    /// <summary>Rounds that a banker keeps the seat.</summary>
    public uint BankerGameSum;

    public uint VipNonBetSum;
    public uint TableFee;
}
