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
}
