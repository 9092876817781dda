/*
 * Checks how the guest aims, fires and pays at his own cannon. Touch puts a finger on the stage
 * and lets time pass, and Sent then takes what the client has told the hall. Echo builds the
 * hall's report of a fired bullet, which a test feeds back through Receive, and that report is
 * what costs gold in the tests about the last shot. Since Sent takes commands in order, a test has
 * to fetch the earlier ones before it looks for a later one.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Input;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>The player's seat and cannon at a running table.</summary>
public class SeatTests
{
    private const short Shot = 3000;

    /// <summary>
    /// The player sits on the far side of the table, where the server's angles have the opposite sign.
    /// </summary>
    [Fact]
    public void A_finger_on_the_sea_fires_where_it_points_even_while_older_shots_come_back()
    {
        using var guest = new SeatedPlayer(2);
        var cannon = guest.Scene.PlayerMgr.MySelf!.Launcher;
        // The finger lies as far to the side as above the cannon, at 45 degrees. A right angle
        // corresponds to 32,767, the largest short, so half of it gives 16,383.
        Touch(guest, InputKind.Press, cannon.LauncherPos + new Vector2(100, 100), 0.3f);
        var fired = guest.Sent<NetCmdBullet>();
        Assert.Equal((16383, 0), (fired.Degree, fired.LauncherType));

        Touch(guest, InputKind.Move, cannon.LauncherPos + new Vector2(0, 300));
        Touch(guest, InputKind.Release, cannon.LauncherPos + new Vector2(0, 300));
        // The echo carries the old angle of 45 degrees. The next shot must go straight up, at 0,
        // where the finger was last, so an echo may not turn the player's own cannon.
        guest.Receive(CMD_BULLET, Echo(2, 1, fired.Degree));
        guest.Scene.PlayerMgr.SetAutoShot(true);
        guest.Step(0.3f);
        Assert.Equal(0, guest.Sent<NetCmdBullet>().Degree);
    }

    [Theory, InlineData(0.2f), InlineData(1)]
    public void A_click_that_is_over_within_a_frame_fires_once(float frame)
    {
        using var guest = new SeatedPlayer();
        guest.Client.Step(2, frame);
        var at = guest.Scene.PlayerMgr.MySelf!.Launcher.LauncherPos + new Vector2(100, 100);
        // Press and release are both handed in before the next step, so the client finds the
        // finger already lifted when it looks.
        guest.Client.Stage.Touches.Take(new(InputKind.Press, at));
        guest.Client.Stage.Touches.Take(new(InputKind.Release, at));
        guest.Client.Step(2, frame);
        guest.Sent<NetCmdBullet>();
        // A second bullet would have been sent before this rate change and would be met in its
        // place.
        guest.Scene.ChangeDestRate(0);
        guest.Sent<NetCmdChangeRateType>();
    }

    [Fact]
    public void A_used_number_replaces_its_bullet_and_a_late_catch_still_finds_what_was_fired()
    {
        using var guest = new SeatedPlayer();
        var bullets = guest.Scene.BulletMgr;
        guest.Receive(CMD_BULLET, Echo(0, 7, Shot));
        // The same seat and number come again with cannon 2, already two seconds old. The old
        // bullet has to make room, and the new one has so little time left that the next short
        // step ends it.
        guest.Receive(CMD_BULLET, Echo(0, 7, Shot, cannon: 2), ageMs: 2000);
        Assert.Equal(2, Assert.Single(bullets.Bullets).LauncherType);

        guest.Step(0.05f);
        Assert.Empty(bullets.Bullets);
        // The bullet has left the list, but its cannon 2 can still be looked up by seat and
        // number. Number 8 was not fired and gives an invalid result.
        Assert.Equal(new(2, 0, null), bullets.GetBullet(0, 7));
        Assert.False(bullets.GetBullet(0, 8).IsValid);
    }

    [Fact]
    public void Who_fires_on_after_his_last_gold_is_led_to_the_free_gift_and_not_into_a_shop()
    {
        using var guest = new SeatedPlayer(gold: 1);
        // The shot takes his one piece of gold, so the press that follows finds him with nothing.
        guest.Receive(CMD_BULLET, Echo(0, 1, Shot));
        Touch(guest, InputKind.Press, guest.Scene.PlayerMgr.MySelf!.Launcher.LauncherPos + new Vector2(100, 100), 0.5f);
        Assert.Equal(StringTable.Instance.GetString("BenefitTake"), guest.Tip);
    }

    [Theory, InlineData("RateDown", "Rate_Begin"), InlineData("RateUp", "Rate_Locked")]
    public void The_cannon_goes_on_firing_while_a_tip_tells_why_the_rate_stays(string button, string tip)
    {
        using var guest = new SeatedPlayer();
        // With all bits cleared the next rate is locked, and the lowest has none below it.
        Array.Clear(guest.Me.GetRateValue().Value);
        // The tutorial has priority over all tips, so it has to end first.
        TutorialManager.Instance.Skip();
        guest.Client.Player.Tap("BulletLauncher0/" + button);
        // The tap sends this command in both cases. It is fetched here so that the bullet is next
        // in line below.
        guest.Sent<NetCmdClientChangeRate>();
        Assert.Equal(StringTable.Instance.GetString(tip, 2, 1), guest.Client.Tip);
        Touch(guest, InputKind.Press, guest.Scene.PlayerMgr.MySelf!.Launcher.LauncherPos + new Vector2(100, 100), 0.3f);
        guest.Sent<NetCmdBullet>();
    }

    /// <summary>A bullet that is still flying may catch a fish and save him.</summary>
    [Fact]
    public void A_player_is_out_of_gold_when_his_last_bullet_has_ended()
    {
        using var guest = new SeatedPlayer(gold: 1);
        var cannon = guest.Scene.PlayerMgr.MySelf!.Launcher;
        guest.Receive(CMD_BULLET, Echo(0, 1, Shot));
        guest.Step(0.5f);
        // After half a second the gold is at 0, but the bullet is still under way and he does not
        // count as bankrupt yet.
        Assert.Equal((0u, false), (guest.Me.GetGlobel(), cannon.IsBankruptcy()));

        guest.Step(1.5f);
        Assert.True(cannon.IsBankruptcy());
        // Five pieces of gold from a catch go to client seat 0, his own. The cannon notices them
        // at the next step, not at once.
        PlayerRole.Instance.OnAddUserGlobelByCatchedData(0, 5);
        guest.Step(0.05f);
        Assert.False(cannon.IsBankruptcy());
    }

    /// <summary>
    /// The ID holds the seat in its high byte and the number in its low byte: seat 2 with number 1
    /// gives 513.
    /// </summary>
    private static NetCmdBullet Echo(byte seat, byte number, short degree, byte cannon = 0) =>
        new()
        {
            BulletID = (ushort)(seat << 8 | number),
            Degree = degree,
            LauncherType = cannon,
            byCrazyMultiple = 1,
        };

    /// <summary>
    /// The position is measured from the middle of the stage. The step after it is needed, since
    /// the client acts on a touch only when time moves on, and a longer one lets a pressed cannon
    /// fire.
    /// </summary>
    private static void Touch(SeatedPlayer guest, InputKind kind, Vector2 at, float seconds = 0.05f)
    {
        guest.Client.Stage.Touches.Take(new(kind, at));
        guest.Step(seconds);
    }
}
