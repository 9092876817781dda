namespace Dorvane.Client.Config;

/// <summary>Configuration of the nine-line slot.</summary>
public sealed class tagTrovConfig
{
    public uint JoinRoomNum;
    public byte LastShowNum;
    public byte FirstShowNum;
    public byte GrayAtlasID;

    /// <summary>The VIP level needed for automatic spins.</summary>
    public byte AutoVipLevle;

    public Dictionary<byte, Trov_BonusGamex> Trov_BonusGamex = [];
    public Dictionary<byte, Trov_Atlas> Trov_Atlas_Dic = [];
    public Dictionary<int, Trov_Card_Config> Trov_Card_Dic = [];

    /// <summary>Bets that a player can choose: gold per line, by the bet's number from 1.</summary>
    public Dictionary<byte, uint> Trov_EveryLineBetMap = [];
}
