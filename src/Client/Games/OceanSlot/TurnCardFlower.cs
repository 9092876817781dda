namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Suits of the cards, in this order: hearts, diamonds, spades and clubs. The first two are red.</summary>
public enum TurnCardFlower : byte
{
    HongTao,
    FangKuai,
    HeiTao,
    CaoHua,
    Invalid = byte.MaxValue,
}
