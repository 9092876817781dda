using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Runner;

/// <summary>One piece that runs past: a pillar, a stone, a fish.</summary>
/// <param name="touch">What of it can be touched, seen from its middle; null for light.</param>
internal sealed class SkellanScroll(SkellanBgConfig config, Node node, int width, Body? body, Vector2 touch)
{
    public SkellanBgConfig Config => config;

    public Node Node => node;

    public Body? Body => body;

    public float X => node.Place.X;

    /// <summary>Where its chain goes on.</summary>
    public float End => node.Place.X + width;

    /// <summary>The last of its chain: the next one comes when it enters the window.</summary>
    public bool IsNewest { get; set; }

    public void MoveTo(Vector2 place)
    {
        node.Place = new(place, 0);
        body?.Place = SkellanBgFactory.InScene(node) + touch;
    }
}
