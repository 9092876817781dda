namespace Dorvane.Client.Config;

/// <summary>The nine-line slot.</summary>
public sealed class tagTrovConfig
{
    public uint JoinRoomNum;
    public byte LastShowNum;
    public byte FirstShowNum;
    public byte GrayAtlasID;

    /// <summary>VIP level for spinning by itself.</summary>
    public byte AutoVipLevle;

    public Dictionary<byte, Trov_BonusGamex> Trov_BonusGamex = [];
    public Dictionary<byte, Trov_Atlas> Trov_Atlas_Dic = [];
    public Dictionary<int, Trov_Card_Config> Trov_Card_Dic = [];

    /// <summary>Gold a line, by number from 1.</summary>
    public Dictionary<byte, uint> Trov_EveryLineBetMap = [];
}
