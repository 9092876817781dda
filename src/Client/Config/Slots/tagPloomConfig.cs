namespace Dorvane.Client.Config;

/// <summary>Configuration of the ocean slot.</summary>
public sealed class tagPloomConfig
{
    public uint JoinRoomNum;

    /// <summary>
    /// The VIP level needed for automatic spins. MulToolsLevel is the one for the cards that multiply wins.
    /// </summary>
    public byte AutoVipLevle;
    public byte MulToolsLevel;

    /// <summary>The highest bet on a line, in gold, at which the cards that multiply wins work.</summary>
    public uint MulToolsBet;

    /// <summary>Bets that a player can choose: gold per line, by the bet's number from 1.</summary>
    public Dictionary<byte, uint> Ploom_EveryLineBetMap = [];

    /// <summary>
    /// The gold that a line of five whales wins from the jackpot: all of it at the highest bet, and proportionally less
    /// at lower bets.
    /// </summary>
    public long JackpotOf(long pool, long lineBet)
    {
        var highestBet = Ploom_EveryLineBetMap.Values.DefaultIfEmpty(1u).Max();
        return pool * lineBet / highestBet;
    }
}
