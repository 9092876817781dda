using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Darkens the whole screen except for <see cref="Hole"/>, where the player is to look.</summary>
public sealed class TutorialMask : Visual
{
    private const float Far = 4000;

    private static readonly Colour m_Dark = new(0, 12, 34, 150);

    public Box Hole { get; set; }

    protected override void Draw(ICanvas canvas)
    {
        var solid = Node.Stage!.Gallery.Find("solid");
        ReadOnlySpan<Box> around =
        [
            // Left, bottom, right and top.
            new(-Far, Hole.Top, Far, Far), // above
            new(-Far, -Far, Far, Hole.Bottom), // below
            new(-Far, Hole.Bottom, Hole.Left, Hole.Top), // left
            new(Hole.Right, Hole.Bottom, Far, Hole.Top), // right
        ];
        foreach (ref readonly var box in around)
            canvas.Quad(solid, box, Part.Whole, m_Dark, m_Dark);
    }
}
