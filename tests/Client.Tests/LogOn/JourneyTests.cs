/*
 * Plays the client against a real hall through a Journey, which taps widgets, types and reads
 * texts as a player would. xUnit creates the class anew for each test case and disposes of it
 * afterwards, so no case inherits an account or a fault from another. A typical test enters the
 * lobby, changes the hall's accounts, faults or handlers, and waits with Until for the client to
 * show the consequence. What the client remembers is read from singletons such as GlobalLogon and
 * NetServices. Tests that break the link must let the hall speak again before they expect the
 * player back.
 */
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Net;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Input;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.LogOn;

/// <summary>Logging on, entering the hall, and returning to the log-on screen.</summary>
public sealed class JourneyTests : IDisposable
{
    private readonly Journey m_Trip = new(hasTables: true);

    public void Dispose() => m_Trip.Dispose();

    [Fact]
    public async Task A_guest_is_in_with_one_click_and_the_same_player_next_time()
    {
        var name = await m_Trip.EnterAsGuest();
        // The pattern matches an empty name as well as one that begins with "Guest", so either
        // fails the test.
        Assert.DoesNotMatch("^Guest|^$", name);
        // The filter drops other texts but keeps order and repeats, so both amounts have to appear
        // exactly once, 20,000 first.
        Assert.Equal(
            ["20,000", "100"],
            m_Trip.Client.Player.Texts("HallWindBtns/Money").Where(text => text is "20,000" or "100")
        );

        await m_Trip.LogOff();
        Assert.Contains(Journey.Text("Logon_AsPlayer", name), m_Trip.Client.Player.Texts("AllBtns"));
        // Nothing is tapped before Enter, so the log-on screen itself has to take the key as "go
        // in as the remembered player". Getting the same name shows that no second guest was made.
        m_Trip.Client.Player.Press(Key.Enter);
        Assert.Equal(name, await m_Trip.ArriveInLobby());
    }

    [Fact]
    public async Task An_account_is_made_with_the_keyboard_alone_and_asks_for_its_password()
    {
        var keys = m_Trip.Client.Player;
        m_Trip.Tap("BtnLogon_Account_Resgiter");
        // No field is tapped, so the form must give the first one the focus when it opens. The
        // first two Enters move on to the next field, and the third sends the form.
        foreach (var text in (string[])["captain_nemo", "nautilus", "nautilus"])
        {
            keys.Type(text);
            keys.Press(Key.Enter);
        }
        var name = await m_Trip.ArriveInLobby();
        await m_Trip.LogOff();

        m_Trip.Tap("BtnLogon_Account");
        m_Trip.Fill("Password", "kraken_1");
        keys.Press(Key.Enter);
        await m_Trip.Refused();
        // The refusal has to leave the account name in its field, because the next attempt fills
        // in only the password.
        Assert.Equal("captain_nemo", keys.Find("Account").Need<TextField>().Text);

        m_Trip.Fill("Password", "nautilus");
        keys.Press(Key.Enter);
        Assert.Equal(name, await m_Trip.ArriveInLobby());
    }

    [Fact]
    public async Task A_phone_gets_in_with_the_right_code_only()
    {
        m_Trip.Tap("BtnLogon_Phone");
        m_Trip.Fill("Phone", "13800138000");
        m_Trip.Fill("Code", "999");
        m_Trip.Tap("Confirm");
        await m_Trip.Refused();
        Assert.Equal(Journey.Text("UOM_Logon_Register_codeError"), m_Trip.Tip);

        // Only the code is filled in again, so the phone number must have survived the refusal.
        m_Trip.Fill("Code", await m_Trip.CodeFor(13800138000));
        m_Trip.Client.Player.Press(Key.Enter);
        var name = await m_Trip.ArriveInLobby();
        await m_Trip.LogOff();

        // A phone is trusted for a month, so no new code is needed.
        m_Trip.Tap("BtnLogon_Phone");
        Assert.Equal(name, await m_Trip.ArriveInLobby());
        await m_Trip.LogOff();

        // The player has changed his password on another device, so the key stored here is no longer valid.
        await m_Trip.Hall.Do(() => m_Trip.Hall.Accounts.Find("13800138000")!.Account.ChangePassword(7, 8, 9));
        m_Trip.Tap("BtnLogon_Phone");
        await m_Trip.Until(
            () => m_Trip.Client.Player.Texts("UIPanel").Contains(Journey.Text("Logon_Refused", name)),
            "the refusal"
        );
        m_Trip.Tap("Inner_MessageWind/Box/Face3/3");
        // Once the stored key has been refused, the same button must open the form instead of
        // logging on at once. The number isn't typed again, only a new code.
        m_Trip.Tap("BtnLogon_Phone");
        m_Trip.Fill("Code", await m_Trip.CodeFor(13800138000));
        m_Trip.Client.Player.Press(Key.Enter);
        Assert.Equal(name, await m_Trip.ArriveInLobby());
    }

    [Fact]
    public async Task A_forgotten_password_is_replaced_over_the_phone()
    {
        // The hall keeps the three checksums and not the password, so the account can be put there
        // ready-made, together with the phone that the player will prove to own.
        var account = NormalAccountInfo.Of("captain_nemo", "nautilus");
        await m_Trip.Hall.Do(() =>
            m_Trip.Hall.Accounts.TryAdd(new()
            {
                Name = account.UID,
                Password = [account.CRC1, account.CRC2, account.CRC3],
                Phone = 13800138000,
            })
        );
        ((ScriptedWeb)m_Trip.Client.Host.Web).Answer = _ => new WebReply([]);

        m_Trip.Tap("BtnLogon_Account");
        m_Trip.Tap("Forgot");
        m_Trip.Client.Player.Step(0.4f);
        // No field is tapped here either, so the phone field must have the focus after the 0.4
        // seconds above.
        m_Trip.Client.Player.Type("13800138000");
        m_Trip.Tap("LogonWidget3/Account");
        // The list comes from the hall, so the row can only be tapped once the answer has arrived.
        await m_Trip.Until(
            () => m_Trip.Client.Player.Texts("LogonWidget3").Contains("captain_nemo"),
            "the phone's accounts"
        );
        m_Trip.Tap("Accounts/List/Grid/0");

        // The two drags enclose the distance at which the slide counts as done. 210 is too short
        // and leaves the countdown at 0, while 220 is enough and starts it at about 100. The
        // second check is a range, since the countdown may already have run for a moment.
        m_Trip.Client.Player.Drag("Slide/Knob", new(210, 0));
        Assert.Equal(0, CodeWait.Instance.Left);
        m_Trip.Client.Player.Step(0.3f);
        m_Trip.Client.Player.Drag("Slide/Knob", new(220, 0));
        Assert.InRange(CodeWait.Instance.Left, 99, 100);

        m_Trip.Fill("Code", await m_Trip.CodeFor(13800138000));
        m_Trip.Fill("Password", "nautilus_2");
        m_Trip.Fill("Again", "nautilus_2");
        m_Trip.Client.Player.Press(Key.Enter);
        await m_Trip.ArriveInLobby();
        // The client must remember the key made from the new password, or its next log-on would
        // send the replaced one.
        Assert.Equal(NormalAccountInfo.Of("captain_nemo", "nautilus_2"), GlobalLogon.Instance.AccountData.AccountInfo);
    }

    [Fact]
    public async Task A_broken_link_is_restored_by_itself()
    {
        var name = await m_Trip.EnterAsGuest();
        // The hall gives out a new OnlyID when it lets the player in again, so a changed value is
        // the sign that the way back is complete. Being connected would not be enough, as the link
        // exists before the hall has accepted the player.
        var key = GlobalLogon.Instance.OnlyID;
        await BreakLink();
        Assert.Equal(Journey.Text("ReConnect"), m_Trip.Tip);

        m_Trip.Hall.Faults.Silent = false;
        await m_Trip.Until(() => GlobalLogon.Instance.OnlyID != key, "the way back");
        Assert.True(m_Trip.IsInLobby && NetServices.Instance.IsConnected);
        // The tip about reconnecting has to vanish without the player doing anything.
        await m_Trip.Until(() => m_Trip.Tip.Length == 0, "the end of the tip");
        Assert.Equal(name, await m_Trip.ArriveInLobby());
    }

    [Fact]
    public async Task A_link_that_breaks_between_two_states_is_restored_by_the_next()
    {
        await m_Trip.EnterAsGuest();
        var key = GlobalLogon.Instance.OnlyID;
        var lobby = NetServices.Instance.CmdHandler;
        // Without a handler nobody is told that the link has ended, as in the moment between two
        // states. It has to be taken away before the hall falls silent, or the lobby would notice
        // the loss and start the way back itself.
        NetServices.Instance.CmdHandler = null;
        m_Trip.Hall.Faults.Silent = true;
        m_Trip.Client.Step(seconds: 7);
        await m_Trip.Until(() => !NetServices.Instance.IsConnected, "the end of the link");

        m_Trip.Hall.Faults.Silent = false;
        // Handing the handler back is the only trigger here: the state that takes over must see
        // that the link is already gone.
        NetServices.Instance.CmdHandler = lobby;
        await m_Trip.Until(() => GlobalLogon.Instance.OnlyID != key, "the way back");
    }

    [Fact]
    public async Task Who_logs_off_while_the_link_is_being_restored_hears_no_more_of_it()
    {
        await m_Trip.EnterAsGuest();
        await BreakLink();
        // The hall is still silent, so logging off has to work without any answer from it.
        await m_Trip.LogOff();
        // Gives an attempt that is still running the time to fail. Had logging off not ended it,
        // its error would now show up on the log-on screen.
        m_Trip.Client.Step(20);
        Assert.NotEqual(Journey.Text("connect_server_err"), m_Trip.Tip);
        m_Trip.Hall.Faults.Silent = false;
        await m_Trip.EnterAsGuest();
    }

    [Fact]
    public async Task A_hall_that_forgot_the_player_sends_him_to_the_first_screen()
    {
        await m_Trip.EnterAsGuest();
        // The client now holds an ID that the hall didn't give out, which looks to the hall like a
        // player it doesn't know. This has to happen before the link breaks, because the way back
        // sends this ID.
        GlobalLogon.Instance.OnlyID++;
        await BreakLink();
        m_Trip.Hall.Faults.Silent = false;
        await m_Trip.Until(() => m_Trip.IsAtLogOn && m_Trip.Tip.Length > 0, "the first screen");
        // The reason must outlast further steps, so that no leftover of the way back replaces it
        // with another message.
        m_Trip.Client.Step(60);
        Assert.Equal(Journey.Text("UOM_Logon_Reset_Error"), m_Trip.Tip);
        await m_Trip.EnterAsGuest();
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task A_hall_that_never_answers_who_comes_back_lets_him_begin_anew_but_its_queue_has_time(bool isFull)
    {
        await m_Trip.EnterAsGuest();
        // Takes the place of the hall's answer to a returning player. With isFull he hears only
        // his place in the queue, here 3 with 60 seconds to wait, and otherwise nothing at all.
        m_Trip.Hall.ReplaceHandler<CL_Cmd_ResetLogonGameServer>(NetCmdType.CMD_CL_ResetLogonGameServer, (session, _) =>
        {
            if (isFull)
                session.Send(
                    NetCmdType.CMD_LC_LogonQueueWrite,
                    new LC_Cmd_LogonQueueWrite { WriteIndex = 3, WriteSec = 60 }
                );
        });
        await BreakLink();
        m_Trip.Hall.Faults.Silent = false;
        if (isFull)
        {
            await m_Trip.Until(() => m_Trip.Tip == Journey.Text("Logon_Queue", 3, 60), "the queue");
            // A place in the queue counts as an answer, so the client must go on waiting in the
            // lobby instead of giving up as it does below.
            await m_Trip.Skip(25);
            Assert.True(m_Trip.IsInLobby);
            return;
        }
        await m_Trip.Until(() => NetServices.Instance.IsConnected, "the new link");
        await m_Trip.SkipUntil(() => m_Trip.IsAtLogOn, "the first screen");
        // The link was up and only the answer was missing, hence another message than
        // connect_server_err, which the player gets when no hall can be reached.
        Assert.Equal(Journey.Text("join_hall_error"), m_Trip.Tip);
    }

    [Fact]
    public async Task A_hall_that_is_gone_sends_the_player_to_the_first_screen()
    {
        var name = await m_Trip.EnterAsGuest();
        var account = GlobalLogon.Instance.AccountData.AccountInfo.UID;
        m_Trip.Hall.Dispose();
        m_Trip.Client.Step(seconds: 7);
        await m_Trip.Until(() => m_Trip.IsAtLogOn, "the first screen");
        Assert.Equal(Journey.Text("connect_server_err"), m_Trip.Tip);

        // A new hall runs there, which doesn't know the account. The player can create another one, and the old one
        // stays in the list, since another hall may know it.
        m_Trip.Hall = new(new NetHost());
        // The new hall needn't have the ports of the old one, so the client has to be told where
        // it is.
        Journey.PointTo(m_Trip.Hall);
        m_Trip.Client.Step(20);
        m_Trip.Tap("BtnLogon_Guest");
        await m_Trip.Until(
            () => m_Trip.Client.Player.Texts("UIPanel").Contains(Journey.Text("Logon_Refused", name)),
            "the question"
        );
        // While the question is open, the button must still offer the old account, because nothing
        // has been decided yet.
        Assert.Contains(Journey.Text("Logon_AsPlayer", name), m_Trip.Client.Player.Texts("AllBtns"));
        m_Trip.Client.Step(20);
        m_Trip.Tap("Inner_MessageWind/Box/Face3/2");
        await m_Trip.ArriveInLobby();
        Assert.NotEqual(account, GlobalLogon.Instance.AccountData.AccountInfo.UID);
        Assert.Equal(2, GlobalLogon.Instance.AccountList.AccountInfoList.Count);
    }

    [Fact]
    public async Task Who_logs_on_elsewhere_is_logged_off_here()
    {
        await m_Trip.EnterAsGuest();
        var me = GlobalLogon.Instance.AccountData.AccountInfo;
        // The other device logs on in two stages. The log-on port checks the account and hands out
        // a user ID, an OnlyID and the gate's port; then the link is changed, and the gate admits
        // whoever shows both IDs. The success at the end is awaited so that the hall has surely
        // let the other device in before this client is expected to hear of it.
        await Task.Run(async () =>
        {
            using var other = new TestPlayer();
            Assert.True(await other.Connect(true, m_Trip.Hall.LogOnPort));
            other.Send(NetCmdType.CMD_CL_AccountLogon, new CL_Cmd_AccountLogon
            {
                AccountName = me.UID,
                PasswordCrc1 = me.CRC1,
                PasswordCrc2 = me.CRC2,
                PasswordCrc3 = me.CRC3,
            });
            var pass = await other.Hear<LC_Cmd_AccountOnlyID>();
            other.Net.Disconnect();
            Assert.True(await other.Connect(false, pass.GatePort));
            other.Send(
                NetCmdType.CMD_CL_AccountOnlyID,
                new CL_Cmd_AccountOnlyID { dwUserID = pass.dwUserID, dwOnlyID = pass.dwOnlyID }
            );
            await other.Hear<LC_Cmd_AccountOnlyIDSuccess>();
        });

        await m_Trip.Until(() => m_Trip.Tip == Journey.Text("Account_OtherLogon"), "the news");
        await m_Trip.Until(() => m_Trip.IsAtLogOn, "the first screen");
    }

    [Fact]
    public async Task A_full_hall_shows_the_queue_and_lets_the_player_go_or_wait()
    {
        // With 100 players ahead the client has to show the queue. With 1 ahead, further down, it
        // must get in by waiting alone, without another tap.
        m_Trip.Hall.Accounts.Ahead = 100;
        m_Trip.Tap("BtnLogon_Guest");
        await m_Trip.Until(
            () => m_Trip.Client.Player.Texts("UIPanel").Contains(Journey.Text("Logon_QueueTitle")),
            "the queue"
        );
        m_Trip.Tap("Cancel");
        m_Trip.Client.Step(2);

        m_Trip.Hall.Accounts.Ahead = 1;
        m_Trip.Tap("BtnLogon_Guest");
        await m_Trip.ArriveInLobby();
    }

    [Fact]
    public async Task Who_the_player_is_in_the_chat_app_is_forgotten_with_the_attempt()
    {
        var isBound = false;
        m_Trip.Hall.ReplaceHandler<CL_Cmd_UpdateAccount>(NetCmdType.CMD_CL_UpdateAccount, (_, _) => isBound = true);
        m_Trip.Hall.Accounts.Ahead = 100;
        // Hands the chat app's result straight to the log-on logic, as if the player had just
        // agreed there. The queue then holds the attempt up long enough to cancel it.
        LogonRuntime.LogonLogic!.OnHandleLogonResult("somebody", "token");
        await m_Trip.Until(
            () => m_Trip.Client.Player.Texts("UIPanel").Contains(Journey.Text("Logon_QueueTitle")),
            "the queue"
        );
        m_Trip.Tap("Cancel");
        m_Trip.Client.Step(2);

        m_Trip.Hall.Accounts.Ahead = 0;
        // If Cancel had left "somebody" behind, the client would now ask the hall to bind the
        // guest to that identity, and the handler above would set isBound.
        await m_Trip.EnterAsGuest();
        Assert.False(isBound);
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task A_log_on_server_that_is_silent_or_hangs_up_leaves_a_screen_to_use(bool hangsUp)
    {
        if (hangsUp)
            m_Trip.Hall.ReplaceHandler<CL_Cmd_GetNewAccount>(NetCmdType.CMD_CL_GetNewAccount, (session, _) =>
                session.Close()
            );
        else
            m_Trip.Hall.ReplaceHandler<CL_Cmd_GetNewAccount>(NetCmdType.CMD_CL_GetNewAccount, (_, _) => { });
        m_Trip.Tap("BtnLogon_Guest");
        if (hangsUp)
            await m_Trip.Until(() => m_Trip.Tip == Journey.Text("connect_server_err"), "the news");
        else
        {
            // Time may only be moved on once the request is waiting for its result; otherwise the
            // steps would be spent before there is anything to time out. A closed link needs no
            // such care, since it is noticed without a timeout.
            await m_Trip.Until(() => LogonRuntime.LogonLogic!.State == LogonState.LOGON_WAIT_RESULT, "the request");
            m_Trip.Client.StepUntil(() => m_Trip.Tip == Journey.Text("connect_server_err"), "the news");
        }
        m_Trip.Client.Step();
        // This tap is the point of the test: after the error, the log-on screen must still react.
        m_Trip.Tap("BtnLogon_Account");
    }

    [Fact]
    public async Task A_frozen_player_and_an_old_program_stay_outside_and_hear_why()
    {
        await m_Trip.EnterAsGuest();
        await m_Trip.LogOff();
        var me = GlobalLogon.Instance.AccountData.AccountInfo.UID;
        await m_Trip.Hall.Do(() => m_Trip.Hall.Accounts.Find(me)!.Account.FrozenUntil = long.MaxValue);
        m_Trip.Tap("BtnLogon_Guest");
        await m_Trip.Refused();

        // Each byte is one part of the version: 0x02, 0x01 and 0x00 read as "2.1.0". The player is
        // still frozen, so the demand for a new program must win over the refusal he got before.
        await m_Trip.Hall.Do(() => m_Trip.Hall.Accounts.NeededVersion = 0x020100);
        m_Trip.Client.Step(2);
        m_Trip.Tap("BtnLogon_Guest");
        await m_Trip.Until(
            () => m_Trip.Client.Player.Texts("UIPanel").Contains(Journey.Text("need_ver_update", "2.1.0")),
            "the way to a new program"
        );
    }

    [Fact]
    public async Task A_new_player_without_a_name_has_to_take_one()
    {
        await m_Trip.Hall.Do(() => m_Trip.Hall.Accounts.MustChooseNickname = true);
        // Here the hall leaves the provisional name in place, whereas a guest normally gets a name
        // that doesn't begin with "Guest".
        Assert.StartsWith("Guest", await m_Trip.EnterAsGuest());
        m_Trip.Client.Player.Step(0.4f);
        m_Trip.Client.Player.Type("深海里的猎人");
        m_Trip.Client.Player.Press(Key.Enter);
        // The naming window stays until the hall has agreed, so its closing shows that the name
        // was accepted and not just typed.
        await m_Trip.Until(() => !GlobalHallUIMgr.Instance.IsNaming(), "the server's consent");
        Assert.Equal("深海里的猎人", await m_Trip.ArriveInLobby());
    }

    [Fact]
    public async Task A_full_disk_keeps_nobody_out()
    {
        m_Trip.Client.Host.Preferences = new FullDisk();
        await m_Trip.EnterAsGuest();
    }

    /// <summary>Test builds log a lot, but nothing with which somebody could get into an account.</summary>
    [Fact]
    public async Task No_secret_is_logged_on_the_way()
    {
        await m_Trip.EnterAsGuest();
        var me = GlobalLogon.Instance.AccountData.AccountInfo;
        // The numbers are searched for in decimal, the form in which they would end up in a log
        // line when formatted as text.
        uint[] numbers = [me.CRC1, me.CRC2, me.CRC3, GlobalLogon.Instance.OnlyID];
        string[] secrets = [.. numbers.Select(number => number.ToString()), ServerSetting.Instance.webToken];
        Assert.DoesNotContain(m_Trip.Client.Host.Lines, line => secrets.Any(line.Contains));
    }

    /// <summary>
    /// Silences the hall and moves the client on until it gives up the link. The hall is still
    /// silent on return, so the caller decides when the way back can succeed. The tip is awaited
    /// too, because the link may be gone a moment before the player is told.
    /// </summary>
    private async Task BreakLink()
    {
        m_Trip.Hall.Faults.Silent = true;
        m_Trip.Client.Step(35, 0.2f);
        await m_Trip.Until(() => !NetServices.Instance.IsConnected && m_Trip.Tip.Length > 0, "the end of the link");
    }

    /// <summary>
    /// Behaves like a store on which nothing can be saved: every read finds nothing, and every
    /// write reports failure.
    /// </summary>
    private sealed class FullDisk : IPreferences
    {
        public string? Get(string key) => null;

        public bool Set(string key, string? value) => false;
    }
}
