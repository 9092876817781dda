/*
 * Launches schools of fish in a simulated sea and checks which ids they get, where they swim, what
 * a table that joins later is told of them, and which fish a cannon or a touch picks. Launch
 * starts a layout at a given age, Step moves time on, and m_Sea.Fish is then asked for the
 * outcome. At speed 1 the crossing takes 20 seconds, and the stop set up here adds 2, so a fish
 * that nothing slows down reaches its end after 22 seconds.
 */
using System.Numerics;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

public class FishManagerTests
{
    private readonly Aquarium m_Sea = new(PathEventType.EVENT_STAY, 2000);

    [Fact]
    public void Ids_begin_again_at_zero_within_a_launch()
    {
        // Layout 1 launches three fish. Their ids run 65534, 0, 1, so 65535 is skipped when the
        // count wraps.
        m_Sea.Launch(layout: 1, id: 65534);

        Assert.Equal([65534, 0, 1], m_Sea.Fish.FishList.Select(fish => (int)fish.FishID));
    }

    [Fact]
    public void A_fish_that_nobody_can_make_uses_up_its_id()
    {
        GroupData[] schools =
        [
            new() { FishIndex = 77, Speed = 1, PosList = [default] },
            new() { FishIndex = 0, Speed = 1, PosList = [default] },
        ];
        // Index 77 yields no fish, so id 5 stays empty, but the school after it still gets 6 and
        // not 5.
        m_Sea.Paths.Groups = [new() { PathList = [0], GroupDataArray = schools }];

        Assert.Null(m_Sea.Launch(id: 5));
        Assert.NotNull(m_Sea.Fish.FindFishByID(6));
    }

    [Fact]
    public void A_school_keeps_its_shape_and_is_turned_over_for_the_far_seats()
    {
        m_Sea.Fish.Inversion = true;
        var first = m_Sea.Launch(age: 4);
        m_Sea.Step(0.02f);

        // At speed 1 a fish covers 30 units a second, so after 4.02 seconds X is -300 + 120.6 =
        // -179.4. The second fish follows one second, or 30 units, behind.
        Assert.Equal(new(-300 + 4.02f * 30, -12, 505), first.Position, Near(1));
        Assert.Equal(new(-300 + 3.02f * 30, 0, 500), m_Sea.Fish.FindFishByID(2)!.Position, Near(1));
    }

    [Fact]
    public void A_taken_id_stays_with_its_fish_until_that_one_only_fades()
    {
        var old = m_Sea.Launch();
        m_Sea.Step(1);
        Assert.Same(old, m_Sea.Launch());

        // The two steps add up to 22.1 seconds, just past the end of the path at 22.
        m_Sea.Step(21.1f);
        Assert.True(old.IsDelay);
        Assert.NotSame(old, m_Sea.Launch());
    }

    [Fact]
    public void Late_commands_still_learn_what_a_fish_was()
    {
        var fish = m_Sea.Launch(layout: 1);
        m_Sea.Step(23);

        Assert.Equal(0, m_Sea.Fish.FishNum);
        // For a fish that has gone, FindFish still gives its type, with null for the fish, and
        // logs nothing. An id that was not launched gives an invalid type and one log entry.
        Assert.Equal(new(1, null), m_Sea.Fish.FindFish(fish.FishID));
        Assert.Empty(m_Sea.Log);
        Assert.False(m_Sea.Fish.FindFish(999).IsValidFishType);
        Assert.Single(m_Sea.Log);
    }

    /// <summary>
    /// A player who joins or returns must see each fish where all others see it: before, during and after a stop on its
    /// path, while it is slowed down, and if the hall describes it while his room is still loading.
    /// </summary>
    [Theory]
    [InlineData(0, 1.7f, false, 0.02f)]
    [InlineData(0, 6.2f, false, 0.02f)]
    [InlineData(0, 7.2f, false, 0.02f)]
    [InlineData(1, 7.2f, false, 0.02f)]
    [InlineData(1, 10, false, 0.02f)]
    [InlineData(1, 3, true, 0.02f)]
    [InlineData(0, 6.2f, false, 3)]
    [InlineData(1, 3, true, 2)]
    public void A_fish_goes_on_alike_at_a_table_that_is_told_of_it(ushort layout, float seconds, bool isSlow, float age)
    {
        m_Sea.Launch(layout);
        m_Sea.Step(seconds);
        if (isSlow)
            foreach (var fish in m_Sea.Fish.FishList)
                fish.AddOpt(new FishOptReduction(1, new(0.2f, 0.5f, 2, 1)));
        // A slow-down takes 0.5 seconds to fall and then holds for 2, so the fish are described
        // 0.2 seconds into the hold.
        m_Sea.Step(0.7f);

        var newcomer = new Aquarium(PathEventType.EVENT_STAY, 2000);
        foreach (var fish in m_Sea.Fish.DescribeFish())
            newcomer.Fish.LaunchFishByAsycScene(fish, age);
        // The newcomer has been told that the description is this old, so the first sea must live
        // through the same time before the two can be compared.
        m_Sea.Step(age);

        for (var i = 0; i < 5; i++)
        {
            m_Sea.Step(1);
            newcomer.Step(1);
            Assert.Equal(m_Sea.Fish.FishNum, newcomer.Fish.FishNum);
            foreach (var fish in m_Sea.Fish.FishList)
                Assert.Equal(fish.Position, newcomer.Fish.FindFishByID(fish.FishID)!.Position, Near(1));
        }
    }

    /// <summary>
    /// Both bytes of PathIdx are tried out of range, 0x0100 in the high one and 0x0002 in the low
    /// one. Layout 1 launches three fish, so place 3 is one past the last.
    /// </summary>
    [Theory]
    [InlineData(9, 0, 0)]
    [InlineData(0, 0, 0x0100)]
    [InlineData(0, 0, 0x0002)]
    [InlineData(0, 5, 0)]
    [InlineData(1, 0, 3)]
    public void A_fish_that_this_sea_cannot_hold_is_left_out(ushort group, ushort path, ushort place)
    {
        m_Sea.Fish.LaunchFishByAsycScene(
            new() { FishID = 1, GroupID = group, PathGroup = path, PathIdx = place },
            0
        );

        Assert.Equal(0, m_Sea.Fish.FishNum);
    }

    [Fact]
    public void Cannons_aim_at_the_most_valuable_fish_and_then_at_the_nearest()
    {
        var left = new Vector2(100, 0);
        m_Sea.Launch(layout: 0, id: 1, age: 10);
        m_Sea.Step(0.02f);
        Assert.Equal(2, m_Sea.Fish.GetFishBySortGold(left, default));

        m_Sea.Launch(layout: 1, id: 10, age: 12);
        m_Sea.Step(0.02f);
        Assert.InRange(m_Sea.Fish.GetFishBySortGold(left, default), 10, 12);

        // Caught fish no longer count as targets, so the choice falls back to the nearest of the
        // cheaper ones.
        foreach (var id in (ushort[])[10, 11, 12])
            m_Sea.Fish.FindFishByID(id)!.Catch(new(), 0);
        Assert.Equal(2, m_Sea.Fish.GetFishBySortGold(left, default));
    }

    /// <summary>Fish IDs start again at 0 after the highest one, but for cannons 0 means "no fish".</summary>
    [Fact]
    public void A_fish_that_cannot_be_followed_does_not_hide_the_others()
    {
        m_Sea.Launch(layout: 1, id: 0, age: 12);
        m_Sea.Step(0.02f);
        Assert.Equal(1, m_Sea.Fish.GetFishBySortGold(default, default));
    }

    [Fact]
    public void A_touch_finds_the_foremost_body_under_it()
    {
        var small = m_Sea.Launch(layout: 0, id: 1, age: 12);
        m_Sea.Launch(layout: 1, id: 10, age: 12);
        m_Sea.Step(0.02f);
        // The big fish are moved by hand, 100 units behind the small one. No step may follow
        // before the touches, because it would move the fish along their paths again.
        foreach (var big in m_Sea.Fish.FishList.Where(fish => fish.FishType == 1))
            big.Position = small.Position + new Vector3(0, 0, 100);

        // At depth 500 a unit is four pixels, so the small fish covers 80 x 40 pixels. The big one behind it covers 340
        // x 170.
        Assert.Equal(1, m_Sea.Fish.GetFishIDByScreenPoint(small.ScreenPos + new Vector2(38, 0)));
        // The point (38, 15) lies inside the 80 x 40 box but misses the small fish, so the body is
        // rounder than its box: for an ellipse, (38/40)² + (15/20)² is about 1.47, which is more
        // than 1. Any of the three big fish may answer, as they share one place.
        Assert.InRange(m_Sea.Fish.GetFishIDByScreenPoint(small.ScreenPos + new Vector2(38, 15)), 10, 12);
        Assert.Equal(0, m_Sea.Fish.GetFishIDByScreenPoint(small.ScreenPos + new Vector2(0, 120)));
    }

    /// <summary>
    /// Values within the distance count as equal, so their hash codes must be equal too. The
    /// constant 0 ensures that.
    /// </summary>
    private static IEqualityComparer<Vector3> Near(float distance) =>
        EqualityComparer<Vector3>.Create((one, other) => Vector3.Distance(one, other) <= distance, _ => 0);
}
