/*
 * Drives a PathController along short test paths and checks its Time, which runs from 0 to 1 over
 * the path, and its speed. On sets up a controller for one path and speed, and the tests then move
 * it on with Update or AddElapsedTime. Stops and taunts hold Time still while the seconds pass,
 * and slow-downs stretch it.
 */
using System.Numerics;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

public class PathTests
{
    /// <summary>
    /// The way is 600 units long, from X -300 to 300. Speed 1 makes 30 units a second, which takes
    /// 20 seconds, and speed 2.5 makes 75, which takes 8.
    /// </summary>
    [Theory]
    [InlineData(1, 20)]
    [InlineData(2.5f, 8)]
    public void A_crossing_takes_the_way_by_thirty_times_the_speed(float speed, float seconds)
    {
        var fish = On(Aquarium.Way(), speed);

        fish.AddElapsedTime(seconds / 2);
        Assert.Equal(0.5f, fish.Time, 0.001f);
        fish.AddElapsedTime(seconds / 2);
        Assert.Equal(1, fish.Time, 0.002f);
        fish.Update(1);
        Assert.Equal(300, fish.Position.X, 0.001f);
    }

    /// <summary>
    /// A frame of 2 seconds is longer than the whole stop of 1.5, so one update must be able to end
    /// the stop and swim on with the time left over.
    /// </summary>
    [Theory, InlineData(1 / 144f), InlineData(1 / 60f), InlineData(0.05f), InlineData(2)]
    public void Slow_and_fast_machines_agree_where_a_fish_is(float frame)
    {
        var path = Aquarium.Way(PathEventType.EVENT_STAY, 1500);
        var fish = On(path, 1);

        // The limit is just below 12 so that rounding in the sum cannot add one more frame.
        for (var time = 0f; time < 11.999f; time += frame)
            fish.Update(frame);

        // In 12 seconds the fish swims for 10.5, and stays where it is for 1.5.
        Assert.Equal(10.5f / 20, fish.Time, 0.004f);
    }

    [Fact]
    public void A_taunt_lasts_as_often_as_the_path_says()
    {
        var fish = On(Aquarium.Way(PathEventType.EVENT_LAUGH, 2), 1, laughTime: 0.8f);
        var before = 0f;
        var taunting = 0f;
        while (fish.Time < 0.66f)
        {
            fish.Update(0.02f);
            before += 0.02f;
            if (fish.PathEvent.IsActiveLaugh)
                taunting += 0.02f;
        }

        // Two taunts of 0.8 seconds take 1.6. Swimming to 0.66 takes 0.66 * 20 = 13.2 seconds, so
        // 14.8 pass in total.
        Assert.Equal(1.6f, taunting, 0.03f);
        Assert.Equal(0.66f * 20 + 1.6f, before, 0.05f);
    }

    [Theory]
    [InlineData(PathEventType.EVENT_STAY, 0, 0.8f)]
    [InlineData(PathEventType.EVENT_LAUGH, 0, 0.8f)]
    [InlineData(PathEventType.EVENT_LAUGH, 3, 0)]
    [InlineData((PathEventType)9, 500, 0.8f)]
    public void What_takes_no_time_holds_nobody_up(PathEventType what, ushort times, float laughTime)
    {
        var fish = On(Aquarium.Way(what, times), 1, laughTime);

        for (var i = 0; i < 500; i++)
            fish.Update(0.02f);

        // 500 updates of 0.02 make 10 seconds, exactly half of the 20-second crossing, so any time
        // lost at the node would show.
        Assert.Equal(0.5f, fish.Time, 0.002f);
    }

    /// <summary>
    /// The factor falls for 0.5 seconds, holds for 2 and recovers for 1. At 3 seconds it is halfway
    /// through the recovery: 0.2 + 0.8 / 2 = 0.6.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 0.6f)] // halfway down to 0.2
    [InlineData(1, 0.2f)]
    [InlineData(3, 0.6f)] // halfway back to 1
    [InlineData(4, 1)]
    public void A_slow_down_falls_holds_and_recovers(float seconds, float factor)
    {
        var fish = On(Aquarium.Way(), 1);
        var speed = fish.TimeController.Speed;

        fish.TimeController.AddSkillTimeScaling(new(0.2f, 0.5f, 2, 1), FISH_DELAY_TYPE.DELAY_SKILL);
        for (var i = 0; i < seconds * 100; i++)
            fish.Update(0.01f);

        Assert.Equal(factor, fish.TimeController.Speed / speed, 0.02f);
    }

    [Fact]
    public void A_path_that_starts_straight_up_lets_all_fish_start_at_once()
    {
        var up = new PathLinearInterpolator(
            [default],
            [new(Vector3.Zero, Quaternion.Identity, 1, 0), new(Vector3.UnitY, Quaternion.Identity, 1, 0)],
            100
        );

        // The first step of this path makes no headway in X, so a distance of 50 along X has no
        // matching time, and 0 is the answer. On the ordinary way, -30 of 600 units gives -0.05.
        Assert.Equal(0, up.GetPathTimeByDist(0, -50));
        Assert.Equal(-0.05f, Aquarium.Way().GetPathTimeByDist(0, -30), 0.001f);
    }

    private static PathController On(PathLinearInterpolator path, float speed, float laughTime = 0)
    {
        var fish = new PathController();
        fish.ResetController(path, speed, 0, laughTime);
        return fish;
    }
}
