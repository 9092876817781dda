namespace Dorvane.Client.Config;

/// <summary>
/// The settings and cards of the card table. A card is a byte: the four suits of the aces come first, then those of the
/// twos, up to the kings.
/// </summary>
public sealed class tagBrollaConfig : BankerTable
{
    /// <summary>The highest value in <see cref="BrollaLevelRate"/>.</summary>
    public byte MaxRate;

    /// <summary>
    /// What the loser pays to the winner, as a multiple of the bet, by the level of the winning hand. A player who wins
    /// also gets his bet back.
    /// </summary>
    public Dictionary<byte, byte> BrollaLevelRate = [];

    /// <summary>
    /// Returns the most gold that can be lost on these bets, by the player who placed them or by the banker. A bet is
    /// refused if either of them couldn't pay that.
    /// </summary>
    public UInt128 CoverOf(UInt128 bets) => MaxRate * bets;

    /// <summary>
    /// Returns the rate of a hand in <see cref="BrollaLevelRate"/>, or 1 if its level isn't listed there.
    /// </summary>
    /// <param name="value">The hand's result; its high byte is the level.</param>
    public byte GetRateByBrandValue(ushort value) => BrollaLevelRate.GetValueOrDefault((byte)(value >> 8), (byte)1);

    /// <summary>A card's suit, 1 to 4.</summary>
    public byte GetBrandType(byte brandValue) => (byte)((brandValue & 3) + 1);

    /// <summary>A card's rank, 1 to 13.</summary>
    public byte GetBrandValue(byte brandValue) => (byte)(brandValue / 4 + 1);
}
