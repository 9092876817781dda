namespace Dorvane.Engine.Skin;

/// <summary>Painters and widgets must agree on how many pixels a length has, or edges blur.</summary>
internal static class Pixels
{
    public static int Of(float units, float scale) => Math.Max(1, (int)MathF.Round(units * scale));
}
