using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Fits the screen of 1280 x 720 units into a window of any size, in pixels. The rest of the window stays black.
/// </summary>
public readonly record struct Letterbox(int Width, int Height)
{
    /// <summary>Pixels per unit.</summary>
    public float Scale
    {
        get
        {
            var scaleToWidth = Middle.X / (Stage.Width / 2);
            var scaleToHeight = Middle.Y / (Stage.Height / 2);
            return Math.Max(0.1f, Math.Min(scaleToWidth, scaleToHeight));
        }
    }

    /// <summary>
    /// The screen's centre in the window, rounded to a whole number. So it is always between two pixels, never on one:
    /// otherwise letters would be blurred in a window of odd size.
    /// </summary>
    private Vector2 Middle => new((Width + 1) / 2, (Height + 1) / 2);

    /// <summary>
    /// Converts a pixel of the window, counted from its top left, to window units, which are counted from the screen's
    /// centre, with y up.
    /// </summary>
    public Vector2 ToUnits(Vector2 pixel) => new Vector2(pixel.X - Middle.X, Height - Middle.Y - pixel.Y) / Scale;

    public Vector2 ToPixels(Vector2 units) => new(Middle.X + units.X * Scale, Height - Middle.Y - units.Y * Scale);

    /// <summary>
    /// Converts window units to GL's clip space, which runs from -1 to 1: x and y are the factors, z and w are added
    /// after them.
    /// </summary>
    internal Vector4 Projection =>
        new(2 * Scale / Width, 2 * Scale / Height, 2 * Middle.X / Width - 1, 2 * Middle.Y / Height - 1);
}
