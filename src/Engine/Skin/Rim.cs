namespace Dorvane.Engine.Skin;

/// <summary>
/// The metal rim around a box: its colours from top to bottom, and those of the thin lines along its outer and inner
/// edge.
/// </summary>
internal sealed record Rim(Stop[] Colours, uint Outside, uint Inside)
{
    public static readonly Rim None = new([], 0, 0);

    public static readonly Rim Gold = new(
        [new(0, 0xfffff6c4), new(0.4f, 0xfff6bf3c), new(0.8f, 0xffb06a14), new(1, 0xffffdc7a)],
        0xb0502804,
        0xb05a2c05
    );

    public static readonly Rim Silver = new(
        [new(0, 0xffffffff), new(0.4f, 0xffc3d6ee), new(0.8f, 0xff7d96bd), new(1, 0xffe3eefc)],
        0xa0152c55,
        0xa01a335f
    );

    public static readonly Rim Neon = new(
        [new(0, 0xff9af8ff), new(0.5f, 0xff8a7cff), new(1, 0xffff6ac0)],
        0xa0100838,
        0xa0180c50
    );
}

/// <summary>A colour (AARRGGBB) of a vertical gradient, and its position: 0 is the top, 1 the bottom.</summary>
internal readonly record struct Stop(float At, uint Colour);
