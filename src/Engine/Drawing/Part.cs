using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// A rectangular part of a picture, in fractions of the picture's width and height, measured from its top left.
/// </summary>
public readonly record struct Part(float Left, float Top, float Right, float Bottom)
{
    public static readonly Part Whole = new(0, 0, 1, 1);
}

/// <summary>
/// A corner of a polygon: its position, and the point of the picture that is drawn there, in fractions of the picture's
/// size.
/// </summary>
public readonly record struct Corner(Vector2 At, Vector2 OfPicture);
