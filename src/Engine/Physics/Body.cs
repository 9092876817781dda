using System.Numerics;

namespace Dorvane.Engine.Physics;

/// <summary>
/// An upright box or a disc that notices what it touches. Standing still, or moved by whoever sets its Place, until IsFree lets weight and pushes move it.
/// Places, sizes and speeds are in window units.
/// </summary>
public sealed class Body
{
    /// <summary>Those that it touches now.</summary>
    internal readonly List<Body> Touching = [];

    /// <summary>A disc.</summary>
    public Body(string name, Vector2 place, float radius) => (Name, Place, Radius) = (name, place, radius);

    /// <summary>A box around its place.</summary>
    public Body(string name, Vector2 place, Vector2 size) => (Name, Place, Half) = (name, place, size / 2);

    /// <summary>A touch has begun, with this other body. Both are told.</summary>
    public event Action<Body>? Touched;

    public string Name { get; }

    public Vector2 Place { get; set; }

    public Vector2 Speed { get; set; }

    /// <summary>Moved by weight, pushes and bounces.</summary>
    public bool IsFree { get; init; }

    /// <summary>Free bodies bounce off it. Otherwise it only notices them.</summary>
    public bool IsSolid { get; init; }

    /// <summary>How strongly weight pulls: 1 is the usual rate, 0 lets it hang.</summary>
    public float Gravity { get; set; }

    /// <summary>The part of its speed that a free body keeps when it bounces.</summary>
    public float Bounce { get; init; }

    /// <summary>Switched off, it touches nothing and stays where it is.</summary>
    public bool IsOn { get; set; } = true;

    /// <summary>Where to draw it: between the last two steps, so that it runs smoothly at every frame rate.</summary>
    public Vector2 Seen { get; internal set; }

    internal Vector2 Before { get; set; }

    internal Vector2 Force { get; set; }

    /// <summary>Half of a box's size; nothing for a disc.</summary>
    private Vector2 Half { get; }

    /// <summary>A disc's; nothing for a box.</summary>
    private float Radius { get; }

    /// <summary>A force for one step, whatever the frame rate. All that come before it add up.</summary>
    public void Push(Vector2 force) => Force += force;

    internal void Tell(Body other) => Touched?.Invoke(other);

    /// <summary>How deep this lies in another body, below 0 for the distance between them, and the shortest way out.</summary>
    internal float Depth(Body other, out Vector2 way)
    {
        // Two boxes are a point in a box of both sizes, and discs make its corners round.
        var between = Place - other.Place;
        var outside = Vector2.Abs(between) - Half - other.Half;
        var side = new Vector2(between.X < 0 ? -1 : 1, between.Y < 0 ? -1 : 1);
        var reach = Radius + other.Radius;
        var corner = Vector2.Max(outside, Vector2.Zero);
        var distance = corner.Length();
        if (distance > 0)
        {
            way = corner / distance * side;
            return reach - distance;
        }
        way = outside.X > outside.Y ? new(side.X, 0) : new(0, side.Y);
        return reach - Math.Max(outside.X, outside.Y);
    }
}
