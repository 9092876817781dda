using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Runner;

/// <summary>One moving piece of the scenery, such as a pillar, a stone or a fish.</summary>
/// <param name="body">The area that the player can collide with; null for a piece without one, such as a ray of
/// light.</param>
/// <param name="touch">Centre of that area, relative to the centre of the piece.</param>
internal sealed class SkellanScroll(SkellanBgConfig config, Node node, int width, Body? body, Vector2 touch)
{
    public SkellanBgConfig Config => config;

    public Node Node => node;

    public Body? Body => body;

    public float X => node.Place.X;

    /// <summary>Where the next piece of the layer is placed, before its random gap.</summary>
    public float End => node.Place.X + width;

    /// <summary>True for the last piece of its layer. When it enters the window, the next one is added.</summary>
    public bool IsNewest { get; set; }

    public void MoveTo(Vector2 place)
    {
        node.Place = new(place, 0);
        body?.Place = SkellanBgFactory.PlaceInScene(node) + touch;
    }
}
