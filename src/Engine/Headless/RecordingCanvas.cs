/*
 * Turns draw calls into a list of pieces that tests can inspect. Quads, shapes and scenes go
 * through the transform that Place last set, while a body gets its position from Lens and ignores
 * that transform. Add then cuts the box to the innermost clip and stores it with the current
 * alpha. Each stack entry already includes the outer ones, so pushes and pops must pair up.
 */
using System.Numerics;
using System.Text;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Headless;

/// <summary>A canvas for tests: it records what is drawn, in window units, instead of drawing it.</summary>
public sealed class RecordingCanvas(float scale = 1) : ICanvas
{
    private readonly Stack<Box> m_Clips = [];
    private readonly Stack<float> m_Alphas = [];
    private Matrix3x2 m_Space = Matrix3x2.Identity;

    /// <summary>Something that was drawn.</summary>
    /// <param name="Box">Bounding box of its visible part, after clipping.</param>
    public readonly record struct Piece(string Name, Box Box, Colour Colour, Ink Ink, float Alpha);

    public float Scale => scale;

    /// <summary>Everything that was drawn, from the lowest to the topmost.</summary>
    public List<Piece> Pieces { get; } = [];

    /// <summary>All letters, in the order in which they were drawn.</summary>
    public string Letters =>
        Pieces
            .Where(piece => piece.Ink.HasFlag(Ink.Letter))
            .Aggregate(new StringBuilder(), (text, piece) => text.Append(piece.Name))
            .ToString();

    public int Age => 1;

    public bool Has(Picture letter, Colour top, Colour bottom, Ink ink, Colour outline) => true;

    public void Place(in Matrix3x2 space) => m_Space = space;

    /// <summary>
    /// Records only the top colour: a test can't see the part, the bottom colour or the outline.
    /// </summary>
    public void Quad(
        Picture picture,
        in Box box,
        in Part part,
        Colour top,
        Colour bottom,
        Ink ink = Ink.Plain,
        Colour outline = default
    ) => Add(picture.Name, box.Through(m_Space), top, ink);

    public void Shape(Picture picture, ReadOnlySpan<Corner> corners, Colour colour, Ink ink = Ink.Plain)
    {
        // Starts inverted, so that the first corner sets both bounds: transformed corners (2, 5)
        // and (4, 1) give low (2, 1) and high (4, 5).
        var low = new Vector2(float.PositiveInfinity);
        var high = new Vector2(float.NegativeInfinity);
        foreach (ref readonly var corner in corners)
        {
            var point = Vector2.Transform(corner.At, m_Space);
            low = Vector2.Min(low, point);
            high = Vector2.Max(high, point);
        }
        Add(picture.Name, new(low.X, low.Y, high.X, high.Y), colour, ink);
    }

    /// <summary>Records a box of 1 x 1 units around the creature's centre.</summary>
    public void Body(Relief body, in Matrix4x4 world, in ReliefPose pose, in Wash wash)
    {
        var centre = Lens.ToScreen(world.Translation);
        var box = Box.Around(centre, size: new(1), pivot: new(0.5f));
        Add("body", box, wash.Colour.WithAlpha(wash.Amount), Ink.Plain);
    }

    public void Scene(in Box box, Action<ICanvas> draw)
    {
        Add("scene", box.Through(m_Space), Colour.White, Ink.Plain);
        // The callback draws on this same canvas and may call Place, so the transform is put back
        // afterwards. Clips and alphas aren't: the callback must pop what it pushes.
        var space = m_Space;
        draw(this);
        m_Space = space;
    }

    public void PushClip(in Box box)
    {
        // The transform isn't applied here, so the box must already be in window units.
        var clip = m_Clips.TryPeek(out var outerClip) ? outerClip.Within(box) : box;
        m_Clips.Push(clip);
    }

    public void PopClip() => m_Clips.Pop();

    /// <summary>
    /// Stores the product: 0.5 pushed inside 0.5 gives 0.25.
    /// </summary>
    public void PushAlpha(float alpha) => m_Alphas.Push(CurrentAlpha() * alpha);

    public void PopAlpha() => m_Alphas.Pop();

    private float CurrentAlpha() => m_Alphas.TryPeek(out var alpha) ? alpha : 1;

    private void Add(string name, Box box, Colour colour, Ink ink)
    {
        if (m_Clips.TryPeek(out var clip))
            box = box.Within(clip);
        // A piece without visible area leaves no record, as if it was never drawn.
        if (box is { Width: > 0, Height: > 0 })
            Pieces.Add(new(name, box, colour, ink, CurrentAlpha()));
    }
}
