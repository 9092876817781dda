using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.LogOn;
using Dorvane.Engine.Headless;

namespace Dorvane.Client.Tests.Lobby;

public sealed class GreetingTests : IDisposable
{
    private static readonly string[] m_All = ["SystemNoitce", "ActivityWnd", "SignInWind"];

    private readonly TestClient m_Client = new TestClient().ToLogOn();

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Each_greeting_closes_with_one_press_and_the_second_log_on_of_the_day_has_only_the_activities()
    {
        // What an older version counted, and a file that ends too early.
        RuntimeInfo.Instance.SaveLocalFile("SystemNotice.dat", [9, 0, 0, 0, 1, 0, 0, 0, 7, 0, 0, 0, 2]);
        ServerSetting.Instance.Website = "http://site";
        ((ScriptedWeb)m_Client.Host.Web).Answer = static address => address.AbsolutePath == "/api/notice/update"
            ? new("""{"StartTime":"2020-01-01 00:00:00","EndTime":"2099-01-01 00:00:00","Msg":"Ahoy","IsShow":"1","Repeat":1}"""u8.ToArray())
            : new("{}"u8.ToArray());

        Assert.Equal(["SystemNoitce", "ActivityWnd", "SignInWind"], Greetings(signedDays: 0));
        LogicManager.Instance.LogOff();
        m_Client.ToLogOn();
        Assert.Equal(["ActivityWnd"], Greetings(signedDays: 1u << m_Client.Host.Clock.GetLocalNow().Day));
    }

    /// <summary>The lobby is there before the hall has said whether there is a hunt.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public async Task On_a_slow_line_the_hunt_greets_him_and_so_does_whatever_comes_behind_it(bool breaks)
    {
        using var journey = new Journey(hasTables: true);
        journey.Tap("BtnLogon_Guest");
        journey.Hall.Faults.LeastDelay = 300;
        await journey.SkipUntil(() => journey.IsInLobby && HallRunTimeInfo.Instance.IsReady, "the lobby");
        if (breaks)
        {
            journey.Hall.Faults.Silent = true;
            await journey.SkipUntil(static () => !NetServices.Instance.IsConnected, "the end of the link");
            journey.Hall.Faults.Silent = false;
        }
        TutorialManager.Instance.Skip();
        foreach (var greeting in (string[])["QuorvikActivity", "ActivityWnd"])
        {
            await journey.SkipUntil(() => journey.Client.Stage.Find(greeting + "/CloseBtn") is not null, greeting);
            await journey.Skip(0.6f);
            journey.Tap(greeting + "/CloseBtn");
        }
    }

    /// <summary>Closes whatever comes until nothing does.</summary>
    private List<string> Greetings(uint signedDays)
    {
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 7, NickName = "Nemo", CheckData = signedDays });
        var dots = new LC_Cmd_RoleMessageChange { RoleMessageData = (uint)RoleMessageType.RMT_Check };
        dots.SetCmdType(NetCmdType.CMD_LC_RoleMessageChange);
        PlayerRole.Instance.RoleStatesMessage.HandleCmd(dots);
        var noHunt = new LC_Pkt_LoadHuntingData();
        noHunt.SetCmdType(NetCmdType.CMD_LC_LoadHuntingData);
        PlayerRole.Instance.RoleQuorvik.HandleCmd(noHunt);
        LogicManager.Instance.Forward(null);
        m_Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");

        var seen = new List<string>();
        m_Client.Step(20);
        while (Array.Find(m_All, name => m_Client.Stage.Find(name) is { Visible: true }) is { } greeting && seen.Count < 9)
        {
            seen.Add(greeting);
            m_Client.Player.Tap(greeting + "/CloseBtn");
            m_Client.Step(20);
        }
        return seen;
    }
}
