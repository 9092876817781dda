using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Windows;

/// <summary>Swaying shafts of light that fall through the water.</summary>
public sealed class Shafts(int count) : Scenery("Glow/shaft")
{
    protected override void Show(float time)
    {
        for (var index = 0; index < count; index++)
        {
            // The shafts are spread evenly, to both sides of the middle (0), and sway.
            const float spread = 1400;
            var column = ((index + 0.5f) / count - 0.5f) * spread;
            const float swaySpeed = 0.13f;
            const float swayWidth = 60;
            var sway = MathF.Sin(time * swaySpeed + index * 2) * swayWidth;
            var x = column + sway;
            var width = 150 + 130 * RandomOf(index, property: 1);

            // Each one becomes brighter and darker at its own speed.
            var pulseSpeed = 0.3f + 0.2f * RandomOf(index, property: 0);
            var light = 0.10f + 0.10f * MathF.Sin(time * pulseSpeed + index * 1.7f);
            if (light <= 0)
                continue;

            // The further from the middle, the more a shaft leans.
            var lean = x * 0.0003f;
            Stamp(new(x, 0), new(width, 900), lean, alpha: light, Ink.Light);
        }
    }
}
