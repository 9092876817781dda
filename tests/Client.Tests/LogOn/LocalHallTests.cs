/*
 * Tests the hall without the client's screens. TestPlayers speak its protocol over real
 * connections: they log on at LogOnPort, receive a user ID and an OnlyID, and show both at
 * GatePort. The test of the phone codes instead puts its questions to a TestHall through a
 * HallGuest. Commands that arrive collect in a player's Heard list, which has to be cleared before
 * a test counts them or waits for a fresh answer.
 */
using System.Diagnostics;
using System.Net.Sockets;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Net;
using Dorvane.Engine.Headless;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.LogOn;

public sealed class LocalHallTests : IDisposable
{
    /// <summary>
    /// Halls opened on this host one after another share its data folder, and that is how accounts
    /// outlive a hall.
    /// </summary>
    private readonly NetHost m_Host = new();

    /// <summary>
    /// Runs after the test method has ended, so the halls that the tests declare with using are
    /// closed before their device goes.
    /// </summary>
    public void Dispose() => ((HeadlessDevice)m_Host.Device).Dispose();

    [Fact]
    public async Task Players_are_known_again_after_a_restart_with_all_that_they_had_won()
    {
        ushort port;
        // Opened only to learn a free port. Closing it at once lets the later halls take that port
        // by number, so the player finds the restarted hall at the same place.
        using (var first = new Hall(m_Host))
            port = first.LogOnPort;
        uint userID;
        var name = "";
        using (var hall = new Hall(m_Host, logOnPort: port))
        using (var player = new TestPlayer())
        {
            userID = (await player.Enter(hall)).RoleInfo.dwUserID;
            // The player closes the window in the middle of a round, which also ends the hall.
            await hall.Do(() =>
            {
                var nemo = hall.Accounts.Find(userID)!;
                nemo.Role.dwGlobeNum = 54_321;
                name = nemo.Account.Name;
            });
        }

        using var later = new Hall(m_Host, logOnPort: port);
        Assert.Equal(54_321u, later.Accounts.Find(userID)!.Role.dwGlobeNum);
        using var again = new TestPlayer();
        Assert.True(await again.Connect(true, port));
        // The checksum must be the one with which Enter made the account. The same user ID in the
        // answer shows that the old account was found and no new one created.
        again.Send(CMD_CL_AccountLogon, new CL_Cmd_AccountLogon { AccountName = name, PasswordCrc1 = 1 });
        Assert.Equal(userID, (await again.Hear<LC_Cmd_AccountOnlyID>()).dwUserID);
    }

    [Fact]
    public void A_spoiled_account_book_is_put_aside_and_the_hall_opens()
    {
        ushort port;
        using (var first = new Hall(m_Host))
            port = first.LogOnPort;
        var folder = Directory.CreateDirectory(Path.Combine(m_Host.Device.DataFolder, "server")).FullName;
        var book = Path.Combine(folder, "accounts.json");
        File.WriteAllText(book, "[{");
        // The constructor is what is tested: it has to get past the cut-off JSON and keep its text
        // unchanged under the new name.
        using var hall = new Hall(m_Host, logOnPort: port);
        Assert.Equal("[{", File.ReadAllText(book + ".broken"));
    }

    /// <summary>
    /// A connection that is reset right after it was opened makes accepting it fail. This must not keep the hall from
    /// serving the other players.
    /// </summary>
    [Fact]
    public async Task Whoever_runs_away_from_the_door_keeps_nobody_from_playing()
    {
        m_Host.Assets = TestClient.Assets;
        using var hall = new Hall(m_Host);
        using var player = new TestPlayer();
        await player.Enter(hall);
        for (var i = 0; i < 300; i++)
        {
            // Lingering for 0 seconds makes closing send a reset instead of the usual goodbye. The
            // link is closed at the end of each round, and the rounds take turns, so that both
            // doors get 150 resets.
            using var link = new TcpClient { LingerState = new(true, 0) };
            await link.ConnectAsync("127.0.0.1", i % 2 == 0 ? hall.GatePort : hall.LogOnPort);
        }
        // Without this, an answer left over from entering could pass for the one requested next.
        player.Heard.Clear();
        player.Send(CMD_CL_GetUserItem, new CL_Cmd_GetUserItem());
        await player.Hear<LC_Cmd_GetUserItem>();
        Assert.DoesNotContain(m_Host.Lines, static line => line.Contains("Exception"));
    }

    /// <summary>
    /// A program opens hundreds of connections before a player's client has sent its user ID. The player's connection
    /// must survive that.
    /// </summary>
    [Fact]
    public async Task Whoever_greets_the_hall_without_end_pushes_nobody_out()
    {
        using var hall = new Hall(m_Host);
        using var player = new TestPlayer();
        Assert.True(await player.Connect(false, hall.GatePort));
        for (var i = 0; i < 300; i++)
        {
            using TcpClient door = new("127.0.0.1", hall.GatePort);
            // The hall greets with 16 bytes. Bytes 4 to 11 have to be sent back in the datagram,
            // and bytes 12 to 15 hold the UDP port to send it to.
            var words = new byte[16];
            await door.GetStream().ReadExactlyAsync(words);
            using UdpClient link = new("127.0.0.1", BitConverter.ToInt32(words, 12));
            await link.SendAsync(
                (byte[])[.. BitConverter.GetBytes(ConstValue.PING_ID), .. words[4..12], 0, 0, 0, 0, 0, 0]
            );
            // Waiting for the reply makes sure that the hall has dealt with this greeting before
            // the next one starts.
            await link.ReceiveAsync();
        }
        player.Send(CMD_CL_AccountOnlyID, new CL_Cmd_AccountOnlyID());
        // The empty IDs belong to nobody, so a refusal is expected. That it arrives at all proves
        // that the connection has survived.
        await player.Hear<LC_Cmd_AccountOnlyIDFailed>();
    }

    /// <summary>
    /// The recipient's client handles no commands for a while, as if it were loading a room or had a slow connection.
    /// </summary>
    [Fact]
    public async Task Thousands_of_mails_a_second_throw_nobody_out()
    {
        m_Host.Assets = TestClient.Assets;
        using var hall = new Hall(m_Host);
        using TestPlayer nemo = new(),
            pest = new();
        var userID = (await nemo.Enter(hall)).RoleInfo.dwUserID;
        await pest.Enter(hall);
        nemo.IsReady = false;
        var since = Stopwatch.StartNew();
        // The condition does the sending: each time it is checked, it sends 50 mails, and it comes
        // true after 2.5 seconds.
        await pest.Until(() =>
        {
            for (var i = 0; i < 50; i++)
                pest.Send(CMD_CL_SendUserMail, new CL_Cmd_SendUserMail { dwDestUserID = userID, Context = "ahoy" });
            return since.ElapsedMilliseconds > 2500;
        });

        nemo.IsReady = true;
        nemo.Send(CMD_CL_GetUserItem, new CL_Cmd_GetUserItem());
        // The answer has to come through behind whatever piled up in the meantime, and it can only
        // do so if the hall has kept the connection.
        await nemo.Hear<LC_Cmd_GetUserItem>();
    }

    /// <summary>
    /// The code is the only proof that a player owns a phone. The number 0 stands for no phone, so it must not lead to
    /// an account either.
    /// </summary>
    [Fact]
    public void A_phone_is_proved_by_its_last_code_once_and_not_by_guessing()
    {
        const ulong mobile = 13800138000;
        using var hall = new TestHall();
        var codes = hall.Hall.Get<PhoneCodes>();
        var door = new HallGuest(hall, "");
        // An account without a phone has to exist, or the searches for number 0 at the end would
        // find nothing for the wrong reason.
        hall.LogOn("without_phone");
        Assert.True(Register(codes.Send(mobile)) > 100_000);
        // Registering has used up the code, and a missing code must not match 0.
        Assert.False(LogOn(mobile, 0));

        var code = codes.Send(mobile);
        Assert.True(LogOn(mobile, code));
        Assert.False(LogOn(mobile, code));

        code = codes.Send(mobile);
        // Five wrong guesses spend the code, so that even the right one is refused afterwards.
        for (uint guess = 1; guess <= 5; guess++)
            Assert.False(LogOn(mobile, guess));
        Assert.False(LogOn(mobile, code));

        Assert.False(LogOn(0, codes.Send(0)));
        Assert.Equal(
            0,
            door.Ask<LC_Pkt_GetAccountByTelphone>(CL_Cmd_GetAccountByTelphone, new CL_Pkt_GetAccountByTelphone()).bSum
        );

        uint Register(uint code) =>
            door.Ask<LC_Cmd_AccountOnlyID>(
                CMD_CL_PhoneRsg,
                new CL_Pkt_PhoneRsg { AccountName = $"{mobile}", iCheckCode = code }
            ).dwUserID;

        // A refusal arrives as the same command as a success, but with an OnlyID of 0.
        bool LogOn(ulong phone, uint code) =>
            door.Ask<LC_Cmd_AccountOnlyID>(
                CMD_CL_BindPhoneLogon,
                new CL_Pkt_BindPhoneLogon { nPhone = phone, nCheckCode = code }
            ).dwOnlyID != 0;
    }

    /// <summary>Otherwise the same fish would appear first after every start.</summary>
    [Fact]
    public void Each_start_has_its_own_chance()
    {
        using Hall first = new(m_Host),
            second = new(m_Host);
        // Equal seeds would give equal first numbers, whereas independent numbers of this size
        // practically never agree by accident.
        Assert.NotEqual(first.Chance.NextInt64(), second.Chance.NextInt64());
    }

    // Clients open the web site as soon as they have entered the hall, and can only use the cannons that the hall has
    // reported.
    [Fact]
    public async Task The_hall_tells_a_new_player_what_he_needs_and_answers_for_every_list()
    {
        using var hall = new Hall(m_Host);
        using var player = new TestPlayer();
        Assert.True(await player.Connect(true, hall.LogOnPort));
        player.Send(CMD_CL_GetNewAccount, new CL_Cmd_GetNewAccount { PasswordCrc1 = 1 });
        var pass = await player.Hear<LC_Cmd_AccountOnlyID>();
        player.Net.Disconnect();
        // Drops what came from the log-on port, so that the seven commands counted below are those
        // of the gate.
        player.Heard.Clear();
        Assert.True(await player.Connect(false, pass.GatePort));
        player.Send(
            CMD_CL_AccountOnlyID,
            new CL_Cmd_AccountOnlyID { dwUserID = pass.dwUserID, dwOnlyID = pass.dwOnlyID }
        );
        await player.Until(() => player.Heard.Count == 7);
        // The order is checked too: the web token has to come before the success, on which clients
        // open the site.
        Assert.Equal(
            [
                LC_Cmd_WebToken, CMD_LC_AccountOnlyIDSuccess, CMD_LC_DayChange, CMD_LC_LauncherData,
                CMD_LC_RoleMessageChange, CMD_LC_LoadFundData, LC_LoadWeixinAccount,
            ],
            player.Heard.Select(cmd => cmd.GetCmdType())
        );
        player.Heard.Clear();

        player.Send(CMD_CL_GetUserItem, new CL_Cmd_GetUserItem());
        player.Send(CMD_CL_GetUserMail, new CL_Cmd_GetUserMail());
        player.Send(CMD_CL_GetRoleTaskInfo, new CL_Cmd_GetRoleTaskInfo());
        player.Send(CMD_CL_LoadUserEntity, new CL_Cmd_LoadUserEntity());
        player.Send(CMD_CL_QueryUserByUserID, new CL_Cmd_QueryUserByUserID { dwDestUserID = pass.dwUserID });
        // The five requests above have to bring six commands in all.
        await player.Until(() => player.Heard.Count == 6);
        // The player asks about himself, and as he is connected, the hall must report him as
        // online.
        Assert.True(player.Heard.OfType<LC_Cmd_QueryUserOnce>().Single().RoleInfo.bIsOnline);
    }
}
