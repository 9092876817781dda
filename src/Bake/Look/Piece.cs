using System.Numerics;

namespace Dorvane.Bake.Look;

/// <summary>A part of a creature that moves as one. All lengths are in pixels of the whole picture.</summary>
/// <param name="Joint">Number of the joint that moves the piece; 0 if it doesn't move.</param>
/// <param name="Thickness">Half the thickness at each pixel of the body's area.</param>
/// <param name="Lift">Distance from the creature's middle plane. Side fins are attached to the flanks, one on each;
/// other pieces have 0.</param>
/// <param name="HasFarTwin">Whether the drawing also contains the matching piece of the far flank, so that this one
/// isn't mirrored.</param>
/// <param name="Hinge">Position of the joint.</param>
public sealed record Piece(int Joint, Body Body, float[] Thickness, float Lift, bool HasFarTwin, Vector2 Hinge)
{
    public bool IsSideFin => Lift > 0;
}
