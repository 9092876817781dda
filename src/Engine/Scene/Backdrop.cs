using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>
/// A picture that fills the screen behind everything else. To shake it, change its node's position, in window units,
/// and scale.
/// </summary>
public sealed class Backdrop : Visual
{
    private Picture? m_Shown;

    public Picture? Picture
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            m_Shown = value?.AsWideAs(Stage.Width);
        }
    }

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Paints a picture on another thread before it is shown.</summary>
    public Task Prepare(Picture next) => Node.Stage?.Prepare(next.AsWideAs(Stage.Width)) ?? Task.CompletedTask;

    protected internal override void Draw(ICanvas canvas)
    {
        if (m_Shown is null)
            return;
        var middle = new Vector2(Node.Place.X, Node.Place.Y);
        var size = new Vector2(Stage.Width, Stage.Height) * Node.Scale.X;
        canvas.Quad(m_Shown, Box.Around(middle, size, pivot: new(0.5f)), Part.Whole, Colour, Colour);
    }
}
