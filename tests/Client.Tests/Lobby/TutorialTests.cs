/*
 * Leads a new player through the tutorial, skips it, or takes him to scenes where its steps have
 * nothing to point at. EnterLobby starts it, Press and See step the client until the wanted node
 * is on the stage, and setting curScene stands for entering a room or game. The tutorial is a
 * singleton that outlives the log-on, so the tests also check that its state and its node are
 * cleared.
 */
using Dorvane.Client.Lobby;
using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.Lobby;

/// <summary>The tutorial guides new players. Its dark mask must never stay on the screen.</summary>
public sealed class TutorialTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    private static TutorialManager Tutorial => TutorialManager.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Each_press_on_what_he_is_shown_leads_on_and_does_what_the_real_button_does()
    {
        EnterLobby();
        Press("Begin/Continue");
        Press("EnterRoomList/Button");
        Assert.Equal(Hall_State.Hall_SelectRoom, HallRunTimeInfo.Instance.Login_UI!.GetWindStatue);
        See("EnterRoom/Button");

        // The pointer to the room's button belongs to the lobby, so a change of scene must remove
        // it although nobody pressed it.
        Tutorial.curScene = ETutorialScene.Game;
        m_Client.Step(2);
        Assert.Null(m_Client.Stage.Find("EnterRoom/Button"));
    }

    [Fact]
    public void What_is_not_there_is_passed_over_and_back_in_the_lobby_he_knows_enough()
    {
        EnterLobby();
        Press("Begin/Continue");
        Press("EnterRoomList/Button");
        Press("EnterRoom/Button");
        // The room's red packet is already full, since other players have filled it.
        Tutorial.curScene = ETutorialScene.Lottery;
        See("UseLauncher/Guide");
        Tutorial.curScene = ETutorialScene.Game;
        Tutorial.Finish(ETutorialStep.UseLauncher);

        // This room has neither skills nor rates, so their steps show nothing. A hidden step must not keep the cannon
        // from firing.
        m_Client.Step(5);
        // The pattern also holds when there is no top window at all; it fails just when the
        // tutorial itself is on top.
        Assert.False(WndManager.Instance is { HasTopWnd: true, TopWnd.Name: "Tutorial" });
        m_Client.Step(300);
        Assert.Null(m_Client.Stage.Find("UIPanel/Tutorial"));
        // Running out of steps in the game isn't the end: the tutorial's node is gone, but it
        // counts as finished after the return to the lobby.
        Assert.False(Tutorial.HasFinish);
        Tutorial.curScene = ETutorialScene.Hall;
        m_Client.Step(2);
        Assert.True(Tutorial.HasFinish);
    }

    [Fact]
    public void Who_skips_it_hears_the_greetings_at_once_and_whoever_logs_on_next_is_not_led()
    {
        EnterLobby();
        See("Begin/Skip");
        // Zero means here that the greetings are still held back by the tutorial.
        Assert.Equal(0u, GlobalHallUIMgr.Instance.CheckopenuI);
        Press("Begin/Skip");
        Assert.NotEqual(0u, GlobalHallUIMgr.Instance.CheckopenuI);

        // Begins again after the skip, so that the log-off meets a running tutorial.
        Tutorial.Begin();
        See("Begin/Skip");
        LogicManager.Instance.LogOff();
        m_Client.StepUntil(
            static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON,
            "the log-on screen"
        );
        Assert.True(Tutorial.HasFinish);
        Assert.Null(m_Client.Stage.Find("UIPanel/Tutorial"));
    }

    private void EnterLobby()
    {
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 7, NickName = "Nemo" });
        Tutorial.Begin();
        LogicManager.Instance.Forward(null);
    }

    private void See(string path) => m_Client.StepUntil(() => m_Client.Stage.Find(path) is not null, path);

    /// <summary>
    /// Waits for the node and then lets 60 more steps pass before tapping, so a node that has just
    /// appeared isn't tapped in the same step.
    /// </summary>
    private void Press(string path)
    {
        See(path);
        m_Client.Step(60);
        m_Client.Player.Tap(path);
    }
}
