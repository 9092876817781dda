using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests;

/// <summary>Tests that all clients at a fish table show what the hall has decided.</summary>
public class SharedTableTests
{
    /// <summary>
    /// During play the hall never sends a player's gold: each client calculates it from shots, catches, waves and
    /// coins. It must be right, since it decides who may shoot, even if a command is handled so late that its fish has
    /// left or that there is no time left to show it.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 2999)]
    [InlineData(3, 3000)]
    public void Everybody_sees_what_everybody_has(int seed, uint lagMs)
    {
        using var table = new SharedTable(seed, untilWave: 35, 0, 2);
        table.Guests[0].LagMs = lagMs;
        table.Switches.EveryHitCatches = true;
        for (var round = 0; round < 2; round++)
        {
            table.Play(40, step => Shoot(table, step));
            table.Rest();
            AssertBooks(table);
        }
        Assert.Empty(table.Log);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_missed_something_sees_the_table_as_it_is(bool isCut)
    {
        using var table = new SharedTable(7, untilWave: 45, 0, 2);
        table.Switches.EveryHitCatches = true;
        for (var round = 0; round < 2; round++)
        {
            table.Play(10, step => Shoot(table, step));
            table.Miss(table.Guests[0], 8, isCut);
            table.Play(3, step => Shoot(table, step));
            Assert.Equal(table.Guests[1].Fish.Keys.Order(), table.Guests[0].Fish.Keys.Order());
            table.Rest();
            AssertBooks(table);
        }
    }

    [Fact]
    public void From_the_other_side_the_same_fish_swim_upside_down()
    {
        using var table = new SharedTable(6, untilWave: 12, 0, 2);
        for (var part = 0; part < 8; part++)
        {
            table.Play(5, step => Shoot(table, step));
            var near = table.Guests[0].Fish;
            var far = table.Guests[1].Fish;
            Assert.Equal(near.Keys, far.Keys);
            Assert.All(near, fish =>
                Assert.InRange(Vector2.Distance(fish.Value, new(far[fish.Key].X, Stage.Height - far[fish.Key].Y)), 0, 1)
            );

            // The hall must have the fish in nearly the same places, since players aim at what they see. Some
            // difference is allowed: the nearest fish cross a tenth of the screen in a few frames.
            var swimming = table.Table.Sea.Fish.FishList.Where(fish =>
                near.ContainsKey(fish.FishID) && Utility.IsInScreen(new(fish.ScreenPos, 0))
            );
            Assert.All(swimming, fish => Assert.InRange(Vector2.Distance(near[fish.FishID], fish.ScreenPos), 0, 70));
        }
    }

    /// <summary>
    /// When a player gives up his seat, his coins may still be flying. They must not go to the next player on that
    /// seat.
    /// </summary>
    [Fact]
    public void Nobody_inherits_the_coins_of_the_player_before_him()
    {
        using var table = new SharedTable(4, untilWave: 200, 0, 2);
        var scene = table.Guests[0].Scene;
        for (var time = 0; time < 600 && !scene.EffectMgr.HaveFlyGold(1); time++)
            table.Play(0.1f);
        Assert.True(scene.EffectMgr.HaveFlyGold(1));
        table.Sit(1);
        table.Rest();
        AssertBooks(table);
    }

    private static void AssertBooks(SharedTable table)
    {
        foreach (var guest in table.Guests)
        {
            Assert.Equal(
                table.Table.Sitters.Select(static sitter => (sitter.Seat, sitter.Role.dwGlobeNum)),
                guest.Gold
            );
            Assert.Equal(
                (guest.Sitter.Role.LotteryScore, guest.Sitter.Role.LotteryFishSum),
                (guest.Player.Me.GetLotteryScore(), guest.Player.Me.GetLotteryFishSum())
            );
        }
    }

    /// <summary>Lets all guests shoot with each cannon, at ever lower rates, and use their skills.</summary>
    private static void Shoot(SharedTable table, int step)
    {
        foreach (var me in table.Guests.Select(static guest => guest.Sitter))
        {
            if (step % 15 == 0)
                table.Table.Gunfire.Fire(me, (short)(30_000 * Math.Sin(step + me.Seat)), 0);
            if (step % 400 == 0)
                table.Table.ChangeCannon(me, (byte)(step / 400 % 5));
            if (step % 300 == 0)
                table.Table.ChangeRate(me, me.Rate - 1);
            me.Role.VipLevel = 4;
            for (byte skill = 0; skill < 4 && step % 50 == 25; skill++)
                table.Table.Skills.Use(me, skill, 0, static (_, _, _) => true);
        }
    }
}
