using System.Numerics;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Bake.Paths;

/// <summary>A distance at which fish swim. Points in it are given in shares of half the view: -1 is the left or the lower edge.</summary>
/// <param name="Margin">Units beyond the view where paths begin and end, so that nobody sees a fish appear.</param>
public sealed record Lane(string Name, float Depth, float Margin)
{
    public static Dictionary<string, Lane> All(XElement table) =>
        table.Elements("lane").ToDictionary(lane => lane.Text("name"), lane => new Lane(lane.Text("name"), lane.F32("depth", 0), lane.F32("margin", 0)));

    /// <param name="point">x, y and, if it leaves the lane, a factor of the depth.</param>
    public Vector3 Place(float[] point)
    {
        var depth = Depth * (point.Length > 2 ? point[2] : 1);
        return new(point[0] * depth * Lens.Slope * Stage.Width / Stage.Height, point[1] * depth * Lens.Slope, depth);
    }

    /// <summary>Goes on beyond the edge at which a line ends, first to the side, so that schools line up well.</summary>
    public Vector3 Outside(Vector3 edge) => edge + new Vector3(MathF.Sign(edge.X) * Margin, 0, 0);
}
