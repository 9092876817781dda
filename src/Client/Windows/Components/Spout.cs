namespace Dorvane.Client.Windows;

/// <summary>Bubbles that rise from one point of the sea floor.</summary>
public sealed class Spout(int count) : Scenery("Glow/bubble")
{
    protected override void Show(float time)
    {
        const float height = 760;
        for (var i = 0; i < count; i++)
        {
            var size = 7 + 15 * Own(i, 0);
            var risen = (time * (0.05f + 0.05f * Own(i, 1)) + Own(i, 2)) % 1;
            var sway = MathF.Sin(time * (1 + Own(i, 3)) + i) * 9;
            Stamp(
                new((Own(i, 4) - 0.5f) * 70 * (0.3f + risen) + sway, risen * height),
                new(size * (0.6f + 0.4f * risen)),
                0,
                0.65f * MathF.Min(1, 8 * risen)
            );
        }
    }
}
