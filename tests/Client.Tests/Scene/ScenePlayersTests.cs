/*
 * Exercises the players around a table: their cannons, gold, rates, locks and rapid fire. The
 * guest sits at server seat 2, so that server and client seats differ and a mix-up shows: his own
 * client seat is 1, and server seat 0 is client seat 3. Commands name server seats, while Players,
 * bullets and launcher names on the stage use client seats. Meet has to bring in a neighbour
 * before a command can concern him.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

public sealed class ScenePlayersTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so every case begins with a
    /// fresh table, and Dispose ends it.
    /// </summary>
    private readonly SeatedPlayer m_Guest = new(2);

    private ScenePlayerMgr Players => m_Guest.Scene.PlayerMgr;

    private SceneFishMgr Fish => m_Guest.Scene.FishMgr;

    public void Dispose() => m_Guest.Dispose();

    [Fact]
    public void A_shot_of_another_cannon_shows_that_cannon_and_costs_its_price()
    {
        m_Guest.Meet(0);
        m_Guest.Receive(CMD_CHANGE_RATE, new NetCmdChangeRate { Seat = 0, RateIndex = 2, IsCanUseRate = true });
        // BulletID 7 has the high byte 0 and so belongs to server seat 0. The shot names cannon 3,
        // which the neighbour had not announced by a change of cannon.
        m_Guest.Receive(CMD_BULLET, new NetCmdBullet { BulletID = 7, LauncherType = 3, byCrazyMultiple = 5 });

        // The price is the rate's value times what cannon 3 consumes. The rapid-fire multiple of 5
        // does not enter into it.
        var price = BulletSetting.Instance.BulletRate[2] * LauncherSetting.Instance.LauncherDataList[3].Consume;
        Assert.Equal(3, Players.GetPlayer(3)!.Launcher.LauncherType);
        Assert.Equal(10_000 - price, (int)PlayerRole.Instance.GetPlayerGlobelBySeat(3));
    }

    [Fact]
    public void Heads_answer_a_press_and_a_shot_puts_out_the_side_buttons_mark()
    {
        m_Guest.Meet(0);
        m_Guest.Step(1);
        var sounds = ((SilentSound)m_Guest.Client.Host.Sound).Played;
        // Drops the sounds played so far, so that what is found afterwards comes from the tap on
        // the head.
        sounds.Clear();
        m_Guest.Client.Player.Tap("BulletLauncher3/Head");
        Assert.NotEmpty(sounds);

        m_Guest.Client.Player.Tap("SceneBtnWind/Base");
        var mark = m_Guest.Client.Player.Find("SceneBtnWind/Base/Mark");
        Assert.True(mark.Shown);
        m_Guest.Client.Stage.Touches.Take(new(InputKind.Press, new(0, 60)));
        m_Guest.Step(0.1f);
        Assert.False(mark.Shown);
    }

    [Theory]
    [InlineData("RateUp", "2-gold shots are locked. Diamonds needed: 1")]
    [InlineData("RateDown", "No smaller shots in this sea")]
    public void A_rate_that_cannot_be_had_is_told(string button, string why)
    {
        m_Guest.Me.SetTableTypeID(0);
        // Bit 0 alone leaves the lowest rate as the only one he has, so a step up is locked and a
        // step down has nowhere to go.
        m_Guest.Me.GetRateValue().Value[0] = 1;
        m_Guest.Client.Player.Tap(button);
        Assert.Equal(why, m_Guest.Tip);
    }

    [Fact]
    public void A_resent_bullet_of_an_empty_seat_costs_nobody_else_his()
    {
        m_Guest.Meet(0);
        // Of the four seats, 0 is the neighbour and 2 the guest, while nobody sits at 1 and seat 9
        // doesn't exist. Two bullets remain, at client seats 3 and 1, and the guest's gold is not
        // charged for his own resent one.
        m_Guest.Receive(CMD_SYNC_BULLET, new NetCmdSyncBullet
        {
            Bullets =
            [
                .. ((int[])[0, 1, 9, 2]).Select(seat => new SyncBulletData
                {
                    BulletID = (ushort)(seat << 8 | 5),
                    Time = 100,
                }),
            ],
        });

        Assert.Equal([1, 3], m_Guest.Scene.BulletMgr.Bullets.Select(bullet => (int)bullet.ClientSeat).Order());
        Assert.Equal(10_000u, m_Guest.Me.GetGlobel());
    }

    [Fact]
    public void A_locked_cannon_follows_the_best_fish_or_the_one_that_is_tapped_as_long_as_it_can_be_seen()
    {
        var groups = PathManager.Instance.File.Groups;
        // Ten schools come in, with layouts 0, 6 and so on up to 54. StartID leaves 60 numbers for
        // each, beginning with 1, 61 and 121, to keep their fish apart.
        for (ushort layout = 0; layout < 60; layout += 6)
            m_Guest.Receive(CMD_FISH, new NetCmdFish
            {
                GroupID = layout,
                PathID = groups[layout].PathList[0],
                StartID = (ushort)(1 + layout * 10),
            });
        m_Guest.Step(4);
        // Zero stands for no locked fish.
        Assert.Equal(0, Players.LockedFishID);

        Players.SetLocked(true);
        m_Guest.Step(0.02f);
        var best = Fish.FindFishByID(Players.LockedFishID)!;
        Assert.Equal(Fish.FishList.Where(InSight).Max(fish => fish.Gold), best.Gold);

        // The fish must be worth less than the best, or the tap would change nothing. It must also
        // be the one found at its own screen point, as a fish in front of it would take the tap.
        var other = Fish.FishList.First(fish =>
            InSight(fish) && fish.Gold < best.Gold && Fish.GetFishIDByScreenPoint(fish.ScreenPos) == fish.FishID
        );
        // Touches are measured from the middle of the stage and ScreenPos from a corner, so half
        // the stage's size is taken off.
        m_Guest.Client.Stage.Touches.Take(
            new(InputKind.Press, other.ScreenPos - new Vector2(Stage.Width, Stage.Height) / 2)
        );
        m_Guest.Step(0.02f);
        Assert.Equal(other.FishID, Players.LockedFishID);

        Fish.DestroyFish(other);
        m_Guest.Step(0.05f);
        // When the tapped fish is gone, the choice falls back to the most valuable one in sight.
        Assert.Equal(best.FishID, Players.LockedFishID);
        Players.SetLocked(false);
        m_Guest.Step(0.05f);
        Assert.Equal(0, Players.LockedFishID);

        static bool InSight(Fish fish) =>
            SceneFishMgr.IsInSight(
                fish,
                SceneRuntime.GetLauncherScrStartPos(1),
                SceneRuntime.GetLauncherViewStartPos(1)
            );
    }

    [Fact]
    public void The_next_player_of_a_seat_begins_afresh()
    {
        m_Guest.Meet(0);
        Players.SetOthersLockFishID(3, 9);
        SceneRuntime.LauncherCrazyRate[3] = 5;
        // Meeting a player who is still seated keeps his lock. It takes a leave command in between
        // to clear the lock, the fish number and the crazy rate.
        m_Guest.Meet(0);
        Assert.True(Players.GetOtherIsLock(3));

        m_Guest.Receive(CMD_PLAYER_LEAVE, new NetCmdPlayerLeave { Seat = 0 });
        m_Guest.Meet(0);

        Assert.False(Players.GetOtherIsLock(3));
        Assert.Equal(0, Players.GetOtherLockFishID(3));
        Assert.Equal(1, SceneRuntime.LauncherCrazyRate[3]);
    }

    [Fact]
    public void After_rapid_fire_the_cannon_is_as_fast_as_before()
    {
        PlayerRole.Instance.byCrazyMultiple = 5;
        Players.SetViolent(true);
        // Switching rapid fire on keeps the multiple that was set, and switching it off puts it
        // back to 1.
        Assert.Equal(5, PlayerRole.Instance.byCrazyMultiple);
        Players.SetViolent(false);
        Assert.Equal(1, PlayerRole.Instance.byCrazyMultiple);
    }
}
