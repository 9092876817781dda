using System.Numerics;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.Bake.Paths;

/// <summary>
/// Paths on which fish are moved by force: by the wave that clears the room, and by the quake and the tornados of
/// skills.
/// </summary>
public static class SkillPaths
{
    private const int Samples = 240;

    /// <summary>
    /// Path of a fish that the wave carries away. It begins where the wave reaches the fish, and x points ahead.
    /// </summary>
    public static PathLinearInterpolator Wave(XElement table)
    {
        var (points, _, length) = new Curve([
            .. table
                .Points()
                .Select(point => new Vector3(TableReader.Number(point[0]), TableReader.Number(point[1]), 0)),
        ]).Even(Samples);
        return new Swim(points, length).ToPath();
    }

    /// <summary>
    /// Path of a fish that the quake shakes. Only its height is used: it swings between -1 and 1 and dies away.
    /// </summary>
    public static PathLinearInterpolator Shake(XElement table) =>
        Path(table, share => new(share, MathF.Sin(MathF.Tau * table.F32("beats", 1) * share) * (1 - share * share), 0));

    /// <summary>Path of a fish in a tornado: a spiral that widens from its foot to its top.</summary>
    public static PathLinearInterpolator Whirl(XElement table)
    {
        var high = table.F32("high", 0);
        var foot = table.F32("foot", 0);
        var top = table.F32("top", 0);
        var turns = table.F32("turns", 1);
        var start = table.F32("start", 0);
        return Path(table, share =>
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (start + turns * share));
            var wide = foot + (top - foot) * share * share;
            return new(cos * wide, high * share, sin * wide);
        });
    }

    private static PathLinearInterpolator Path(XElement table, Func<float, Vector3> place) =>
        new Swim(
            [.. Enumerable.Range(0, Samples).Select(i => place(i / (Samples - 1f)))],
            table.F32("length", 600)
        ).ToPath();
}
