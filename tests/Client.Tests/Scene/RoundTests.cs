using Dorvane.Client.App;
using Dorvane.Client.Lobby;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Client.Tests.LogOn;
using Dorvane.Client.Tests.Net;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests;

/// <summary>From the log-on screen to a table of the hall and back, over real links.</summary>
public class RoundTests
{
    [Fact]
    public async Task After_a_round_the_player_has_what_the_halls_book_says()
    {
        using var journey = new Journey();
        journey.Hall.Dispose();
        journey.Hall = new(new NetHost { Assets = new FolderAssets(Path.Combine(TestClient.Artifacts, "baked")) });
        Journey.PointTo(journey.Hall);
        var tables = journey.Hall.Rooms.Switches;
        (tables.HidesTotals, tables.EveryHitCatches, tables.Seat) = (true, true, 2);
        await journey.EnterAsGuest();
        var me = PlayerRole.Instance.RoleMe;
        var (book, before, shots) = (journey.Hall.Accounts.Find(me.GetUserID())!.Role!, me.GetGlobel(), 0);

        HallRunTimeInfo.Instance.Login!.JoinRoom(0);
        await journey.Until(() => SceneRuntime.SceneLogic is { InitCompletion: true }, "the room");
        var (scene, since) = (SceneRuntime.SceneLogic!, Utility.GetTickCount());
        await journey.Until(() =>
        {
            if (Utility.TickSpan(since) > shots * 0.2f)
                scene.LaunchBullet((short)(shots++ * 4000 - 20_000));
            return shots == 12;
        }, "twelve shots");
        await journey.Until(() => scene.FishMgr.FishList.All(fish => !fish.Catched) && !scene.BulletMgr.HaveBullet(1), "nothing flies any more");
        Assert.NotEqual(before, me.GetGlobel());
        Assert.Equal(book.dwGlobeNum, me.GetGlobel());

        // What still flies when he leaves is his.
        scene.LaunchBullet(0);
        await journey.Until(() => scene.FishMgr.FishList.Any(fish => fish.CatchSeat == 1), "a last catch");
        scene.BackToHall(ConstValue.IsRetrunFromGame);
        await journey.Until(() => journey.IsInLobby, "the lobby");
        Assert.Equal(book.dwGlobeNum, me.GetGlobel());
    }
}
