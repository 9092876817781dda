using System.Numerics;
using System.Runtime.InteropServices;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// A creature's body: x from tail to head, y up, z out of its two flanks, its longer side 1.
/// Both flanks show the same picture. Seen from outside, corners run anticlockwise where z comes towards the viewer.
/// </summary>
/// <param name="Indices">
/// Four lists of the same triangles, one behind the other: the flank at -z first, tail first; +z first, tail first; -z first, head first;
/// +z first, head first. Drawn far to near, a creature needs no depth buffer and its soft edges blend rightly.
/// </param>
public sealed record ReliefMesh(ReliefCorner[] Corners, ushort[] Indices)
{
    public const int Orders = 4;

    /// <summary>Indices of one whole creature.</summary>
    public int Count => Indices.Length / Orders;

    /// <summary>Where the right list begins, for an eye that sees the creature from this side.</summary>
    public int From(bool nearIsPlus, bool nearIsHead) => Count * ((nearIsPlus ? 0 : 1) + (nearIsHead ? 0 : 2));
}

/// <param name="Side">1 or -1: the flank.</param>
/// <param name="Joint">Which joint moves it; 0 stays.</param>
/// <param name="Reach">How far it moves out of the picture's plane when its joint folds.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct ReliefCorner(Vector3 Place, Vector2 OfPicture, float Side, float Joint, float Reach);
