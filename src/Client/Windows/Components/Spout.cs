namespace Dorvane.Client.Windows;

/// <summary>Bubbles that rise from one point of the sea floor.</summary>
public sealed class Spout(int count) : Scenery("Glow/bubble")
{
    protected override void Show(float time)
    {
        const float height = 760;
        for (var index = 0; index < count; index++)
        {
            var speed = 0.05f + 0.05f * RandomOf(index, property: 1);
            var progress = (time * speed + RandomOf(index, property: 2)) % 1;

            // The bubbles sway, and move apart and grow while they rise.
            var swaySpeed = 1 + RandomOf(index, property: 3);
            var sway = MathF.Sin(time * swaySpeed + index) * 9;
            var column = (RandomOf(index, property: 4) - 0.5f) * 70;
            var x = column * (0.3f + progress) + sway;
            var fullSize = 7 + 15 * RandomOf(index, property: 0);
            var size = fullSize * (0.6f + 0.4f * progress);
            var alpha = 0.65f * MathF.Min(1, 8 * progress);
            Stamp(new(x, progress * height), new(size), turn: 0, alpha);
        }
    }
}
