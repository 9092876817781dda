using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>Darkens everything behind a window.</summary>
public sealed class Curtain : Visual
{
    /// <summary>
    /// Larger than the screen, so that it covers all of it even while the window is still growing as it opens.
    /// </summary>
    internal static readonly Box Everywhere = new(-4000, -4000, 4000, 4000);

    public Colour Colour { get; set; } = new(0, 12, 34, 150);

    protected internal override void Draw(ICanvas canvas) =>
        canvas.Quad(Node.Stage!.Gallery.Find("solid"), Everywhere, Part.Whole, Colour, Colour);
}
