using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Windows;

/// <summary>Swaying shafts of light that fall through the water.</summary>
public sealed class Shafts(int count) : Scenery("Glow/shaft")
{
    protected override void Show(float time)
    {
        for (var i = 0; i < count; i++)
        {
            var x = ((i + 0.5f) / count - 0.5f) * 1400 + MathF.Sin(time * 0.13f + i * 2) * 60;
            var light = 0.10f + 0.10f * MathF.Sin(time * (0.3f + 0.2f * Own(i, 0)) + i * 1.7f);
            if (light > 0)
                Stamp(new(x, 0), new(150 + 130 * Own(i, 1), 900), x * 0.0003f, light, Ink.Light);
        }
    }
}
