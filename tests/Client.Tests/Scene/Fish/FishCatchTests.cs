/*
 * Checks in an Aquarium, without a server, that a caught fish pays once, and how ice, hits and
 * waves act on a fish. Caught launches a fish and marks it as caught, and Die gives it the
 * operation that ends its life. Payouts are collected with the fish, the catch and whether it was
 * paid at once, so the tests compare the whole list.
 */
using Dorvane.Client.Player;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

public class FishCatchTests
{
    private readonly Aquarium m_Sea = new();

    private static readonly CatchedData m_Catch = new() { ClientSeat = 2 };

    /// <summary>
    /// The player can only shoot while the client shows enough gold. A catch that never pays, or pays twice, would make
    /// that amount differ from the server's.
    /// </summary>
    [Theory]
    [InlineData("dies", false)]
    [InlineData("burns", false)]
    [InlineData("rides a whirl", false)]
    [InlineData("leaves while it waits for its death", true)]
    [InlineData("is cleared away", true)]
    [InlineData("is carried away by a wave that ends", true)]
    [InlineData("is there when the room closes", true)]
    public void A_caught_fish_pays_once_whatever_becomes_of_it(string what, bool isAtOnce)
    {
        var fish = Caught();
        switch (what)
        {
            case "dies":
                Die(fish, new FishOptAction(FishClipType.CLIP_SIWANG, 1, true));
                // An effect that joins a death under way must neither prevent the payout nor
                // repeat it.
                fish.AddOpt(new FishOptReduction(1, new(0, 0, 1, 0)));
                break;
            case "burns":
                Die(fish, new FishOptReduction(0, new(0, 0, 1, 0)), deadAction: true);
                break;
            case "rides a whirl":
                Die(fish, new FishOptPath(Aquarium.Way(), 90, 90, 10, 0.5f, default, true));
                break;
            case "leaves while it waits for its death":
                // From age 5 the path lasts another 15 seconds, so the fish has left long before
                // the delay of 60 is over.
                Die(fish, new FishOptAction(FishClipType.CLIP_SIWANG, 1, true), delay: 60);
                break;
            case "is cleared away":
                m_Sea.Fish.ClearAllFish();
                break;
            case "is carried away by a wave that ends":
                m_Sea.Fish.BackupFishList();
                // The first call moves the fish into the wave, the second ends that wave.
                m_Sea.Fish.BackupFishList();
                break;
            default:
                m_Sea.Fish.Shutdown();
                break;
        }
        // Outlasts the path of 20 seconds. The shutdown after it would reveal a fish that pays a
        // second time.
        m_Sea.Step(30);
        m_Sea.Fish.Shutdown();

        Assert.Equal([new(fish, m_Catch, isAtOnce)], m_Sea.Payouts);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void After_a_refresh_the_server_tells_the_money_anew(bool isInWave)
    {
        Caught();
        if (isInWave)
            m_Sea.Fish.BackupFishList();

        m_Sea.Fish.ClearAllFish(FishEnd.Refresh);
        // Closing the room pays for caught fish that are still there, so this shows that the
        // refresh left none behind.
        m_Sea.Fish.Shutdown();

        Assert.Empty(m_Sea.Payouts);
    }

    [Fact]
    public void Nothing_saves_a_caught_fish()
    {
        var fish = Caught();
        Die(fish, new FishOptAction(FishClipType.CLIP_SIWANG, 1, true), delay: 1);

        Assert.False(fish.ClearOpt());
        Assert.False(fish.Catch(new() { ClientSeat = 1 }, 0));
        m_Sea.Step(2.1f);

        Assert.Equal([new(fish, m_Catch, false)], m_Sea.Payouts);
        Assert.Null(m_Sea.Fish.FindFishByID(fish.FishID));
    }

    [Fact]
    public void A_fish_that_is_hit_while_frozen_beats_its_fins_again_after_the_thaw()
    {
        var fish = m_Sea.Launch();
        fish.AddOpt(new FishOptReduction(0, new(0, 0.1f, 2, 0.1f)));
        m_Sea.Step(1);
        Assert.Equal(0, fish.ActionSpeed);

        // Both begin while the fins stand still. If either restored the speed it found, the fish
        // would stay at 0.
        fish.AddOpt(new FishOptReduction(0.5f, new(0.5f, 0, 0, 0.5f)));
        fish.AddOpt(new FishOptAction(FishClipType.CLIP_GONGJI, 1.5f, true));
        m_Sea.Step(3);

        Assert.Equal((1, FishClipType.CLIP_YOUYONG, false), (fish.ActionSpeed, fish.Clip, fish.HasOpt));
    }

    [Fact]
    public void Ice_holds_the_fins_of_a_fish_that_stays_and_melts_meanwhile()
    {
        var sea = new Aquarium(PathEventType.EVENT_STAY, 5000);
        var fish = sea.Launch();
        // The stop begins after 200 units, which takes about 6.7 s at 30 units a second, and lasts
        // 5 s.
        sea.Step(7.5f);
        var place = fish.Position.X;
        fish.AddOpt(new FishOptReduction(0, new(0, 0, 2, 0)));
        sea.Step(1);
        Assert.Equal((0, place), (fish.ActionSpeed, fish.Position.X));

        // The fish stays where it is for about another second, and then swims 30 units a second.
        sea.Step(1.5f);
        Assert.Equal((1, place), (fish.ActionSpeed, fish.Position.X));
        sea.Step(4);
        // If the two seconds of ice prolonged the stop, the fish would not get as far as 50 units.
        Assert.InRange(fish.Position.X - place, 50, 110);
    }

    /// <summary>
    /// By these numbers the wave enters at 1.1 s and crosses in 1.5 s: 1.1 + 0.25 * 1.5 = 1.475.
    /// Coming from the right, it has the same quarter to cross to a fish at 0.75.
    /// </summary>
    [Theory, InlineData(true, 0.25f, 1.475f), InlineData(true, 0.75f, 2.225f), InlineData(false, 0.75f, 1.475f)]
    public void The_wave_reaches_a_fish_when_it_has_crossed_so_much_of_the_screen(
        bool leftToRight,
        float place,
        float seconds
    )
    {
        // At 10 s the fish is in the middle of a screen 313.5 units wide. Place 0.25 is 78.4 units
        // before that, which makes the age about 7.4 s.
        var fish = m_Sea.Launch(age: 10 + (place - 0.5f) * 313.5f / 30);
        var mark = new GlobalEffectData(null, 0, 4, 1);
        fish.ExtraData = mark;
        // The fish has to stand still, or it would swim away from the place under test.
        fish.Controller.TimeController.OrignalSpeed = 0;
        m_Sea.Step(0.02f);
        var wave = new Wave();
        fish.AddOpt(new FishOptTimer(wave, Aquarium.Way(), leftToRight));

        // The wave's clock is moved by hand, in step with the sea. The mark must be untouched 0.05
        // s before the expected time and dead 0.05 s after it.
        for (; wave.LifeTime < seconds - 0.05f; wave.LifeTime += 0.02f)
            m_Sea.Step(0.02f);
        Assert.Equal(4, mark.Life);
        for (; wave.LifeTime < seconds + 0.05f; wave.LifeTime += 0.02f)
            m_Sea.Step(0.02f);
        Assert.Equal(0, mark.Life);

        m_Sea.Step(2);
        Assert.Null(m_Sea.Fish.FindFishByID(fish.FishID));
        Assert.Empty(m_Sea.Payouts);
    }

    private static void Die(Fish fish, IFishOpt death, float delay = 0, bool deadAction = false)
    {
        death.SetDeadData(delay, deadAction);
        fish.AddOpt(death);
    }

    private Fish Caught()
    {
        var fish = m_Sea.Launch(age: 5);
        m_Sea.Step(0.02f);
        Assert.True(fish.Catch(m_Catch, 0));
        return fish;
    }

    private sealed class Wave : ILifeTimer
    {
        public float LifeTime { get; set; }

        public bool IsEnd => false;
    }
}
