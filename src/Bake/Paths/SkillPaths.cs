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
        var corners = table.Points().Select(Read);
        var (points, _, length) = new Curve([.. corners]).Even(Samples);
        return new Swim(points, length).ToPath();

        static Vector3 Read(string[] point) => new(TableReader.Number(point[0]), TableReader.Number(point[1]), 0);
    }

    /// <summary>
    /// Path of a fish that the quake shakes. Only its height is used: it swings between -1 and 1 and dies away.
    /// </summary>
    public static PathLinearInterpolator Shake(XElement table)
    {
        var beats = table.F32("beats", 1);
        return Path(table, PlaceAt);

        Vector3 PlaceAt(float progress)
        {
            var swing = MathF.Sin(MathF.Tau * beats * progress);
            var fade = 1 - progress * progress;
            return new(progress, swing * fade, 0);
        }
    }

    /// <summary>Path of a fish in a tornado: a spiral that widens from its foot to its top.</summary>
    public static PathLinearInterpolator Whirl(XElement table)
    {
        var height = table.F32("high", 0);
        var foot = table.F32("foot", 0);
        var top = table.F32("top", 0);
        var turns = table.F32("turns", 1);
        var start = table.F32("start", 0);
        return Path(table, PlaceAt);

        Vector3 PlaceAt(float progress)
        {
            var angle = MathF.Tau * (start + turns * progress);
            var (sin, cos) = MathF.SinCos(angle);
            var radius = foot + (top - foot) * progress * progress;
            return new(cos * radius, height * progress, sin * radius);
        }
    }

    /// <param name="place">Returns the position at a fraction of the path, 0 to 1.</param>
    private static PathLinearInterpolator Path(XElement table, Func<float, Vector3> place)
    {
        var points = Enumerable.Range(0, Samples).Select(i => place(i / (Samples - 1f)));
        return new Swim([.. points], table.F32("length", 600)).ToPath();
    }
}
