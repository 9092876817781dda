using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Windows;

/// <summary>Swaying shafts of light that fall through the water.</summary>
public sealed class Shafts(int count) : Scenery("Glow/shaft")
{
    protected override void Show(float time)
    {
        for (var index = 0; index < count; index++)
        {
            var sway = MathF.Sin(time * 0.13f + index * 2) * 60;
            var x = ((index + 0.5f) / count - 0.5f) * 1400 + sway;
            var width = 150 + 130 * RandomOf(index, property: 1);
            var pulse = 0.3f + 0.2f * RandomOf(index, property: 0);
            var light = 0.10f + 0.10f * MathF.Sin(time * pulse + index * 1.7f);
            if (light > 0)
                Stamp(new(x, 0), new(width, 900), turn: x * 0.0003f, alpha: light, Ink.Light);
        }
    }
}
