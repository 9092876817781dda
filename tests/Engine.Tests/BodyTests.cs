/*
 * Tests the physics of Bodies: free bodies that fall and are pushed, solid ones that stop them,
 * and bodies that code moves by hand. Add puts a body into m_Bodies and makes it note in m_Touched
 * whom it touched, so a touch between two added bodies leaves two names. xUnit makes a new object
 * for each test, so both fields start out empty.
 */
using System.Numerics;
using Dorvane.Engine.Physics;

namespace Dorvane.Engine.Tests;

public class BodyTests
{
    private readonly Bodies m_Bodies = new();
    private readonly List<string> m_Touched = [];

    [Theory, InlineData(20), InlineData(60), InlineData(144)]
    public void The_same_pushes_lead_to_the_same_place_at_every_frame_rate(int rate)
    {
        // The places are compared without any tolerance, so the length of a frame must not leak
        // into the result. The touches of both runs are in one list, hence Distinct.
        Assert.Equal(Fall(50), Fall(rate));
        Assert.Equal(["Peg", "Floor"], m_Touched.Distinct().Except(["Ball"]));
    }

    [Fact]
    public void A_push_lifts_against_weight_and_a_body_without_weight_hangs_still()
    {
        var figure = Add(new("Figure", default, size: new(60, 40)) { IsFree = true });
        m_Bodies.Step(0.2f);
        // No gravity was set, so the body must not move at all.
        Assert.Equal(default, figure.Place);

        figure.Gravity = 0.5f;
        figure.Push(new(0, 80));
        var highest = 0f;
        for (var frame = 0; frame < 60; frame++)
        {
            m_Bodies.Step(0.01f);
            // Keeps the top of the flight, since the body may already be sinking when the 60
            // frames are over.
            highest = Math.Max(highest, figure.Seen.Y);
        }
        Assert.InRange(highest, 88, 96);
    }

    [Fact]
    public void Bodies_that_code_moves_report_each_touch_once_when_it_begins()
    {
        var sweep = Add(new("Sweep", new(-300, 0), size: new(40, 400)));
        Add(new("Bottle", default, radius: 20));
        Add(new("Far", new(0, 900), radius: 20));

        // Sweep and Bottle overlap while their centres are less than 20 + 20 apart, which lasts
        // for several steps but counts as one touch. The second round starts at -300, out of
        // reach, so the touch begins anew. Far is at 900, beyond the sweep's half height of 200.
        for (var round = 0; round < 2; round++)
            for (var x = -300; x <= 300; x += 20)
            {
                sweep.Place = new(x, 0);
                m_Bodies.Step(0.02f);
            }
        Assert.Equal(["Sweep", "Bottle", "Sweep", "Bottle"], m_Touched);

        // The sweep now lies right on the bottle, but it is switched off and must not report
        // anything.
        sweep.IsOn = false;
        sweep.Place = default;
        m_Bodies.Step(0.02f);
        Assert.Equal(4, m_Touched.Count);
    }

    [Fact]
    public void A_body_that_comes_to_rest_touches_its_ground_once_and_fast_ones_do_not_pass_through()
    {
        var stone = Add(new("Stone", new(0, 500), size: new(30, 30)) { IsFree = true, Gravity = 2 });
        Add(new("Ground", default, size: new(400, 12)) { IsSolid = true });
        stone.Speed = new(0, -2000);
        for (var frame = 0; frame < 200; frame++)
            m_Bodies.Step(0.02f);

        // The stone rests with its centre at half its own height plus half the ground's: 15 + 6 =
        // 21.
        Assert.Equal(21, stone.Place.Y, 0.1);
        Assert.Equal(["Stone", "Ground"], m_Touched);
    }

    private Vector2 Fall(int rate)
    {
        // A test calls this method twice, and bodies left from the first run would get in the way.
        m_Bodies.Clear();
        var ball = Add(new("Ball", new(0, 300), radius: 16) { IsFree = true, Gravity = 1, Bounce = 0.5f });
        Add(new("Peg", new(4, 100), radius: 10) { IsSolid = true });
        Add(new("Floor", new(0, -200), size: new(2000, 40)) { IsSolid = true });
        ball.Touched += other => ball.Push(other.Name == "Peg" ? new(40, 0) : default);
        // Makes two seconds at each rate: 100 steps of 0.02 at 50, or 288 shorter ones at 144.
        for (var frame = 0; frame < 2 * rate; frame++)
            m_Bodies.Step(1f / rate);
        return ball.Place;
    }

    private Body Add(Body body)
    {
        body.Touched += other => m_Touched.Add(other.Name);
        return m_Bodies.Add(body);
    }
}
