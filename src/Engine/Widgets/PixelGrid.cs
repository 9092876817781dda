using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>Aligns positions to whole pixels, so that pictures and letters look sharp.</summary>
internal static class PixelGrid
{
    /// <summary>
    /// Moves a point, given in the node's own units, to the nearest whole pixel. If the node is rotated or scaled, the
    /// point is returned unchanged.
    /// </summary>
    public static Vector2 Snap(Node node, Vector2 point, float scale)
    {
        const float tolerance = 0.001f;
        var space = WindowTree.Space(node);
        var isScaled = MathF.Abs(space.M11 - 1) > tolerance || MathF.Abs(space.M22 - 1) > tolerance;
        var isRotated = MathF.Abs(space.M12) > tolerance;
        if (isScaled || isRotated)
            return point;

        var pixel = (space.Translation + point) * scale;
        var nearest = new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y));
        return nearest / scale - space.Translation;
    }

    /// <summary>
    /// Aligns a box to whole pixels. Its width and height are rounded as those of painted pictures are.
    /// </summary>
    public static Box Snap(Node node, in Box box, float scale)
    {
        var corner = Snap(node, new(box.Left, box.Top), scale);
        var width = Round(box.Width, scale);
        var height = Round(box.Height, scale);
        return new(corner.X, corner.Y - height, corner.X + width, corner.Y);
    }

    /// <summary>Rounds a length in units to whole pixels. The result is in units too.</summary>
    public static float Round(float length, float scale) => MathF.Round(length * scale) / scale;
}
