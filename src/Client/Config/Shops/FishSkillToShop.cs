namespace Dorvane.Client.Config;

/// <summary>The shop and good that sell a skill at a cannon rate.</summary>
public sealed record FishSkillToShop(byte SkillType, byte RateType, byte ShopID, byte ShopOnlyID)
{
    public ushort ID => Key(SkillType, RateType);

    public static ushort Key(byte skillType, byte rateType) => (ushort)(skillType * 256 + rateType);
}
