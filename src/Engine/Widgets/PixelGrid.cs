using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>Puts what must look sharp on whole pixels.</summary>
internal static class PixelGrid
{
    /// <summary>The whole pixel nearest to a point, in the node's own units. While a node is turned or scaled there is none, and the point stays.</summary>
    public static Vector2 Snap(Node node, Vector2 point, float scale)
    {
        const float nearly = 0.001f;
        var space = WindowTree.Space(node);
        if (MathF.Abs(space.M11 - 1) > nearly || MathF.Abs(space.M22 - 1) > nearly || MathF.Abs(space.M12) > nearly)
            return point;
        var pixel = (space.Translation + point) * scale;
        return new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) / scale - space.Translation;
    }

    /// <summary>The same box on whole pixels, with the whole number of them that a painted picture has.</summary>
    public static Box Snap(Node node, in Box box, float scale)
    {
        var corner = Snap(node, new(box.Left, box.Top), scale);
        return new(corner.X, corner.Y - MathF.Round(box.Height * scale) / scale, corner.X + MathF.Round(box.Width * scale) / scale, corner.Y);
    }
}
