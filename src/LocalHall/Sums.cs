namespace Dorvane.LocalHall;

/// <summary>Sums in players' records that stop at the largest possible value.</summary>
internal static class Sums
{
    /// <summary>Returns the sum of both values, or the largest possible one if that is lower.</summary>
    public static uint AddUpToMax(uint sum, uint amount) => (uint)Math.Min(uint.MaxValue, (ulong)sum + amount);
}
