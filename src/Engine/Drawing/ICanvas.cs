using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>What widgets draw on: window units, origin in the middle of the screen, y up.</summary>
public interface ICanvas
{
    /// <summary>Real pixels per unit. Letters are painted for it and sit on whole pixels.</summary>
    float Scale { get; }

    /// <summary>While it stays the same, the canvas can still show all that it could before.</summary>
    int Age { get; }

    /// <summary>Whether it can show a letter now. Otherwise it begins to paint it, and can do so some frames later.</summary>
    bool Has(Picture letter, Colour top, Colour bottom, Ink ink, Colour outline);

    /// <summary>Places all that follows: from a widget's own units to the window's.</summary>
    void Place(in Matrix3x2 space);

    /// <summary>An upright piece of a picture. The two colours tint its upper and lower edge; a letter also has an outline colour.</summary>
    void Quad(Picture picture, in Box box, in Part part, Colour top, Colour bottom, Ink ink = Ink.Plain, Colour outline = default);

    /// <summary>Any convex shape.</summary>
    void Shape(Picture picture, ReadOnlySpan<Corner> corners, Colour colour, Ink ink = Ink.Plain);

    /// <summary>
    /// A creature in the world in depth, seen by the scene's camera; draw the far ones first.
    /// </summary>
    void Body(Relief body, in Matrix4x4 world, in ReliefPose pose, in Wash wash);

    /// <summary>
    /// Creatures, as a picture of their own in a box: it fades, moves and is cut as a whole. The scene's camera sees as much from the box's lower edge to its
    /// upper as it usually does of the screen.
    /// </summary>
    /// <param name="draw">Draws bodies, nothing else.</param>
    void Scene(in Box box, Action<ICanvas> draw);

    /// <summary>Nothing outside this box of the window, nor outside those pushed before, is drawn until PopClip.</summary>
    void PushClip(in Box box);

    void PopClip();

    /// <summary>Fades all that follows until PopAlpha.</summary>
    void PushAlpha(float alpha);

    void PopAlpha();
}
