using System.Numerics;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Bake.Paths;

/// <summary>
/// A distance from the viewer at which fish swim. Points in it are fractions of half the view: -1 is the left or the
/// lower edge.
/// </summary>
/// <param name="Margin">How far outside the view paths begin and end, in units, so that nobody sees a fish
/// appear.</param>
public sealed record Lane(string Name, float Depth, float Margin)
{
    public static Dictionary<string, Lane> All(XElement table)
    {
        return table.Elements("lane").Select(Read).ToDictionary(lane => lane.Name);

        static Lane Read(XElement row) => new(row.Text("name"), row.F32("depth", 0), row.F32("margin", 0));
    }

    /// <param name="point">x and y. A third number is a factor of the depth, for points that leave the lane.</param>
    public Vector3 Place(float[] point)
    {
        var factor = point.Length > 2 ? point[2] : 1;
        var depth = Depth * factor;

        // At this depth, the upper edge of the view is at depth * Slope.
        var x = point[0] * depth * Lens.Slope * Stage.Width / Stage.Height;
        var y = point[1] * depth * Lens.Slope;
        return new(x, y, depth);
    }

    /// <summary>
    /// Returns where a path begins or ends outside the view: straight to the side of its first or last point, so that
    /// schools line up well.
    /// </summary>
    public Vector3 Outside(Vector3 edge) => edge + new Vector3(MathF.Sign(edge.X) * Margin, 0, 0);
}
