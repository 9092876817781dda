namespace Dorvane.Client.Config;

/// <summary>The ten-point card table. A card is a byte: four suits of each rank, from the ace up.</summary>
public sealed class tagBrollaConfig : BankerTable
{
    /// <summary>The highest rate of all hands.</summary>
    public byte MaxRate;

    /// <summary>What a hand pays, by its level.</summary>
    public Dictionary<byte, byte> BrollaLevelRate = [];

    /// <summary>What bets can cost whoever loses them, the player or the banker: their gold has to cover it.</summary>
    public UInt128 CoverOf(UInt128 bets) => MaxRate * bets;

    /// <summary>The rate of a hand's result, whose high byte is the level.</summary>
    public byte GetRateByBrandValue(ushort value) => BrollaLevelRate.GetValueOrDefault((byte)(value >> 8), (byte)1);

    /// <summary>A card's suit, 1 to 4.</summary>
    public byte GetBrandType(byte brandValue) => (byte)((brandValue & 3) + 1);

    /// <summary>A card's rank, 1 to 13.</summary>
    public byte GetBrandValue(byte brandValue) => (byte)(brandValue / 4 + 1);
}
