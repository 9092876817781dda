using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>A picture behind everything that fills the screen. Its node's place and scale, in window units, shake it.</summary>
public sealed class Backdrop : Visual
{
    public Picture? Picture { get; set; }

    public Colour Colour { get; set; } = Colour.White;

    protected internal override void Draw(ICanvas canvas)
    {
        if (Picture is null)
            return;
        var at = new Vector2(Node.Place.X, Node.Place.Y);
        canvas.Quad(Picture, Box.Around(at, new Vector2(Stage.Width, Stage.Height) * Node.Scale.X, new(0.5f)), Part.Whole, Colour, Colour);
    }
}
