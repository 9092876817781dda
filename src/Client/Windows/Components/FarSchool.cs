namespace Dorvane.Client.Windows;

/// <summary>A distant school of fish that crosses the background again and again.</summary>
public sealed class FarSchool(float seconds) : Scenery("Glow/school_far")
{
    protected override void Show(float time)
    {
        var progress = (time / seconds + 0.35f) % 1;
        var x = 900 - 1800 * progress;
        var y = 25 * MathF.Sin(time * 0.4f);
        Stamp(new(x, y), size: new(260, 162), turn: 0, alpha: 0.3f);
    }
}
