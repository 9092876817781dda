namespace Dorvane.LocalHall;

/// <summary>IDs of the items that most features give and take. The table FishItems lists all others.</summary>
public static class Goods
{
    public const uint Gold = 101;
    public const uint Diamonds = 102;
    public const uint Medals = 200;
}
