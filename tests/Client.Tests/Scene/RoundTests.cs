/*
 * Plays rounds through a Journey, which brings a client and a hall together, and compares what
 * both hold about the player. Each test enters as a guest, joins room 0 and waits for
 * InitCompletion before it uses the scene. The client's side is read from
 * PlayerRole.Instance.RoleMe and the hall's from Hall.Accounts, so equal numbers after a round
 * show that no gold was lost between them. Switches and Faults shape the hall beforehand, for
 * example with sure catches, a chosen seat or a slow line.
 */
using Dorvane.Client.Lobby;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Client.Tests.LogOn;
using Dorvane.Engine.Input;

namespace Dorvane.Client.Tests;

/// <summary>From the log-on screen to a table of the hall and back, over real connections.</summary>
public class RoundTests
{
    [Fact]
    public async Task After_a_round_the_player_has_what_the_halls_book_says()
    {
        using var journey = new Journey(hasTables: true);
        var tables = journey.Hall.Rooms.Switches;
        tables.HidesTotals = true;
        tables.EveryHitCatches = true;
        tables.Seat = 2;
        await journey.EnterAsGuest();
        var me = PlayerRole.Instance.RoleMe;
        var book = journey.Hall.Accounts.Find(me.GetUserID())!.Role!;
        var before = me.GetGlobel();
        var shots = 0;

        HallRunTimeInfo.Instance.Login!.JoinRoom(0);
        await journey.Until(() => SceneRuntime.SceneLogic is { InitCompletion: true }, "the room");
        var scene = SceneRuntime.SceneLogic!;
        var since = Utility.GetTickCount();
        await journey.Until(
            () =>
            {
                // Shot n waits until more than n * 0.2 seconds have passed, so the twelve leave
                // one by one within a little over 2.2 seconds. Their angles run from -20,000 to
                // 24,000 in steps of 4,000, which fits a short.
                if (Utility.TickSpan(since) > shots * 0.2f)
                    scene.LaunchBullet((short)(shots++ * 4000 - 20_000));
                return shots == 12;
            },
            "twelve shots"
        );
        // Both have to end before the numbers are compared, since a bullet in flight may still
        // catch and a caught fish may still have gold to pay out. Server seat 2 is client seat 1,
        // hence HaveBullet(1).
        await journey.Until(
            () => scene.FishMgr.FishList.All(fish => !fish.Catched) && !scene.BulletMgr.HaveBullet(1),
            "nothing flies any more"
        );
        // If the gold had not changed, the equality below would hold even for a round in which
        // nothing happened.
        Assert.NotEqual(before, me.GetGlobel());
        Assert.Equal(book.dwGlobeNum, me.GetGlobel());

        // Gold that is still flying to the player when he leaves is his, too.
        since = Utility.GetTickCount() - 5000;
        // The start lies five seconds in the past, so the first pass fires at once.
        await journey.Until(
            () =>
            {
                // Fires again every five seconds, since a shot may miss all fish.
                if (Utility.TickSpan(since) >= 5)
                {
                    scene.LaunchBullet(0);
                    since = Utility.GetTickCount();
                }
                return scene.FishMgr.FishList.Any(fish => fish.CatchSeat == 1);
            },
            "a last catch"
        );
        scene.BackToHall(ConstValue.IsRetrunFromGame);
        await journey.Until(() => journey.IsInLobby, "the lobby");
        Assert.Equal(book.dwGlobeNum, me.GetGlobel());
    }

    /// <summary>The cannon fires more shots than such a connection can carry.</summary>
    [Fact]
    public async Task Who_has_fired_on_a_slow_line_leaves_at_once_and_with_all_that_the_book_has()
    {
        using var journey = new Journey(hasTables: true);
        journey.Hall.Entering += static player => player.Role.dwGlobeNum = 1_000_000;
        await journey.EnterAsGuest();
        HallRunTimeInfo.Instance.Login!.JoinRoom(0);
        await journey.SkipUntil(static () => SceneRuntime.SceneLogic is { InitCompletion: true }, "the room");
        var me = PlayerRole.Instance.RoleMe;
        var shots = 0;
        var player = journey.Hall.Accounts.Find(me.GetUserID())!;
        journey.Hall.Rooms.Fired += (_, _, _) => shots++;

        journey.Hall.Rooms.Switches.EveryHitCatches = true;
        journey.Hall.Faults.LeastDelay = 300;
        // No release follows, so the finger stays down and the cannon fires on through the whole
        // minute.
        journey.Client.Stage.Touches.Take(new(InputKind.Press, new(0, 100)));
        await journey.Skip(60);
        // With a handful of shots the line would not be overloaded, and the rest of the test would
        // prove nothing.
        Assert.True(shots > 20, $"He has fired {shots} times in a minute.");
        SceneRuntime.SceneLogic!.BackToHall(ConstValue.IsRetrunFromGame);
        await journey.Skip(8);
        Assert.Null(journey.Hall.Rooms.SeatOf(player));
        Assert.Equal((player.Balances.Gold, player.Role.dwExp), (me.GetGlobel(), me.GetExp()));
    }

    /// <summary>On the way to the other room, the client passes through the lobby. A loading screen hides it.</summary>
    [Fact]
    public async Task A_player_who_may_do_better_is_led_to_the_higher_room()
    {
        using var journey = new Journey(hasTables: true);
        await journey.EnterAsGuest();
        var me = PlayerRole.Instance.RoleMe;
        // Changes the hall's own record in a separate transaction: during another one, the change could be lost.
        var user = me.GetUserID();
        await journey.Hall.Do(() => Enrich(journey.Hall.Accounts.Find(user)!.Role));
        // The client works with its own copy of the record, so both sides get the same change.
        Enrich(me.RoleInfo!);
        HallRunTimeInfo.Instance.Login!.JoinRoom(0);
        await journey.Until(() => SceneRuntime.SceneLogic is { InitCompletion: true }, "the room");

        GlobalEffectMgr.Instance.ShowMessageBox("", MssageType.UnLocRoomToOthers, 0, 0);
        journey.Client.Player.Step(0.5f);
        journey.Tap("Inner_MessageWind/Box/Face0/2");
        Assert.True(IsCovered());
        // The first room satisfies InitCompletion as well, so the table type has to tell the two
        // apart.
        await journey.Until(
            () => SceneRuntime.SceneLogic is { InitCompletion: true } && me.GetTableTypeID() == 1,
            "the higher room"
        );
        await journey.Until(() => !IsCovered(), "the cover goes");

        bool IsCovered() => journey.Client.Stage.Find("LoadingUIWithBg") is { Visible: true };
        static void Enrich(tagRoleInfo record)
        {
            record.dwGlobeNum = 1_000_000;
            record.RateValue.Value[0] = 0xFF;
        }
    }
}
