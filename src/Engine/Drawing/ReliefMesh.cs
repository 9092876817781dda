using System.Numerics;
using System.Runtime.InteropServices;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// The mesh of a creature's body: x runs from tail to head, y up, z sideways, and its longer side is 1. Both flanks
/// show the same picture. Seen from outside, triangles are anticlockwise if the z axis points towards the viewer. In
/// the game's 3D world it points away, which makes them clockwise.
/// </summary>
/// <param name="Indices">
/// The whole creature four times, each time in another order: the flank at -z first, tail first; +z first, tail first;
/// -z first, head first; +z first, head first. With the order that draws distant triangles first, a creature needs no
/// depth buffer and its soft edges blend correctly.
/// </param>
public sealed record ReliefMesh(ReliefCorner[] Corners, ushort[] Indices)
{
    public const int Orders = 4;

    /// <summary>Number of indices for drawing the creature once.</summary>
    public int Count => Indices.Length / Orders;

    /// <summary>Returns where in <see cref="Indices"/> the order begins that draws distant triangles first.</summary>
    /// <param name="nearIsPlus">Whether the flank at +z is nearer to the viewer.</param>
    /// <param name="nearIsHead">Whether the head is nearer to the viewer than the tail.</param>
    public int From(bool nearIsPlus, bool nearIsHead)
    {
        var flankOrder = nearIsPlus ? 0 : 1;
        var lengthOrder = nearIsHead ? 0 : 2;
        return Count * (flankOrder + lengthOrder);
    }
}

/// <param name="Side">The flank: 1 at +z, -1 at -z.</param>
/// <param name="Joint">Number of the joint that moves this corner, from 1; 0 if none does.</param>
/// <param name="Reach">How far the corner moves out of the picture's plane when its joint folds by 90 degrees.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct ReliefCorner(Vector3 Place, Vector2 OfPicture, float Side, float Joint, float Reach);
