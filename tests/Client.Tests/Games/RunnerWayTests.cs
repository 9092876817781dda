/*
 * Searches for ways through the runner's obstacles without playing the game: SkellanBgFactory
 * moves the real pieces, ShapesOf turns them into boxes, and Flight computes the penguin's height
 * with the configured forces. The search keeps a set of flights that are still alive, doubles it
 * at each choice, drops those that touch a box and merges those that are nearly the same. A second
 * test runs the ground layer alone and checks its seams at two frame rates. Pieces and flights
 * must advance by the same time step, or the boxes and the heights would belong to different
 * moments.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Runner;
using Dorvane.Client.Resources;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests the obstacles that move towards the penguin.</summary>
public sealed class RunnerWayTests : IDisposable
{
    private const float Radius = 32;

    private readonly TestRole m_Role = new();

    private static tagSkellanConfig Config => RoleSkellan.Config;

    /// <summary>
    /// A force that acts for one physics step becomes a speed. UnitsOfWorld converts from the
    /// physics world to the stage's units, here and in the two values below.
    /// </summary>
    private static float Push => Config.MouseUpForce * Bodies.Length * Stage.UnitsOfWorld;

    private static float Weight => Config.PlayerGravityScale * 9.81f * Stage.UnitsOfWorld;

    private static float Hold => Config.UpSpeedAdd * Stage.UnitsOfWorld;

    public void Dispose() => m_Role.Dispose();

    /// <summary>
    /// A change to an obstacle's shape or to the configuration may leave no way through. So this tries all possible
    /// flights at once, up to the distance that earns a share of the pool. The player can press or release six times a
    /// second.
    /// </summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6)]
    public void There_is_always_a_way_through(int seed)
    {
        var (scene, pieces) = Make(Config.SkellanPillarConfigDic.Values, seed);
        var start = scene.At("Player").Place;
        List<Flight> flights = [new(start.Y, Push, false)];
        var time = 0f;
        while (Config.GetDistance(time) < Config.GetRewardConditions)
        {
            // Each flight goes on as it is, or the player presses or releases.
            flights = [.. flights, .. flights.Select(static flight => flight.Change())];
            for (var step = 0; step < 8; step++)
            {
                time += Bodies.Length;
                pieces.Update(Bodies.Length, (uint)(time / Config.ChangeSpeedtime));
                // The penguin keeps its place in x while the pieces move, so only boxes within its
                // radius of that x can touch it.
                var near = ShapesOf(scene)
                    .Where(shape => shape.Left < start.X + Radius && shape.Right > start.X - Radius)
                    .ToArray();
                flights = flights.ConvertAll(static flight => flight.Next());
                // Tests after every physics step and not only at the next choice, or a flight
                // could pass through a thin box in between.
                flights.RemoveAll(flight => near.Any(shape => Touches(shape, new(start.X, flight.Y))));
            }
            // Flights that are nearly the same would only multiply.
            flights = [.. flights.DistinctBy(static flight => ((int)flight.Y / 8, (int)flight.Rise / 60, flight.IsHeld))];
            Assert.True(flights.Count > 0, $"No way leads on after {Config.GetDistance(time):0} m.");
        }
    }

    [Theory, InlineData(20), InlineData(144)]
    public void The_ground_has_no_gap_and_its_far_pieces_are_gone(int rate)
    {
        var (scene, pieces) = Make([Config.SkellanPillarConfigDic[SkellanBgType.Bottom_Stone]], 1);
        // Thirty seconds, cut into long or short frames. The seams must not depend on how far a
        // piece moves in one frame.
        for (var frame = 0; frame < 30 * rate; frame++)
            pieces.Update(1f / rate, 2);
        var ground = ShapesOf(scene).OrderBy(static shape => shape.Left).ToList();
        // Sorted from left to right, each piece has to begin where the one before it ends.
        Assert.All(ground.Zip(ground.Skip(1)), static pair => Assert.Equal(pair.First.Right, pair.Second.Left, 0.01f));
        Assert.True(ground[0].Left < -Stage.Width / 2 && ground[^1].Right > Stage.Width / 2);
        // More pieces would mean that those that have left the screen are not removed.
        Assert.InRange(ground.Count, 5, 8);
    }

    private static (Node Scene, SkellanBgFactory Pieces) Make(IEnumerable<SkellanBgConfig> layers, int seed)
    {
        var scene = ResManager.Instance.LoadLayout(typeof(SkellanUI))!.CopyUnder(new()).At("Scene");
        var pieces = new SkellanBgFactory(
            layers, scene.At("Pieces"), scene.At("BgTop"), scene.At("BgBottom"), new(), new Random(seed)
        );
        pieces.Init();
        return (scene, pieces);
    }

    /// <summary>
    /// Goes from the two edges through their layers to the pieces and skips those without a Touch
    /// node. The height is the sum of edge, piece and the Touch node's offset, which is turned with
    /// the piece: after half a turn, an offset of 50 up counts as 50 down.
    /// </summary>
    private static IEnumerable<Box> ShapesOf(Node scene) =>
        from edge in (Node[])[scene.At("BgTop"), scene.At("BgBottom")]
        from piece in edge.Children.SelectMany(static layer => layer.Children)
        let shape = piece.Find("Touch")
        where shape is not null
        select Box.Around(
            new(piece.Place.X, edge.Place.Y + piece.Place.Y + Vector3.Transform(shape.Place, piece.Turn).Y),
            shape.Need<Widget>().Size,
            new(0.5f)
        );

    private static bool Touches(Box shape, Vector2 player)
    {
        // Clamping gives the point of the box that is nearest to the player. With the right side
        // at 100 and the player at 120 on the same level, the distance is 20, which is less than
        // the radius of 32, so they touch.
        var nearest = Vector2.Clamp(player, new(shape.Left, shape.Bottom), new(shape.Right, shape.Top));
        return Vector2.Distance(player, nearest) < Radius;
    }

    private sealed record Flight(float Y, float Rise, bool IsHeld)
    {
        /// <summary>The player presses, or releases if he was pressing.</summary>
        public Flight Change() => IsHeld ? new(Y, 0, false) : new(Y, Push, true);

        public Flight Next()
        {
            var lift = IsHeld ? Hold : 0;
            // Changes the speed first and then moves with the new speed. While the button is held,
            // the lift works against the weight.
            var rise = Rise + (lift - Weight) * Bodies.Length;
            return new(Y + rise * Bodies.Length, rise, IsHeld);
        }
    }
}
