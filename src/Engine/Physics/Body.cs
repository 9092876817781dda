using System.Numerics;

namespace Dorvane.Engine.Physics;

/// <summary>
/// A box or disc in the physics simulation that notices which other bodies it touches. Gravity, forces and bounces only
/// move it if <see cref="IsFree"/> is set; otherwise it stays where <see cref="Place"/> puts it. Positions, sizes and
/// speeds are in window units. Boxes don't rotate.
/// </summary>
public sealed class Body
{
    /// <summary>The bodies that this one touches now.</summary>
    internal readonly List<Body> Touching = [];

    /// <summary>Creates a disc.</summary>
    public Body(string name, Vector2 place, float radius)
    {
        Name = name;
        Place = place;
        Radius = radius;
    }

    /// <summary>Creates a box whose middle is at <paramref name="place"/>.</summary>
    public Body(string name, Vector2 place, Vector2 size)
    {
        Name = name;
        Place = place;
        HalfSize = size / 2;
    }

    /// <summary>This body has begun to touch another one. Both raise the event.</summary>
    public event Action<Body>? Touched;

    public string Name { get; }

    public Vector2 Place { get; set; }

    public Vector2 Speed { get; set; }

    /// <summary>Whether gravity, forces and bounces move this body.</summary>
    public bool IsFree { get; init; }

    /// <summary>Whether free bodies bounce off this one. If not, they pass through, and it only notices them.</summary>
    public bool IsSolid { get; init; }

    /// <summary>Factor for gravity: 1 is normal, 0 is none.</summary>
    public float Gravity { get; set; }

    /// <summary>Fraction of its speed that a free body keeps when it bounces.</summary>
    public float Bounce { get; init; }

    /// <summary>If false, the body touches nothing and stays where it is.</summary>
    public bool IsOn { get; set; } = true;

    /// <summary>
    /// Where to draw the body. This is between the positions of the last two steps, so that it moves smoothly at every
    /// frame rate.
    /// </summary>
    public Vector2 Seen { get; internal set; }

    /// <summary>Position before the last simulation step.</summary>
    internal Vector2 PlaceBefore { get; set; }

    internal Vector2 Force { get; set; }

    /// <summary>Half of a box's size; 0 for a disc.</summary>
    private Vector2 HalfSize { get; }

    /// <summary>Radius of a disc; 0 for a box.</summary>
    private float Radius { get; }

    /// <summary>
    /// Applies a force for one simulation step, whatever the frame rate. All forces applied before that step add up.
    /// </summary>
    public void Push(Vector2 force) => Force += force;

    internal void RaiseTouched(Body other) => Touched?.Invoke(other);

    /// <summary>
    /// Returns how deep this body is inside another one. If they are apart, returns the distance between them as a
    /// negative number.
    /// </summary>
    /// <param name="wayOut">Direction of the shortest way out of the other body.</param>
    internal float Depth(Body other, out Vector2 wayOut)
    {
        // Shrinks this body to a point, and enlarges the other one to a box with both sizes: the distance stays the
        // same. The point is measured from the middle of that box.
        var point = Place - other.Place;
        // Which side of the box's middle the point is on: 1 at the right and above, -1 at the left and below.
        var side = new Vector2(point.X < 0 ? -1 : 1, point.Y < 0 ? -1 : 1);
        // How far the point is beyond the box's edges, horizontally and vertically; negative if it is between them.
        var beyondEdges = Vector2.Abs(point) - HalfSize - other.HalfSize;

        // The box doesn't include the radii of discs, which round its corners and bring the bodies closer together.
        var radii = Radius + other.Radius;
        var gap = Vector2.Max(beyondEdges, Vector2.Zero);
        var distance = gap.Length();
        var isOutside = distance > 0;
        if (isOutside)
        {
            wayOut = gap / distance * side;
            return radii - distance;
        }

        // The point is inside the box, and the shortest way out leads over the nearest edge. Neither number is positive
        // here, and the larger one belongs to that edge.
        wayOut = beyondEdges.X > beyondEdges.Y ? new(side.X, 0) : new(0, side.Y);
        return radii - Math.Max(beyondEdges.X, beyondEdges.Y);
    }
}
