/*
 * Plays the log-on windows as a player does, with taps, typed text and keys on a headless stage,
 * and reads back texts, widgets and the state of the log-on logic. LogonRuntime gives access to
 * the running windows and logic, and tests that need a certain window open it by its status.
 * Remembered accounts live both in singletons and in local files, so tests about them prepare or
 * reload both. Settings that a window reads when it opens are set first and followed by Reopen.
 * After a change of window, a step of 0.4 s usually precedes the input.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Input;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.LogOn.LogonWnd_Status;

namespace Dorvane.Client.Tests.LogOn;

public sealed class WindowTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    private TestStage Player => m_Client.Player;

    private static LogonLogicUI Windows => LogonRuntime.LogonLogicUI!;

    /// <summary>
    /// True while no log-on attempt runs. Tests use it to show that a tap was answered by a window
    /// or a tip and sent nothing.
    /// </summary>
    private static bool IsIdle => LogonRuntime.LogonLogic!.State == LogonState.LOGON_INIT;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Guests_have_to_accept_the_terms_and_others_have_done_so()
    {
        // The setting has to be in place before Reopen, so that the first window is built with it.
        ServerSetting.Instance.ServerConfig = new JsonObject { ["guest"] = "1" };
        Reopen();
        // The box is ticked at first, so this tap withdraws the consent and the guest's log-on is
        // refused.
        Player.Tap("BtnBeAgree");
        Player.Tap("BtnLogon_Guest");
        Assert.True(IsIdle);
        Assert.Equal([Journey.Text("Not_Agree_useragreement")], Player.Texts("SystemTips_Dlg"));

        // The player's choice is kept when the screen is opened again.
        Reopen();
        Assert.False(Player.Find("BtnBeAgree").At("Selected").Shown);
        // The box is still empty here, yet the account window opens: only guests are held back by
        // it.
        Player.Tap("BtnLogon_Account");
        Player.Find("LogonWidget1");
    }

    [Fact]
    public void Without_a_remembered_account_the_start_leads_to_a_new_one()
    {
        Player.Tap("BtnStartGame");
        // The bare lookup is the check that the window for a new account is there.
        Player.Find("LogonWidget4");
        Assert.True(IsIdle);
    }

    [Theory, InlineData(29, true), InlineData(30, false)]
    public void A_phone_is_trusted_for_thirty_days(int days, bool isTrusted)
    {
        var preferences = m_Client.Host.Preferences;
        // The time of the last log-on is kept as text, in ticks of local time. At 29 days it still
        // counts; at exactly 30 it has expired.
        preferences.Set(
            "logonCacheTicks",
            (m_Client.Host.Time.GetLocalNow().Ticks - TimeSpan.FromDays(days).Ticks).ToString()
        );
        RememberedAccounts.Instance.Remember(new("13800138000", 1, 2, 3));
        Player.Tap("BtnLogon_Phone");
        // A trusted phone starts an attempt at once. For an expired one nothing starts, and the
        // next check shows that the stored time is removed as well.
        Assert.Equal(isTrusted, !IsIdle);
        Assert.Equal(isTrusted, preferences.Get("logonCacheTicks") is not null);
    }

    [Fact]
    public void A_button_sounds_as_its_layout_says_and_the_key_for_it_too()
    {
        Player.Step(0.1f);
        Assert.Equal([OrdianryMusic.m_BtnMusic], Sounds(() => Player.Tap("BtnLogon_Account")));
        Player.Step(0.4f);
        // This control's layout names no sound, so silence is the expected result.
        Assert.Empty(Sounds(() => Player.Tap("Remember")));
        // Puts the focus into the password field, where Enter acts as the window's button and has
        // to sound like it.
        Player.Tap("Password");
        Assert.Equal([OrdianryMusic.m_BtnMusic], Sounds(() => Player.Press(Key.Enter)));
        Assert.Equal([OrdianryMusic.m_CloseUI], Sounds(() => Player.Tap("CloseBtn")));
    }

    [Theory]
    [InlineData(LogonWnd_Account, "Logon", "UOM_Logon_NormalLogon_Failed_1")]
    [InlineData(LogonWnd_Phone, "Logon", "EC_BindPhone_PhoneIsEmpty")]
    [InlineData(LogonWnd_Resgiter, "Confirm", "UOM_Logon_Register_Failed_1")]
    [InlineData(LogonWnd_phoneRegister, "Confirm", "EC_BindPhone_PhoneIsEmpty")]
    [InlineData(LogonWnd_FindPS, "Account", "EC_BindPhone_PhoneIsEmpty")]
    [InlineData(LogonWnd_FindPS, "Confirm", "EC_BindPhone_PhoneIsEmpty")]
    public void What_is_missing_is_told(LogonWnd_Status window, string button, string tip)
    {
        // Nothing is typed, so each button must tell of the first thing that is missing and start
        // no attempt.
        Windows.ChangeLogonWnd(window);
        Player.Step(0.4f);
        Player.Tap(button);
        m_Client.Step();
        Assert.Equal(Journey.Text(tip), m_Client.Tip);
        Assert.True(IsIdle);
    }

    [Fact]
    public void A_password_that_is_missing_is_told_and_can_be_typed_at_once()
    {
        Player.Tap("BtnLogon_Account");
        Player.Step(0.4f);
        // No field is tapped first: the account field has the focus as soon as the window is open.
        Player.Type("nemo");
        Player.Tap("Logon");
        m_Client.Step();
        Assert.Equal(Journey.Text("UOM_Logon_NormalLogon_Failed_2"), m_Client.Tip);
        // Again there is no tap. The failed attempt itself has to move the focus to the password,
        // or this text would land in the account field.
        Player.Type("nautilus");
        Assert.Equal("nautilus", Player.Find("Password").Need<TextField>().Text);
    }

    [Theory, InlineData("BtnShowAgreemnet"), InlineData("BtnPrivacyPolicy")]
    public void Terms_can_be_read_where_no_browser_opens(string button)
    {
        // Without a web address there is no page to open, so the button has to show the client's
        // own text in LogonWidget6.
        ServerSetting.Instance.Website = "";
        Player.Tap(button);
        Player.Step(0.4f);
        Assert.Contains(Player.Texts("LogonWidget6/Text"), text => text.Contains("password", StringComparison.Ordinal));
    }

    [Fact]
    public void A_remembered_password_is_a_mask_for_its_own_account_only()
    {
        // Only a name and three checksums are remembered, not the password, so the window can show
        // no more than a mask of eight asterisks.
        RememberedAccounts.Instance.Remember(new("captain_nemo", 1, 2, 3));
        Windows.ChangeLogonWnd(LogonWnd_Account);
        Player.Step(0.4f);
        var account = Player.Find("Account").Need<TextField>();
        var password = Player.Find("Password").Need<TextField>();
        Assert.Equal(("captain_nemo", "********"), (account.Text, password.Text));

        Player.Tap("Account");
        // One more letter makes it a different account, to which the remembered checksums do not
        // belong, so the mask has to go.
        Player.Type("x");
        Assert.Equal("", password.Text);
    }

    [Fact]
    public void Who_is_refused_need_not_type_his_name_again()
    {
        Windows.ChangeLogonWnd(LogonWnd_Account);
        Player.Step(0.4f);
        Player.Type("nemo");
        Player.Tap("Password");
        Player.Type("short");
        // Enter submits the window. After the refusal the name is kept and the password is
        // emptied.
        Player.Press(Key.Enter);
        Player.Step(0.4f);
        Assert.Equal(
            ("nemo", ""),
            (Player.Find("Account").Need<TextField>().Text, Player.Find("Password").Need<TextField>().Text)
        );
    }

    [Fact]
    public void A_code_can_be_asked_for_again_after_a_hundred_seconds_and_no_reopening_helps()
    {
        ((ScriptedWeb)m_Client.Host.Web).Answer = _ => new WebReply([]);
        ServerSetting.Instance.Website = "http://reef.invalid";
        Windows.ChangeLogonWnd(LogonWnd_phoneRegister);
        Player.Step(0.4f);
        // These are ten digits, one short of a phone number, so the tap on GetCode must not start
        // the countdown, whose text ends in "s".
        Player.Type("1380013800");
        Player.Tap("GetCode");
        Assert.DoesNotContain(Player.Texts("GetCode"), text => text.EndsWith('s'));

        // The eleventh digit completes 13800138000. It is typed without a tap, so the focus must
        // have stayed in, or returned to, the phone field.
        Player.Type("0");
        Player.Tap("GetCode");
        // About 49.4 s pass before the text is read: 29 with the window open, 20 with it closed
        // and 0.4 after it reopens. Of the hundred seconds some 50 are left, which shows that the
        // countdown runs on while the window is closed.
        Player.Step(29);
        Player.Tap("CloseBtn");
        Player.Step(20);
        Windows.ChangeLogonWnd(LogonWnd_phoneRegister);
        Player.Step(0.4f);
        Assert.Equal(["50s"], Player.Texts("GetCode"));
        Assert.False(Player.Find("GetCode").Need<PushButton>().IsEnabled);

        // With 51 more seconds the total passes 100, so the button has its normal text again and
        // can be pressed.
        Player.Step(51);
        Assert.Equal([Journey.Text("GetVerificationCode")], Player.Texts("GetCode"));
        Assert.True(Player.Find("GetCode").Need<PushButton>().IsEnabled);
    }

    [Fact]
    public void A_refused_registration_gives_its_window_back_with_all_that_was_typed()
    {
        Player.Tap("BtnLogon_Account_Resgiter");
        Player.Step(0.4f);
        // No field is empty and both passwords agree, so neither a gap nor a mismatch can be the
        // cause of the refusal.
        foreach (var (field, text) in new[] { ("Account", "1_fish"), ("Password", "nautilus"), ("Again", "nautilus") })
        {
            Player.Tap(field);
            Player.Type(text);
        }
        Player.Tap("Confirm");
        m_Client.Step();
        Assert.Equal([Journey.Text("UOM_Logon_Register_Failed_9")], Player.Texts("SystemTips_Dlg"));
        Player.Tap("Account");
        Assert.Equal("1_fish", Player.Find("Account").Need<TextField>().Text);
    }

    /// <summary>
    /// Otherwise one click would create a new account, and the player would think that he has lost everything.
    /// </summary>
    [Theory, InlineData("locked"), InlineData("damaged"), InlineData("foreign"), InlineData("missing")]
    public void Where_the_accounts_cannot_be_read_nobody_begins_anew_without_being_asked(string fault)
    {
        ServerSetting.Instance.ServerConfig = new JsonObject { ["guest"] = "1" };
        RememberedAccounts.Instance.Remember(new("captain_nemo", 1, 2, 3));
        // The client keeps the last account and the list of accounts in separate files. Both get
        // the same fault, so that neither can make up for the other.
        string[] files =
        [
            .. ((string[])["localdata.dat", "locallistdata.dat"]).Select(RuntimeInfo.Instance.GetLocalPath),
        ];
        // The streams have to stay referenced and open, because FileShare.None blocks other access
        // only as long as the handle lives.
        var held = new List<FileStream>();
        foreach (var file in files)
            switch (fault)
            {
                case "locked":
                    held.Add(new(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None));
                    break;
                case "damaged":
                    File.WriteAllBytes(file, File.ReadAllBytes(file)[..10]);
                    break;
                case "foreign":
                    File.WriteAllBytes(file, new byte[40]);
                    break;
                case "missing":
                    File.Delete(file);
                    break;
            }
        // Resets what the client has in memory, as after a restart.
        GlobalLogon.Instance.AccountData.AccountInfo = new();
        GlobalLogon.Instance.AccountList.AccountInfoList.Clear();
        Reopen();

        Player.Tap("BtnLogon_Guest");
        // Missing files look like a first start: there is no account to lose, so the guest's
        // log-on begins without a question. With the other faults, a message appears and nothing
        // starts before the player answers.
        Assert.Equal(fault != "missing", Player.Texts("UIPanel").Contains(Journey.Text("Logon_Unread")));
        Assert.Equal(fault != "missing", IsIdle);
        // The answer differs by fault: button 3 leaves the locked files for another try, while
        // button 2 agrees to a new account.
        if (IsIdle)
            Player.Tap($"Inner_MessageWind/Box/Face3/{(fault == "locked" ? 3 : 2)}");
        if (fault == "locked")
        {
            // Once the files are free, the same button finds the old account. That is why this
            // case ends in LOGON_NORMAL_LOGINNING and the others in LOGON_FAST_LOGINNING.
            held.ForEach(static file => file.Dispose());
            Player.Tap("BtnLogon_Guest");
        }
        Assert.Equal(
            fault == "locked" ? LogonState.LOGON_NORMAL_LOGINNING : LogonState.LOGON_FAST_LOGINNING,
            LogonRuntime.LogonLogic!.State
        );
    }

    /// <summary>
    /// Another client had saved the account as the last one used, and a program may still have that file open.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_deleted_account_does_not_come_back(bool isHeld)
    {
        RememberedAccounts.Instance.Remember(new("player_1", 1, 2, 3));
        // A second AccountData with a list of its own plays the other client. It saves to the same
        // files, so the disk names player_2 as the last account while this client's memory does
        // not.
        var elsewhere = new AccountData(new()) { AccountInfo = new("player_2", 4, 5, 6) };
        elsewhere.SaveAccountData();
        Windows.ChangeLogonWnd(LogonWnd_Status.LogonChangeAccout);
        var file = RuntimeInfo.Instance.GetLocalPath("localdata.dat");
        // A using statement accepts null and then disposes nothing, so one block serves both
        // cases. If the file is held, it is released only after Delete has returned.
        using (isHeld ? new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null)
            Windows.ChangeAccout.Delete("player_2");
        // Gives the client six seconds to finish a deletion that could not be written while the
        // file was held.
        m_Client.Step(6, 1);

        // New objects are loaded from the files, so the check sees what a restarted client would
        // see and not what this one has in memory.
        var names = new AccountList();
        var later = new AccountData(names);
        later.LoadAccountData();
        Assert.Equal("player_1", later.AccountInfo.UID);
        Assert.Equal(["player_1"], names.AccountInfoList.Keys);
    }

    [Fact]
    public void A_chosen_account_cannot_be_deleted_and_the_last_one_leads_back()
    {
        RememberedAccounts.Instance.Remember(new("player_1", 1, 2, 3));
        // The account remembered last is the chosen one, so player_2 has no delete button below
        // and player_1 has.
        RememberedAccounts.Instance.Remember(new("player_2", 1, 2, 3));
        Windows.ChangeLogonWnd(LogonWnd_Status.LogonChangeAccout);
        Player.Step(0.4f);
        Assert.False(Player.Find("List/Grid/player_2").At("Delete").Shown);
        Player.Tap("List/Grid/player_1/Delete");
        Player.Step(0.4f);
        // The tap only asks; both accounts are still there until the box is answered.
        Assert.Equal(2, GlobalLogon.Instance.AccountList.AccountInfoList.Count);
        Player.Tap("Inner_MessageWind/Box/Face3/2");
        Assert.Equal(["player_2"], GlobalLogon.Instance.AccountList.AccountInfoList.Keys);

        // The chosen account has no button for this, so it is removed from the list directly. With
        // no account left, Logon must lead back to the first window and start nothing.
        GlobalLogon.Instance.AccountList.Delete("player_2");
        Player.Tap("Logon");
        Player.Find("AllBtns");
        Assert.True(IsIdle);
    }

    /// <summary>Runs <paramref name="action"/>, and returns the sounds that were played during it.</summary>
    private IEnumerable<OrdianryMusic> Sounds(Action action)
    {
        var played = ((SilentSound)m_Client.Host.Sound).Played;
        // Drops what earlier steps have played, so that only the sounds of the action count.
        played.Clear();
        action();
        var clips = ResManager.Instance.LoadAllObject<Audio>("ExtraRes/Audio/", ResType.ExtraRes);
        // The query is lazy and reads the live list, so a caller must go through the result before
        // the next call clears that list. The assertions do so at once.
        return played.Select(sound =>
        {
            // A clip's name is the number of its enum member, so a clip named "5" becomes
            // (OrdianryMusic)5. Single throws if a played clip is not among the loaded ones.
            var clip = clips.Single(audio => audio.MyAudioClip == sound.Clip);
            return (OrdianryMusic)int.Parse(clip.AudioName, CultureInfo.InvariantCulture);
        });
    }

    /// <summary>
    /// Closes the first window and opens it again, which makes it take up settings and accounts
    /// that have changed since.
    /// </summary>
    private static void Reopen()
    {
        Windows.CloseLogonInitWnd();
        Windows.ChangeLogonWnd(LogonWnd_Init);
    }
}
