/*
 * Checks that the client gets from its start to the log-on, and that a start that fails ends in a
 * message rather than an empty screen. The failures are set up in the callback passed to
 * TestClient, which changes the client's singletons before the start reaches them. Further tests
 * go back to the update state, by request or after a long sleep.
 */
using Dorvane.Client.App;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.App;

public class StartTests
{
    [Fact]
    public void A_start_that_fails_says_so_instead_of_showing_nothing()
    {
        // The factory at index 0 throws as soon as the start asks it for a logic.
        using var client = new TestClient(() =>
            LogicFlowManager.Instance.ms_LogicMapping[0] = new(
                ResType.MAX,
                () => throw new InvalidOperationException("broken"),
                () => null!
            )
        );
        client.Step(3);
        Assert.Contains(StringTable.Instance.GetString("start_error"), client.Player.Texts("Inner_MessageWind/Box"));

        client.Player.Step(0.5f);
        client.Player.Tap("Inner_MessageWind/Box/Face0/2");
        Assert.True(client.Host.HasQuit);
    }

    [Fact]
    public void So_does_one_that_fails_before_there_are_texts()
    {
        // Each kind of message can have only one rule. This one comes first, so the client's own registration throws
        // during the start.
        using var client = new TestClient(static () =>
            GlobalHallUIMgr.Instance.Answers.On(MssageType.LanguageSwitch, static _ => new(0))
        );
        client.Step(3);
        // The expected sentence is written out here, since this start fails too early to take it
        // from the StringTable.
        Assert.Contains(
            "The game could not start. Please open it again.",
            client.Player.Texts("Inner_MessageWind/Box")
        );
    }

    [Fact]
    public void The_start_finds_all_it_looks_for()
    {
        using var client = new TestClient().ToLogOn();
        // Ignores the hot fix: only some builds contain code that is loaded later.
        Assert.DoesNotContain(client.Host.Lines, line => line.Contains("加载失败") && !line.Contains("id:HotFix,"));
    }

    [Fact]
    public void A_return_to_the_update_leads_to_the_log_on_again_each_time()
    {
        using var client = new TestClient().ToLogOn();
        // Several rounds show whether one return leaves something behind that spoils the next.
        for (var i = 0; i < 3; i++)
        {
            LogicManager.Instance.ReturnToUpdate();
            // No step comes before this check: unlike Forward, ReturnToUpdate changes the active
            // state at once.
            Assert.Equal(LogicType.LOGIC_UPDATE, LogicManager.Instance.ActiveLogicType);
            client.ToLogOn();
        }
    }

    /// <summary>
    /// Half a minute leaves the player at the log-on, a quarter of an hour doesn't. The limit lies
    /// somewhere between the two.
    /// </summary>
    [Theory, InlineData(30, LogicType.LOGIC_LOGON), InlineData(900, LogicType.LOGIC_UPDATE)]
    public void After_a_long_sleep_the_client_looks_for_updates_again(int seconds, LogicType state)
    {
        using var client = new TestClient().ToLogOn();
        // The desktop program calls this at the start, too.
        SceneMain.Instance.OnApplicationPause(false);
        SceneMain.Instance.OnSlept(TimeSpan.FromSeconds(seconds));
        Assert.Equal(state, LogicManager.Instance.ActiveLogicType);
    }
}
