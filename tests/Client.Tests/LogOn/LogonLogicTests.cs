/*
 * Drives the client's log-on logic by setting its state, calling its entry points or handing it
 * server answers, and then checks the new state, the tip shown or the bytes sent. The constructor
 * opens a loopback listener and puts its port into ServerSetting, so a request travels over a real
 * socket to Sent, which decodes it. Receive takes the other direction and skips the network: it
 * gives a command straight to the logic. The logic, the settings and the account data are reached
 * through static members, so a test and its client work on the same objects.
 */
using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.LogOn.LogonState;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.LogOn;

/// <summary>The client's log-on, with a server that only records what it receives.</summary>
public sealed class LogonLogicTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free port, so no fixed port has to be free on the machine.
    /// </summary>
    private readonly TcpListener m_Server = new(IPAddress.Loopback, 0);
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    public LogonLogicTests()
    {
        // The listener has to start before its endpoint is read, because until then the port is
        // still 0. The client is already at the log-on by now, since field initialisers run before
        // this body; the list is in place before a test begins an attempt.
        m_Server.Start();
        ServerSetting.Instance.ServerList =
        [
            new() { IP = "127.0.0.1", Port = (ushort)((IPEndPoint)m_Server.LocalEndpoint).Port },
        ];
    }

    /// <summary>
    /// Built by exclusion, so a state added to LogonState is tested for the time limit unless it is
    /// listed here. The last two exceptions have a test of their own, which lets them last longer.
    /// </summary>
    public static TheoryData<LogonState> Waiting =>
        [.. Enum.GetValues<LogonState>().Except([LOGON_INIT, LOGON_ERROR, LOGON_WRITE, LOGON_SDK_LOGON_WAIT])];

    private static LogonLogic Logic => LogonRuntime.LogonLogic!;

    public void Dispose()
    {
        m_Client.Dispose();
        m_Server.Dispose();
    }

    [Theory, MemberData(nameof(Waiting))]
    public void No_wait_is_longer_than_twenty_seconds(LogonState state)
    {
        Logic.State = state;
        // 199 steps of 0.1 s make 19.9 s, still within the limit; two more make 20.1 s. Stopping
        // 0.1 s on either side of 20 keeps rounding of the float steps from deciding the result.
        m_Client.Step(199, 0.1f);
        Assert.Equal(state, Logic.State);
        m_Client.Step(2, 0.1f);
        Assert.Equal(LOGON_INIT, Logic.State);
        // These two states wait for the hall and not for the log-on server, so their timeout has a
        // different tip.
        var isHall = state is LOGON_WAIT_HALL_RESULT or LOGON_CONNECT_HALL;
        Assert.Contains(
            Journey.Text(isHall ? "join_hall_error" : "connect_server_err"),
            m_Client.Player.Texts("SystemTips_Dlg")
        );
    }

    [Theory, InlineData(LOGON_WRITE), InlineData(LOGON_SDK_LOGON_WAIT)]
    public void A_queue_and_a_service_that_asks_the_player_may_take_their_time(LogonState state)
    {
        Logic.State = state;
        // 100 steps of one second are five times the limit that the other waiting states have.
        m_Client.Step(100, 1);
        Assert.Equal(state, Logic.State);
    }

    // Some requests leave fields empty on purpose: by the empty fields, the servers recognise players of other
    // services.
    [Theory]
    [InlineData(CMD_CL_WeiXinLogon, "ab", 1, 3)]
    [InlineData(CMD_CL_QQLogon, "ab", 1, null)]
    [InlineData(CMD_CL_ChannelLogon, "ab", 0, 3)]
    [InlineData(CMD_CL_ShanYanLogon, "ab", 0, 3)]
    [InlineData(CMD_CL_FacebookLogon, "ab", 0, 3)]
    [InlineData(CMD_CL_GoogleLogon, "ab", 0, 3)]
    [InlineData(CMD_CL_AccountLogon, null, 1, 0)]
    [InlineData(CMD_CL_GetNewAccount, null, 1, 3)]
    public async Task A_request_says_what_its_kind_says(NetCmdType id, string? openid, int platform, int? channel)
    {
        // Each kind of request has its own entry point, so the id selects the call. The same id is
        // then expected in the command that arrives.
        switch (id)
        {
            case CMD_CL_WeiXinLogon:
                Logic.OnHandleLogonResult("ab", "token");
                break;
            case CMD_CL_QQLogon:
                Logic._QQLogon("ab", "token");
                break;
            case CMD_CL_ChannelLogon:
                Logic.OnChannelLogon("ab", "token");
                break;
            case CMD_CL_ShanYanLogon:
                Logic.OnShanYanlLogon("ab", "token");
                break;
            case CMD_CL_FacebookLogon:
                Logic.OnFacebookLogon("ab", "token");
                break;
            case CMD_CL_GoogleLogon:
                Logic.OnGoogleLogon("ab", "token");
                break;
            case CMD_CL_AccountLogon:
                Logic.Logon(new("captain_nemo", "nautilus"));
                break;
            case CMD_CL_GetNewAccount:
                Logic.GuestLogon();
                break;
        }
        var cmd = await Sent();
        Assert.Equal(id, cmd.GetCmdType());

        object? Field(string name) => cmd.GetType().GetField(name)?.GetValue(cmd);
        // Field returns null for a name that the command lacks, which lets the null channel of the
        // CMD_CL_QQLogon row match. PlateFormID has to exist and be a byte, or the unboxing cast
        // throws.
        Assert.Equal(((byte)platform, (uint?)channel), ((byte)Field("PlateFormID")!, (uint?)Field("dwChannelID")));
        // Finds the open ID by its type and not by its name, as the commands may name it
        // differently. SingleOrDefault throws if a command holds two such texts and gives null for
        // none, which is what the rows without an open ID expect.
        var texts = cmd.GetType().GetFields().Select(field => field.GetValue(cmd)).OfType<TextList>().SingleOrDefault();
        Assert.Equal(openid is null ? null : [2, 0, (byte)'a', (byte)'b'], texts?.Array);
        // Without an open ID it is the password's three checksums that have to be filled in.
        if (openid is null)
            Assert.All((string[])["PasswordCrc1", "PasswordCrc2", "PasswordCrc3"], name =>
                Assert.NotEqual(0u, Field(name))
            );
    }

    [Fact]
    public void While_one_attempt_runs_no_other_begins()
    {
        // GuestLogon sets LOGON_FAST_LOGINNING. The two later calls would each start a log-on of
        // another kind, so an unchanged state shows that both were turned away.
        Logic.GuestLogon();
        Logic._Logon(new("captain_nemo", 1, 2, 3));
        Logic.OnFacebookLogon("ab", "token");
        Assert.Equal(LOGON_FAST_LOGINNING, Logic.State);
    }

    [Theory]
    [InlineData(CMD_LOGON_RESULT, "127.0.0.1")]
    [InlineData(CMD_LOGON_RESULT_SIMPLE, "127.0.0.1")]
    public void An_old_server_may_still_answer(NetCmdType id, string hall)
    {
        Logic.State = LOGON_WAIT_RESULT;
        // The address is stored lowest byte first: 0x0100007F is 7F, 00, 00, 01, which reads as
        // 127.0.0.1. Both forms of the answer must lead to the same hall address and port.
        if (id == CMD_LOGON_RESULT)
            Receive(id, new NetCmdLogonResult
            {
                Result = 1,
                ServerIP = 0x0100007F,
                ServerPort = 9,
                UID = "captain_nemo",
                CRC1 = 1,
                CRC2 = 2,
                CRC3 = 3,
            });
        else
            Receive(id, new NetCmdLogonResultSimple { Result = 1, ServerIP = 0x0100007F, ServerPort = 9 });
        Assert.Equal(LOGON_CONNECT_HALL, Logic.State);
        Assert.Equal(hall, ServerSetting.Instance.HallServerIP);
        Assert.Equal(9, ServerSetting.Instance.HallServerPort);

        // A hall result with its fields left at their defaults counts as a refusal, which ends the
        // attempt with the hall's own tip.
        Receive(CMD_LOGON_HALL_RESULT, new NetCmdLogonHallResult());
        m_Client.Step();
        Assert.Equal((LOGON_INIT, Journey.Text("join_hall_error")), (Logic.State, m_Client.Tip));
    }

    [Fact]
    public void Nobody_is_logged_on_by_an_answer_that_he_has_not_asked_for()
    {
        // No request is made beforehand, so even an answer with RESULT 1 must leave the logic
        // waiting for a log-on.
        Receive(LC_Cmd_ForgetPassword, new LC_Pkt_ForgetPassword { RESULT = 1 });
        Assert.True(Logic.IsWaitLogon);
    }

    [Theory, InlineData(CMD_LC_FacebookLogon), InlineData(CMD_LC_GoogleLogon), InlineData(CMD_LC_WeiXinLogon)]
    public void A_refusal_by_another_service_is_told_at_once(NetCmdType service)
    {
        // An account is planted here so that the comparison with an empty one at the end can
        // succeed only if the refusal clears it.
        GlobalLogon.Instance.AccountData.TempAccountInfo = new("typed_before", 1, 2, 3);
        Logic.State = LOGON_WAIT_RESULT;
        // The answers keep their default fields, which the logic takes as a refusal.
        switch (service)
        {
            case CMD_LC_FacebookLogon:
                Receive(service, new LC_Pkt_FacebookLogon());
                break;
            case CMD_LC_GoogleLogon:
                Receive(service, new LC_Pkt_GoogleLogon());
                break;
            case CMD_LC_WeiXinLogon:
                Receive(service, new LC_Cmd_WeiXinLogon());
                break;
        }
        m_Client.Step();
        Assert.Equal(LOGON_INIT, Logic.State);
        Assert.NotEmpty(m_Client.Player.Texts("SystemTips_Dlg"));
        Assert.Equal(new(), GlobalLogon.Instance.AccountData.TempAccountInfo);
    }

    // A gateway address from 1 to 254 is the number of a host in the web site's domain, whatever port and path the
    // site's address has.
    [Theory]
    [InlineData(7u, "https://www.reef.invalid:8443/shop", "gs7.reef.invalid")]
    [InlineData(254u, "http://www.reef.invalid", "gs254.reef.invalid")]
    [InlineData(255u, "http://www.reef.invalid", "255.0.0.0")]
    [InlineData(0x0100007Fu, "http://www.reef.invalid", "127.0.0.1")]
    public void The_hall_is_where_the_log_on_server_says(uint gate, string site, string host)
    {
        // The host is built from this address: for gate 7, "www", port 8443 and "/shop" are
        // dropped and "gs7" is put before "reef.invalid". From 255 on, the number is read as an IP
        // address, lowest byte first, so 255 gives 255.0.0.0.
        ServerSetting.Instance.Website_Original = site;
        Receive(CMD_LC_AccountOnlyID, new LC_Cmd_AccountOnlyID
        {
            dwUserID = 7,
            dwOnlyID = 8,
            GateIp = gate,
            GatePort = 9,
            LogonTypeID = 1,
        });
        Assert.Equal((host, LOGON_CONNECT_HALL), (ServerSetting.Instance.HallServerIP, Logic.State));
    }

    /// <summary>
    /// There are three outcomes: the number if inviter_gameid has one, 0 if its value is not a
    /// number, and null if the text has no such parameter. The value ends at the next "&amp;".
    /// </summary>
    [Theory]
    [InlineData("https://reef.invalid/join?from=8642&inviter_gameid=8642&x=1", 8642u)]
    [InlineData("inviter_gameid=8642", 8642u)]
    [InlineData("inviter_gameid=nemo", 0u)]
    [InlineData("a shopping list", null)]
    public void An_invitation_is_read_from_the_clipboard(string clipboard, uint? inviter) =>
        Assert.Equal(inviter, Invitation.Read(clipboard));

    /// <summary>
    /// Handle runs within this call, so a test may read the new state directly afterwards, without
    /// a step.
    /// </summary>
    private static void Receive<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        cmd.SetCmdType(id);
        Logic.Handle(new NetCmdPack { cmd = cmd });
    }

    /// <summary>Returns the first command that reaches the server.</summary>
    private async Task<NetCmdBase> Sent()
    {
        // Accepting begins before the client is stepped, and the client is stepped in the loop
        // because its side of the connection advances only with its frames.
        var accepting = m_Server.AcceptTcpClientAsync();
        // Result is read only once the task has completed, since it would otherwise block the
        // thread that steps the client. Fewer than 4 bytes are not yet taken for a command.
        while (!accepting.IsCompleted || accepting.Result.Available < 4)
        {
            // The real delay lets the socket work, and the step of 0.002 s moves the client's
            // clock by the same nominal time.
            await Task.Delay(2);
            m_Client.Step(seconds: 0.002f);
        }
        using var link = accepting.Result;
        var frame = new byte[link.Available];
        link.GetStream().ReadExactly(frame);
        return NetCmdHelper.ByteToCmd(frame, 0, frame.Length)!;
    }
}
