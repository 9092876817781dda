namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// Items that multiply what the lines win. Their item IDs are consecutive and begin with <see cref="First"/>.
/// </summary>
public static class OceanCards
{
    public const uint First = 907;

    private static readonly int[] m_Multiples = [2, 3, 5, 8];

    public static bool Has(uint itemID) => itemID >= First && itemID < First + m_Multiples.Length;

    public static int MultipleOf(uint itemID) => m_Multiples[itemID - First];

    /// <summary>Item ID of the card with this multiple; 0 if there is none.</summary>
    public static uint ItemOf(int multiple)
    {
        var index = Array.IndexOf(m_Multiples, multiple);
        return index >= 0 ? First + (uint)index : 0;
    }
}
