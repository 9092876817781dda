namespace Dorvane.Client.Config;

/// <summary>The settings that the three games with a banker have in common. Amounts are gold.</summary>
public abstract class BankerTable
{
    /// <summary>Seconds for betting. <see cref="EndWriteSec"/> is the time for showing the result.</summary>
    public uint BeginWriteSec;
    public uint EndWriteSec;

    public uint UpdateSec;
    public uint InitGlobelSum;

    /// <summary>Gold that a player must have to join the table. In the card game, he also needs it to bet.</summary>
    public uint JoinGlobelSum;

    /// <summary>The most that one player may bet in a round.</summary>
    public uint MaxAddGlobel;

    /// <summary>
    /// Gold that a player must have to join the queue for the bank, and to become and remain the banker.
    /// <see cref="GetNextBankerNeedGlobel"/> is the price for moving to the head of the queue.
    /// </summary>
    public uint JoinBankerGlobelSum;
    public uint GetNextBankerNeedGlobel;

    /// <summary>How many rounds a player can be the banker.</summary>
    public uint BankerGameSum;

    public uint VipNonBetSum;
    public uint TableFee;
}
