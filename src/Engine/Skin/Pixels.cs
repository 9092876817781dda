namespace Dorvane.Engine.Skin;

/// <summary>
/// Converts lengths from units to whole pixels, at least 1. Widgets must round as the painted pictures do, or edges
/// blur.
/// </summary>
internal static class Pixels
{
    public static int Of(float units, float scale) => Math.Max(1, (int)MathF.Round(units * scale));
}
