using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// The surface that widgets draw on. It is measured in window units, with the origin in the middle of the screen and y
/// pointing up.
/// </summary>
public interface ICanvas
{
    /// <summary>
    /// Physical pixels per window unit. Letters are painted for this scale and aligned to whole pixels.
    /// </summary>
    float Scale { get; }

    /// <summary>
    /// Changes when the canvas may have dropped pictures from its cache. While it stays the same, each letter that
    /// <see cref="Has"/> reported is still there.
    /// </summary>
    int Age { get; }

    /// <summary>
    /// Returns whether the canvas can draw a letter now. If not, the canvas starts to paint it, and can draw it some
    /// frames later.
    /// </summary>
    bool Has(Picture letter, Colour top, Colour bottom, Ink ink, Colour outline);

    /// <summary>
    /// Sets the transformation for everything drawn from now on: from a widget's own units to window units.
    /// </summary>
    void Place(in Matrix3x2 space);

    /// <summary>
    /// Draws a rectangular part of a picture into a box. Pictures are tinted with <paramref name="top"/>. Only letters
    /// also use <paramref name="bottom"/>, for a gradient from their top to their bottom, and
    /// <paramref name="outline"/>.
    /// </summary>
    void Quad(
        Picture picture,
        in Box box,
        in Part part,
        Colour top,
        Colour bottom,
        Ink ink = Ink.Plain,
        Colour outline = default
    );

    /// <summary>Draws a convex polygon, filled with a picture.</summary>
    void Shape(Picture picture, ReadOnlySpan<Corner> corners, Colour colour, Ink ink = Ink.Plain);

    /// <summary>
    /// Draws a creature in the 3D world, as the scene's camera sees it. There is no depth buffer: the caller draws
    /// distant creatures first.
    /// </summary>
    void Body(Relief body, in Matrix4x4 world, in ReliefPose pose, in Wash wash);

    /// <summary>
    /// Draws creatures as one picture into a box, so that they are faded, moved and clipped as a whole. The box's
    /// height shows as much of their world as the whole screen's height usually does.
    /// </summary>
    /// <param name="draw">Draws the creatures with <see cref="Body"/>, and nothing else.</param>
    void Scene(in Box box, Action<ICanvas> draw);

    /// <summary>
    /// Limits drawing to this box, in window units, until <see cref="PopClip"/>. Boxes that were pushed before still
    /// apply.
    /// </summary>
    void PushClip(in Box box);

    void PopClip();

    /// <summary>Multiplies the opacity of everything drawn until <see cref="PopAlpha"/>.</summary>
    void PushAlpha(float alpha);

    void PopAlpha();
}
