using System.Numerics;

namespace Dorvane.Bake.Look;

/// <summary>A part of a creature that moves as one. All lengths are pixels of the whole picture.</summary>
/// <param name="Joint">0 for what stays in its place.</param>
/// <param name="Thickness">Half the thickness at each pixel of the body's area.</param>
/// <param name="Lift">How far it lies off the middle plane: side fins sit on their flank, each flank has one.</param>
/// <param name="ShowsBothSides">The drawing shows the other flank's twin itself.</param>
/// <param name="Hinge">Where its joint is.</param>
public sealed record Piece(int Joint, Body Body, float[] Thickness, float Lift, bool ShowsBothSides, Vector2 Hinge);
