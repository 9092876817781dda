namespace Dorvane.Client.Config;

/// <summary>Where a skill is sold for a bullet rate: the shop, and the number of the item in it.</summary>
public sealed record FishSkillToShop(byte SkillType, byte RateType, byte ShopID, byte ShopOnlyID)
{
    public ushort ID => Key(SkillType, RateType);

    public static ushort Key(byte skillType, byte rateType) => (ushort)(skillType * 256 + rateType);
}
