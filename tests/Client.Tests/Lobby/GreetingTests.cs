/*
 * Checks which windows greet a player in the lobby, in which order, and that none of them blocks
 * the next. Greetings runs a whole visit without a hall: it sets up the role, enters the lobby and
 * closes windows until none is left. The other tests look at the boss hunt, whose report comes
 * from the hall and can be late, missing or cut off by a broken link. The greetings depend on
 * state that outlasts one log-on, such as the saved notice counts.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.LogOn;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Headless;

namespace Dorvane.Client.Tests.Lobby;

public sealed class GreetingTests : IDisposable
{
    /// <summary>
    /// Array.Find takes the first visible name in this order, so the order matters if two greetings
    /// are open together.
    /// </summary>
    private static readonly string[] m_All = ["SystemNoitce", "ActivityWnd", "SignInWind"];

    private readonly TestClient m_Client = new TestClient().ToLogOn();

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Each_greeting_closes_with_one_press_and_the_second_log_on_of_the_day_has_only_the_activities()
    {
        // How often each version of the client has shown the notice: one entry, of an older version, and half of the
        // next.
        RuntimeInfo.Instance.SaveLocalFile("SystemNotice.dat", [9, 0, 0, 0, 1, 0, 0, 0, 7, 0, 0, 0, 2]);
        ServerSetting.Instance.Website = "http://site";
        ((ScriptedWeb)m_Client.Host.Web).Answer = static address =>
            address.AbsolutePath == "/api/notice/update"
                ? new(
                    """{"StartTime":"2020-01-01 00:00:00","EndTime":"2099-01-01 00:00:00","Msg":"Ahoy","IsShow":"1","Repeat":1}"""u8.ToArray()
                )
                : new("{}"u8.ToArray());

        // The first visit has no signed day, so the sign-in window comes last. The notice is shown
        // once a day at most here, as Repeat is 1.
        Assert.Equal(["SystemNoitce", "ActivityWnd", "SignInWind"], Greetings(signedDays: 0));
        LogicManager.Instance.LogOff();
        m_Client.ToLogOn();
        // Sets the bit of today's date, for example 1 << 15 = 32,768 on the 15th. The player has
        // thus signed in already, and the notice has had its one showing.
        Assert.Equal(["ActivityWnd"], Greetings(signedDays: 1u << m_Client.Host.Clock.GetLocalNow().Day));
    }

    /// <summary>
    /// On a slow connection, the lobby opens before the hall has reported whether there is a boss hunt.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public async Task On_a_slow_line_the_hunt_greets_him_and_so_do_the_activities(bool breaks)
    {
        using var journey = new Journey(hasTables: true);
        journey.Tap("BtnLogon_Guest");
        // Set after the tap on the log-on button, so that the replies from here on come late, the
        // report of the hunt among them.
        journey.Hall.Faults.LeastDelay = 800;
        await journey.SkipUntil(() => journey.IsInLobby && HallRunTimeInfo.Instance.IsReady, "the lobby");
        if (breaks)
        {
            // The hall stays silent until the client itself notices the broken link, and then
            // answers again so that the client can reconnect.
            journey.Hall.Faults.Silent = true;
            await journey.SkipUntil(static () => !NetServices.Instance.IsConnected, "the end of the link");
            journey.Hall.Faults.Silent = false;
        }
        TutorialManager.Instance.Skip();
        // The two windows may come in either order, so each round waits for whichever of the rest
        // is there.
        var left = new List<string> { "QuorvikActivity", "ActivityWnd" };
        while (left.Count > 0)
        {
            await journey.SkipUntil(() => left.Exists(IsShown), string.Join(" or ", left));
            // Gives the window time to settle before the tap, and the same time to close after it.
            await journey.Skip(0.6f);
            var greeting = left.Find(IsShown)!;
            journey.Tap(greeting + "/CloseBtn");
            left.Remove(greeting);
            await journey.Skip(0.6f);
        }

        bool IsShown(string greeting) => journey.Client.Stage.Find(greeting + "/CloseBtn") is not null;
    }

    /// <summary>
    /// Some halls have no boss hunt, or report it only once. The next greeting must not wait for that report forever.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_hall_that_says_nothing_of_the_hunt_delays_the_next_greeting_by_seconds(bool hasToldOnce)
    {
        using var role = new TestRole();
        GlobalHallUIMgr.Instance.CheckopenuI = 1;
        // The hunt in this report has no practical end, so the second case differs from the first
        // in having been told once before the lobby opens.
        if (hasToldOnce)
            role.Receive(
                NetCmdType.CMD_LC_LoadHuntingData,
                new LC_Pkt_LoadHuntingData { tmHuntingEndTime = long.MaxValue }
            );
        LogicManager.Instance.Forward(null);
        role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        for (var second = 0; second < 8; second++)
        {
            // Keeps the connection alive, so that the silence concerns the hunt alone and not the
            // whole link.
            role.KeepLink();
            role.Client.Step(seconds: 1);
        }
        Assert.NotNull(role.Client.Stage.Find("ActivityWnd"));
    }

    /// <summary>
    /// Enters the lobby and closes one greeting after the other until none is left. Returns their names.
    /// </summary>
    private List<string> Greetings(uint signedDays)
    {
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 7, NickName = "Nemo", CheckData = signedDays });
        var dots = new LC_Cmd_RoleMessageChange { RoleMessageData = (uint)RoleMessageType.RMT_Check };
        dots.SetCmdType(NetCmdType.CMD_LC_RoleMessageChange);
        PlayerRole.Instance.RoleStatesMessage.HandleCmd(dots);
        // An empty report says that there is no hunt. Without it, the next greeting would wait
        // some seconds for the hall.
        var noHunt = new LC_Pkt_LoadHuntingData();
        noHunt.SetCmdType(NetCmdType.CMD_LC_LoadHuntingData);
        PlayerRole.Instance.RoleQuorvik.HandleCmd(noHunt);
        LogicManager.Instance.Forward(null);
        m_Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");

        var seen = new List<string>();
        m_Client.Step(20);
        // The limit of 9 ends the loop if a greeting doesn't close on its press; the repeated name
        // then shows up in the caller's comparison.
        while (seen.Count < 9 && Array.Find(m_All, IsShown) is { } greeting)
        {
            seen.Add(greeting);
            m_Client.Player.Tap(greeting + "/CloseBtn");
            m_Client.Step(20);
        }
        return seen;

        // A window that is still on the stage but hidden doesn't count as a greeting.
        bool IsShown(string name) => m_Client.Stage.Find(name) is { Visible: true };
    }
}
