namespace Dorvane.Client.Core;

/// <summary>Random numbers for effects and sounds.</summary>
internal static class Chances
{
    /// <summary>A random number between -<paramref name="most"/> and <paramref name="most"/>.</summary>
    public static float PlusMinus(this Random chance, float most) => most * (2 * chance.NextSingle() - 1);
}
