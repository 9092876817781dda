using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>A piece of a picture, as shares of its width and height, counted from its top left.</summary>
public readonly record struct Part(float Left, float Top, float Right, float Bottom)
{
    public static readonly Part Whole = new(0, 0, 1, 1);
}

/// <summary>A corner of a free shape: where it lies, and which point of the picture lies there.</summary>
public readonly record struct Corner(Vector2 At, Vector2 OfPicture);
