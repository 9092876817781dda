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
        const float nearly = 0.001f;
        var space = WindowTree.Space(node);
        if (MathF.Abs(space.M11 - 1) > nearly || MathF.Abs(space.M22 - 1) > nearly || MathF.Abs(space.M12) > nearly)
            return point;
        var pixel = (space.Translation + point) * scale;
        return new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) / scale - space.Translation;
    }

    /// <summary>
    /// Aligns a box to whole pixels. Its width and height are rounded as those of painted pictures are.
    /// </summary>
    public static Box Snap(Node node, in Box box, float scale)
    {
        var corner = Snap(node, new(box.Left, box.Top), scale);
        return new(
            corner.X,
            corner.Y - MathF.Round(box.Height * scale) / scale,
            corner.X + MathF.Round(box.Width * scale) / scale,
            corner.Y
        );
    }
}
