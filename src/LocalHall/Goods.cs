namespace Dorvane.LocalHall;

/// <summary>What most features give and take. All other items stand in the table FishItems.</summary>
public static class Goods
{
    public const uint Gold = 101, Diamonds = 102, Medals = 200;
}
