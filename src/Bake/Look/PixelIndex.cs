using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Finds pixels in arrays that contain only an area of the whole picture, row by row. X and y are positions in the
/// whole picture.
/// </summary>
internal static class PixelIndex
{
    /// <summary>Returns the index of a pixel, which must be in the area.</summary>
    public static int IndexOf(this SKRectI area, int x, int y)
    {
        var column = x - area.Left;
        var row = y - area.Top;
        return row * area.Width + column;
    }

    public static (int X, int Y) PixelAt(this SKRectI area, int index) =>
        (area.Left + index % area.Width, area.Top + index / area.Width);
}
