/*
 * Plays a run over a real connection, silences the hall before the run ends, and checks that the
 * run still reaches the day's ranking once the hall answers again. Journey holds both ends: the
 * client, which the test taps and steps, and the hall, whose ranking file the test reads directly.
 * The order matters, because the silence has to cover the end of the run and the loss of the link.
 */
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Runner;
using Dorvane.Client.Net;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.LogOn;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests a connection that breaks during a run, with real sockets.</summary>
public sealed class RunnerLinkTests : IDisposable
{
    private readonly Journey m_Trip = new(hasTables: true);

    public void Dispose() => m_Trip.Dispose();

    [Fact]
    public async Task A_run_that_ends_while_the_link_is_down_counts_when_it_is_back()
    {
        await m_Trip.EnterAsGuest();
        m_Trip.Hall.Rooms.Switches.IsLucky = true;
        GlobalHallUIMgr.Instance.GameLogicMgr.Enter(GameKind.GameKind_Skellan);
        await See("Center/EnterGame");
        m_Trip.Tap("Center/EnterGame");
        await See("Center/StartTimes");

        m_Trip.Hall.Faults.Silent = true;
        // Runs in real time: the hall measures the run by its own clock, and refuses a distance that isn't possible in
        // that time.
        await m_Trip.Until(static () => RoleSkellan.Instance.OldScore.oldScore > 0, "the end of the run");
        m_Trip.Client.Step(seconds: 7);
        await m_Trip.Until(static () => !NetServices.Instance.IsConnected, "the end of the link");
        m_Trip.Client.Step(2, seconds: 9);
        // Without this check, a report that got through before the link broke would pass for one
        // that was sent again.
        Assert.DoesNotContain(Me, await Ranks());
        m_Trip.Hall.Faults.Silent = false;
        var ranks = "";
        // Until takes a plain condition, so the ranking is read by blocking. The text that matched
        // stays in ranks for the next check.
        await m_Trip.Until(() => (ranks = Ranks().GetAwaiter().GetResult()).Contains(Me), "the run's place");
        Assert.Contains($"Distance=\"{RoleSkellan.Instance.OldScore.oldScore}\"", ranks);
        await See("Center/ResultPanel");
    }

    /// <summary>
    /// The closing quote belongs to the text, so that player 12 isn't found in the row of player
    /// 123.
    /// </summary>
    private static string Me => $"UserID=\"{PlayerRole.Instance.RoleMe.GetUserID()}\"";

    private Task See(string path) => m_Trip.Until(() => m_Trip.Client.Stage.Find(path) is { Visible: true }, path);

    private async Task<string> Ranks()
    {
        var file = "";
        await m_Trip.Hall.Do(() =>
            file = Encoding.UTF8.GetString(m_Trip.Hall.Publish("xml/RankSkellan_2024_5_1.xml")!)
        );
        return file;
    }
}
