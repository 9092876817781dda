namespace Dorvane.Client.Config;

/// <summary>The ocean slot.</summary>
public sealed class tagPloomConfig
{
    public uint JoinRoomNum;

    /// <summary>VIP levels for spinning by itself and for the multipliers.</summary>
    public byte AutoVipLevle;
    public byte MulToolsLevel;

    /// <summary>The most gold on a line that a multiplier works with.</summary>
    public uint MulToolsBet;

    /// <summary>Gold a line, by number from 1.</summary>
    public Dictionary<byte, uint> Ploom_EveryLineBetMap = [];

    /// <summary>What a line of five whales takes out of the jackpot: all of it at the highest bet, and its share at others.</summary>
    public long JackpotOf(long pool, long lineBet) => pool * lineBet / Ploom_EveryLineBetMap.Values.DefaultIfEmpty(1u).Max();
}
