using System.Numerics;
using Dorvane.Client.Scene;
using static Dorvane.Client.Scene.FireControl;

namespace Dorvane.Client.Tests;

public class CannonTests
{
    private const float Frame = 1 / 60f;

    private static readonly Gun m_Gun = new(IsUsable: true, IsOwned: true, Interval: 0.2f, CrazyAsked: 1, Rate: 2);

    private readonly FireControl m_Fire = new();

    /// <summary>The server turns the cannons by the same numbers, so the conversion is part of the protocol.</summary>
    [Theory]
    [InlineData(0, 200, true, 0)]
    [InlineData(100, 100, true, -16383)]
    [InlineData(-900, 1, true, 30946)]
    [InlineData(900, 1, true, -30946)]
    [InlineData(-5, -300, true, 30946)]
    [InlineData(0, -300, true, 0)]
    [InlineData(-100, -100, false, 16383)]
    public void A_cannon_points_at_the_finger_as_far_as_it_turns(float right, float up, bool isAtBottom, short wire)
    {
        var direction = Aim.Towards(new Vector2(right, up), isAtBottom);

        Assert.Equal(wire, Aim.ToWire(Aim.Angle(direction, isAtBottom)));
    }

    [Theory]
    [InlineData(true, false, false, false, true)]
    [InlineData(true, false, true, false, false)]
    [InlineData(true, false, false, true, false)]
    [InlineData(false, true, false, true, true)]
    [InlineData(false, true, true, false, false)]
    [InlineData(false, false, false, false, false)]
    public void A_window_stops_the_finger_and_a_pressed_button_stops_all_fire(
        bool isTouching,
        bool isAuto,
        bool isOnWidget,
        bool hasPopUp,
        bool fires
    ) =>
        Assert.Equal(
            fires ? Wish.Shoot : Wish.None,
            Step(1, m_Gun, 1000, new(isTouching, isAuto, isOnWidget, hasPopUp)).Wish
        );

    /// <summary>
    /// Shots of rapid fire are a little further apart, and the wait for the next shot starts again when the hall
    /// confirms one late.
    /// </summary>
    [Fact]
    public void Shots_keep_their_distance()
    {
        var gun = m_Gun with { CrazyAsked = 5 };
        Assert.Equal(10, Enumerable.Range(0, 190).Count(_ => Step(Frame, gun, 1000).Wish == Wish.Shoot));

        Step(1, gun, 1000);
        Step(0.2f, gun, 1000);
        m_Fire.Fired();
        Assert.Equal(Wish.None, Step(0.2f, gun, 1000).Wish);
        Assert.Equal(Wish.Shoot, Step(0.2f, gun, 1000).Wish);
    }

    /// <summary>
    /// The rates are 1, 5, 20 and 100, the cannon doubles the price of a shot, and the lowest rate in this room is 5.
    /// </summary>
    [Theory]
    [InlineData(3, 1, 200, Wish.Shoot, 3)]
    [InlineData(3, 1, 199, Wish.LowerRate, 2)]
    [InlineData(3, 5, 999, Wish.LowerRate, 2)]
    [InlineData(3, 1, 39, Wish.LowerRate, 1)]
    [InlineData(3, 1, 9, Wish.HintAtGold, 3)]
    [InlineData(1, 1, 9, Wish.HintAtGold, 1)]
    public void Who_runs_short_of_gold_shoots_for_less(byte rate, byte crazy, uint gold, Wish wish, byte asked) =>
        Assert.Equal((wish, asked), Step(1, m_Gun with { Rate = rate }, gold, crazy: crazy));

    /// <summary>
    /// The player holds the trigger for two minutes. Too many requests would break the connection, and too many hints
    /// would annoy him.
    /// </summary>
    [Theory]
    [InlineData(true, Wish.HintAtGold, 2)]
    [InlineData(false, Wish.PlainCannon, 120)]
    public void What_cannot_be_fired_is_told_seldom(bool isOwned, Wish wish, int times)
    {
        var gun = m_Gun with { IsOwned = isOwned, IsUsable = isOwned };
        var wishes = Enumerable
            .Range(0, 119 * 60)
            .Select(_ => Step(Frame, gun, 0).Wish)
            .Where(one => one != Wish.None)
            .ToList();

        Assert.All(wishes, one => Assert.Equal(wish, one));
        Assert.InRange(wishes.Count, times - 3, times);
    }

    [Fact]
    public void A_gauge_without_a_measure_is_full()
    {
        var pool = new EnergyPool(new() { Energy = 300, LaserCDTime = 2 });
        pool.UpdateEnergyPool(1500, 10);
        Assert.Equal((0.5f, false), (pool.FillAmount, pool.Full));
        pool.UpdateEnergyPool(0, 0);
        Assert.True(pool.Full);
    }

    private (Wish Wish, byte Rate) Step(float seconds, in Gun gun, uint gold, Hands? hands = null, byte crazy = 1)
    {
        var price = new ShotPrice([1, 5, 20, 100], new() { Consume = 2 }, crazy, MinRate: 1);
        return (
            m_Fire.Step(seconds, hands ?? new(IsTouching: true, false, false, false), gun, price, gold, out var rate),
            rate
        );
    }
}
