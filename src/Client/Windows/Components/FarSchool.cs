namespace Dorvane.Client.Windows;

/// <summary>A distant school of fish that crosses the background again and again.</summary>
public sealed class FarSchool(float seconds) : Scenery("Glow/school_far")
{
    protected override void Show(float time)
    {
        var way = (time / seconds + 0.35f) % 1;
        Stamp(new(900 - 1800 * way, 25 * MathF.Sin(time * 0.4f)), new(260, 162), 0, 0.3f);
    }
}
