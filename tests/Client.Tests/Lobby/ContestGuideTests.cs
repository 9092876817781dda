/*
 * Checks that the contest guide, though switched on by the server's configuration, stays away for
 * 50 frames in a ready lobby and appears once the last greeting is done.
 */
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;

namespace Dorvane.Client.Tests.Lobby;

public class ContestGuideTests
{
    [Fact]
    public void The_contests_wait_until_the_lobby_has_greeted_the_player()
    {
        using var role = new TestRole(new tagRoleInfo { dwUserID = 7, NickName = "Nemo", wLevel = 5 });
        ServerSetting.Instance.ServerConfig = new JsonObject { ["ShowMatchGuide"] = "1" };
        LogicManager.Instance.Forward(null);
        role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        role.Client.Step(50);
        Assert.Null(role.Client.Stage.Find("Ef_JingsaiYindao"));

        // Calling CheckNext by hand moves through the greetings without closing windows, until
        // HasGreeted turns true.
        while (!GlobalHallUIMgr.Instance.HasGreeted)
            HallRunTimeInfo.Instance.Login_UI!.CheckNext();
        Assert.NotNull(role.Client.Stage.Find("Ef_JingsaiYindao"));
    }
}
