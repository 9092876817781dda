/*
 * Checks who gets into an account by password, phone code, pass or reconnect key, and what ends
 * each of these. A log-on has two steps: name and password give a user ID and a pass, and the pass
 * then opens the hall. The tests ask through m_Door, which isn't tied to a player, or through a
 * guest who has logged on, and they prepare accounts inside m_Hall.Do. A user ID of 0 means a
 * refusal. The order of calls matters, since a successful log-on or return can itself end an older
 * name or key.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// Tests that a player gets into his own account from each of his devices, and that nobody else does.
/// </summary>
public sealed class AccountsTests : IDisposable
{
    private const ulong Mobile = 13800138000;
    private const uint RenameCard = 802;

    private readonly TestHall m_Hall = new();
    private readonly HallGuest m_Door;

    /// <summary>
    /// m_Door needs m_Hall, and a field initializer can't read another instance field, so it is
    /// created here.
    /// </summary>
    public AccountsTests() => m_Door = new(m_Hall, "");

    public void Dispose() => m_Hall.Dispose();

    [Fact]
    public void A_proved_phone_opens_the_same_account_from_every_device_until_a_new_password_ends_their_keys()
    {
        var request = new CL_Cmd_GetNewAccount { PasswordCrc1 = 1 };
        var guest = m_Door.Ask<LC_Cmd_GetNewAccount>(CMD_CL_GetNewAccount, request).NewAccountName;
        var me = Enter(guest, 1);
        m_Hall.Do(() => m_Hall.Hall.Accounts.Find(me)!.Account.Phone = Mobile);
        Assert.Equal((me, me), (ByPhone(device: 2), ByPhone(device: 3)));
        // Password 1 came with the guest account, 2 and 3 with the two log-ons by phone. They work
        // with the guest name as well as with the phone number. Password 4 was never set, so it
        // brings 0.
        Assert.Equal(
            [me, me, me, me, 0u],
            new[] { Enter(guest, 1), Enter($"{Mobile}", 1), Enter($"{Mobile}", 2), Enter(guest, 3), Enter(guest, 4) }
        );

        // An account may be named like a phone number that its owner hasn't verified. Only after he has, the phone
        // opens this account, and no longer the other one with that phone.
        m_Hall.Do(() => m_Hall.Hall.Accounts.TryAdd(new() { Name = $"{Mobile}", Password = [9, 0, 0] }));
        Assert.Equal(me, ByPhone(device: 2));
        m_Hall.Do(() => m_Hall.Hall.Accounts.Find($"{Mobile}")!.Account.Phone = Mobile);
        Assert.NotEqual(me, ByPhone(device: 2));

        // With the new password, passes and reconnect keys that were given for the old one become invalid, too.
        var pass = m_Door.Ask<LC_Cmd_AccountOnlyID>(
            CMD_CL_AccountLogon,
            new CL_Cmd_AccountLogon { AccountName = guest, PasswordCrc1 = 1 }
        );
        // The pass and this key must exist before the password changes, or their refusal below
        // would prove nothing. The key is set by hand so that the test knows it.
        m_Hall.Do(() => m_Hall.Hall.Accounts.Find(me)!.Account.Key = 5);
        // Two accounts have this phone by now, so the user ID tells which one is meant.
        var proof = new CL_Pkt_ForgetPassword
        {
            dwUserID = me,
            TELPHONE = (long)Mobile,
            CHECKCODE = Code(Mobile),
            PasswordCrc1 = 7,
        };
        Assert.Equal(1, m_Door.Ask<LC_Pkt_ForgetPassword>(CL_Cmd_ForgetPassword, proof).RESULT);
        // The refusal is the reply expected here, first for the old pass and then for the old
        // reconnect key.
        m_Door.Ask<LC_Cmd_AccountOnlyIDFailed>(
            CMD_CL_AccountOnlyID,
            new CL_Cmd_AccountOnlyID { dwUserID = me, dwOnlyID = pass.dwOnlyID }
        );
        m_Door.Ask<LC_Cmd_ResetLogonGameServer>(
            CMD_CL_ResetLogonGameServer,
            new CL_Cmd_ResetLogonGameServer { UserID = me, RandID = 5 }
        );
        Assert.Equal([0u, 0u, me], new[] { Enter(guest, 1), Enter(guest, 3), Enter(guest, 7) });
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_first_log_on_by_his_own_name_ends_what_a_guest_came_in_with_and_a_new_password_ends_all(
        bool isNewPassword
    )
    {
        var name = m_Door.Ask<LC_Cmd_GetNewAccount>(CMD_CL_GetNewAccount, new CL_Cmd_GetNewAccount()).NewAccountName;
        var guest = m_Hall.LogOn(name);
        var me = guest.Player.ID;
        m_Hall.Do(() => m_Hall.Hall.Accounts.Find(me)!.Account.Phone = Mobile);
        // Gives the account the password 2, which is later shown together with the phone number.
        ByPhone(device: 2);
        var ownName = new CL_Cmd_AccountResetAccount { NewAccountName = "captain_nemo", PasswordCrc1 = 9 };
        Assert.True(guest.Ask<LC_Cmd_AccountResetAccount>(CMD_CL_AccountResetAccount, ownName).Result);
        // The guest's device may have missed the reply and still use the old name, which stays valid until the first
        // log-on with the new one.
        Assert.Equal((me, me, me), (Enter(name, 0), Enter(name, 9), Enter($"{Mobile}", 2)));

        // Nobody has used the new name yet, so the guest name still works, but with the newest
        // password, 8. The guest's password 0, the phone's 2 and the replaced 9 are refused.
        if (isNewPassword)
        {
            var change = new CL_Cmd_ResetPassword { OldPasswordCrc1 = 9, NewPasswordCrc1 = 8 };
            Assert.True(guest.Ask<LC_Cmd_ResetPassword>(CMD_CL_ResetPassword, change).Result);
            Assert.Equal(0u, Enter(name, 0));
            Assert.Equal(me, Enter(name, 8));
            Assert.Equal(0u, Enter($"{Mobile}", 2));
            Assert.Equal(0u, Enter("captain_nemo", 9));
            return;
        }
        // This has to come first: it is the first log-on by the new name, and it ends the guest
        // name and the guest's password 0. The phone's password 2 survives, because no new
        // password was set.
        Assert.Equal(me, Enter("captain_nemo", 9));
        Assert.Equal(0u, Enter(name, 0));
        Assert.Equal(0u, Enter(name, 9));
        Assert.Equal(0u, Enter("captain_nemo", 0));
        Assert.Equal(me, Enter($"{Mobile}", 2));
    }

    /// <summary>
    /// The connection may break again before the client has received its next key, so the last one stays valid until
    /// the next one is used.
    /// </summary>
    [Fact]
    public void The_key_by_which_somebody_came_back_is_good_until_he_shows_the_next_one()
    {
        var nemo = m_Hall.LogOn().Player;
        var first = nemo.Account.Key;
        // The members of a tuple are evaluated from left to right, so these are three attempts in
        // order. The first key works twice, because the one that follows it hasn't been shown yet.
        Assert.Equal((false, true, true), (IsBackBy(0), IsBackBy(first), IsBackBy(first)));
        var next = nemo.Account.Key;
        // Showing the next key ends the first one, while the next one itself can be shown again.
        Assert.Equal((true, false, true), (IsBackBy(next), IsBackBy(first), IsBackBy(next)));

        var last = nemo.Account.Key;
        // A new log-on ends both: the key that was shown last and the one waiting to be used.
        m_Hall.LogOn();
        Assert.Equal((false, false), (IsBackBy(next), IsBackBy(last)));

        last = nemo.Account.Key;
        Assert.True(IsBackBy(last));
        m_Hall.Do(() => nemo.Account.Phone = Mobile);
        var proof = new CL_Pkt_ForgetPassword
        {
            dwUserID = nemo.ID,
            TELPHONE = (long)Mobile,
            CHECKCODE = Code(Mobile),
            PasswordCrc1 = 7,
        };
        // Read after the return above, so last is a key that was already shown and next the one
        // that follows it. The new password must end both, and 0 must not work in their place.
        next = nemo.Account.Key;
        Assert.Equal(1, m_Door.Ask<LC_Pkt_ForgetPassword>(CL_Cmd_ForgetPassword, proof).RESULT);
        Assert.Equal((false, false, false), (IsBackBy(last), IsBackBy(next), IsBackBy(0)));

        bool IsBackBy(uint key) => ComesBack(nemo.ID, key);
    }

    /// <summary>
    /// Somebody who knows the old password may have logged on with it and not entered the hall yet. His pass becomes
    /// invalid; the player's own connection isn't affected.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_new_password_taken_in_the_hall_ends_what_the_old_one_has_opened(bool isOfPhone)
    {
        var nemo = m_Hall.LogOn();
        var me = nemo.Player.ID;
        var last = nemo.Player.Account.Key;
        nemo = nemo.Return();
        var pass = m_Door.Ask<LC_Cmd_AccountOnlyID>(
            CMD_CL_AccountLogon,
            new CL_Cmd_AccountLogon { AccountName = "captain_nemo" }
        );
        // The password can be changed in the hall by two commands, and both must have the same
        // effect.
        if (isOfPhone)
        {
            var change = new CL_Cmd_ChangeSecondPassword { dwNewCrc1 = 7 };
            Assert.True(nemo.Ask<LC_Cmd_ChangeSecondPassword>(CMD_CL_ChangeSecondPassword, change).Result);
        }
        else
        {
            var change = new CL_Cmd_ResetPassword { NewPasswordCrc1 = 7 };
            Assert.True(nemo.Ask<LC_Cmd_ResetPassword>(CMD_CL_ResetPassword, change).Result);
        }
        m_Door.Ask<LC_Cmd_AccountOnlyIDFailed>(
            CMD_CL_AccountOnlyID,
            new CL_Cmd_AccountOnlyID { dwUserID = me, dwOnlyID = pass.dwOnlyID }
        );
        // The old key is tried first on purpose. A return by the current key would end the old one
        // anyway, and the check would say nothing about the new password.
        Assert.Equal((false, true), (ComesBack(me, last), ComesBack(me, nemo.Player.Account.Key)));
    }

    /// <summary>
    /// The command that binds a phone contains a code, but no phone number. It used to bind the phone for which the
    /// last code was requested, whatever code the player typed.
    /// </summary>
    [Fact]
    public void Wrong_codes_tell_nothing_and_spoil_nobody_elses()
    {
        var nemo = m_Hall.LogOn();
        var ned = m_Hall.LogOn("ned_land");
        var neds = Code(Mobile + 1);
        // Nemo's code is requested last, so a hall that remembered just the latest request would
        // give his phone to Ned.
        var nemos = Code(Mobile);
        // Picks the lowest code from 1000 on that is neither of the two. It can't be higher than
        // 1002.
        var wrong = Enumerable.Range(1000, 9000).Select(static code => (uint)code).Except([neds, nemos]).First();
        // Five wrong codes use up Ned's attempts, so even his right code is refused after them.
        // Nemo isn't affected, and 610 seconds later Ned succeeds with a new code. A refusal gives
        // 0 in place of the phone number.
        for (var i = 0; i < 5; i++)
            Assert.Equal((false, 0ul), Bind(ned, wrong));
        Assert.Equal((false, 0ul), Bind(ned, neds));
        Assert.Equal((true, Mobile), Bind(nemo, nemos));
        m_Hall.Step(610);
        Assert.Equal((true, Mobile + 1), Bind(ned, Code(Mobile + 1)));

        static (bool, ulong) Bind(HallGuest who, uint code)
        {
            var answer = who.Ask<LC_Cmd_BindPhone>(CMD_CL_BindPhone, new CL_Cmd_BindPhone { BindNumber = code });
            return (answer.IsFirstBind, answer.PhoneNumber);
        }
    }

    [Fact]
    public void However_many_wrong_passwords_and_passes_come_the_owner_gets_in_from_his_own_device()
    {
        m_Hall.LogOn();
        // The owner's device is called nautilus. He logs on from it once before the wrong
        // passwords come, which don't name this device.
        Assert.NotEqual(0u, Enter("captain_nemo", 0, "nautilus"));
        for (var i = 0; i < 3000; i++)
            Enter("captain_nemo", 1);
        for (var i = 0; i < 5; i++)
        {
            var pass = m_Door.Ask<LC_Cmd_AccountOnlyID>(
                CMD_CL_AccountLogon,
                new CL_Cmd_AccountLogon { AccountName = "captain_nemo", MacAddress = "nautilus" }
            );
            // These wrong passes do name the owner's device, and they arrive between his password
            // and his pass. The right pass must still be good after 500 of them, in each of five
            // rounds.
            for (var wrong = 0u; wrong < 500; wrong++)
                m_Door.Ask<LC_Cmd_AccountOnlyIDFailed>(CMD_CL_AccountOnlyID, new CL_Cmd_AccountOnlyID
                {
                    dwUserID = pass.dwUserID,
                    dwOnlyID = wrong,
                    MacAddress = "nautilus",
                });
            var guest = new HallGuest(m_Hall, "captain_nemo");
            guest.Ask<LC_Cmd_AccountOnlyIDSuccess>(CMD_CL_AccountOnlyID, new CL_Cmd_AccountOnlyID
            {
                dwUserID = pass.dwUserID,
                dwOnlyID = pass.dwOnlyID,
                MacAddress = "nautilus",
            });
        }

        var late = m_Door.Ask<LC_Cmd_AccountOnlyID>(
            CMD_CL_AccountLogon,
            new CL_Cmd_AccountLogon { AccountName = "captain_nemo", MacAddress = "nautilus" }
        );
        // A pass that isn't used lapses: after 61 seconds even the right one is refused.
        m_Hall.Step(61);
        m_Door.Ask<LC_Cmd_AccountOnlyIDFailed>(CMD_CL_AccountOnlyID, new CL_Cmd_AccountOnlyID
        {
            dwUserID = late.dwUserID,
            dwOnlyID = late.dwOnlyID,
            MacAddress = "nautilus",
        });
    }

    [Fact]
    public void Whoever_asks_without_end_and_reads_nothing_is_hung_up_on()
    {
        var link = new Session(m_Hall.Hall);
        for (var i = 0; i < 5000; i++)
            m_Hall.Do(() => link.Send(CMD_LC_AccountOnlyIDFailed, new LC_Cmd_AccountOnlyIDFailed()));
        // Counts what is left for a reader. Of 5,000 frames, 64 are waiting, and they can still be
        // taken although the link is closed. TakeFrame returns null when there are no more.
        var waiting = 0;
        while (link.TakeFrame() is not null)
            waiting++;
        Assert.Equal((true, 64), (link.IsClosed, waiting));
    }

    [Fact]
    public void What_is_no_command_ends_the_link_and_fills_no_log_on_however_many_links()
    {
        // 500 records of nine bytes, 4,500 bytes in all. The number in the first four bytes
        // differs from record to record, so no two of them are the same.
        byte[] datagram =
        [
            .. Enumerable
                .Range(2, 500)
                .SelectMany(static id => (byte[])[.. BitConverter.GetBytes(id), 5, 0, 0xFE, 1, 0]),
        ];
        for (var i = 1; i < 1000; i++)
        {
            var session = new Session(m_Hall.Hall);
            var link = new HallLink(session, session.TakeFrame, 0);
            datagram.CopyTo(link.Room);
            link.Receive(datagram.Length, 0);
            Assert.True(session.IsClosed);
            // After i links the log may have i lines at most, and never more than 200. So one
            // datagram with 500 bad records doesn't bring 500 lines: after the first link there is
            // exactly one.
            Assert.InRange(m_Hall.Host.Lines.Count(), 1, Math.Min(i, 200));
        }
    }

    /// <summary>
    /// Refused are names with characters that are hard or impossible to see, with a colour tag, or
    /// beginning with Guest_. An invisible joiner alone is no reason: the Sinhala name needs U+200D
    /// for its spelling. The Vietnamese one has two combining marks on one letter and is allowed,
    /// too.
    /// </summary>
    [Theory]
    [InlineData("Ne\u200Bd", false)]
    [InlineData("N\u3164ed", false)]
    [InlineData("Ne\u1AB0d", false)]
    [InlineData("Ned\U000E0100", false)]
    [InlineData("Ne\u200Dd", false)]
    [InlineData("\u200C\u200D", false)]
    [InlineData("\u3164\u3164", false)]
    [InlineData("[ff0000]Ned", false)]
    [InlineData("Guest_of_honour", false)]
    [InlineData("Ned Land", true)]
    [InlineData("\u0DC1\u0DCA\u200D\u0DBB\u0DD3", true)]
    [InlineData("Nguye\u0302\u0303n", true)]
    public void A_name_looks_like_nobody_elses_and_who_has_it_already_pays_nothing_more(string name, bool isFree)
    {
        var nemo = m_Hall.LogOn();
        var ned = m_Hall.LogOn("ned_land");
        // Sets both names directly, without a card, so that there is a Ned whom the new name could
        // imitate.
        m_Hall.Do(() =>
        {
            ned.Player.Role.NickName = "Ned";
            nemo.Player.Role.NickName = "Nemo";
        });
        m_Hall.Do(() => nemo.Player.Give(RenameCard, 1));
        // Rename runs before the cards are counted. If it succeeds, the one card is gone, so the
        // second call can succeed only because the name is already his.
        Assert.Equal((isFree, isFree ? 0u : 1), (Rename(), nemo.Player.Count(RenameCard)));
        Assert.Equal(isFree, Rename());

        bool Rename() =>
            nemo.Ask<LC_Cmd_ChangeRoleNickName>(
                CMD_CL_ChangeRoleNickName,
                new CL_Cmd_ChangeRoleNickName { NickName = name }
            ).Result;
    }

    /// <summary>
    /// Tries to return over a new link. A refusal is a normal outcome here, so this searches what
    /// was heard for a success. A success changes which keys are good, so callers must mind the
    /// order.
    /// </summary>
    private bool ComesBack(uint userID, uint key)
    {
        var link = new HallGuest(m_Hall, "");
        link.Send(CMD_CL_ResetLogonGameServer, new CL_Cmd_ResetLogonGameServer { UserID = userID, RandID = key });
        return link.Heard.OfType<LC_Cmd_AccountOnlyIDSuccess>().Any();
    }

    /// <summary>
    /// Takes the code straight from PhoneCodes, where a player would read it on his phone. Each
    /// call requests a code anew.
    /// </summary>
    private uint Code(ulong phone)
    {
        uint code = 0;
        m_Hall.Do(() => code = m_Hall.Hall.Get<PhoneCodes>().Send(phone));
        return code;
    }

    /// <summary>
    /// Logs on by a phone code. The device's number serves as its password, which the account
    /// accepts from then on: after ByPhone(2), Enter works with password 2.
    /// </summary>
    private uint ByPhone(uint device) =>
        m_Door.Ask<LC_Cmd_AccountOnlyID>(CMD_CL_PhoneRsg, new CL_Pkt_PhoneRsg
        {
            AccountName = $"{Mobile}",
            iCheckCode = Code(Mobile),
            PasswordCrc1 = device,
        }).dwUserID;

    /// <summary>
    /// Takes just the first step of a log-on and drops the pass. Returns the user ID, or 0 if the
    /// hall refuses.
    /// </summary>
    private uint Enter(string name, uint password, string device = "") =>
        m_Door.Ask<LC_Cmd_AccountOnlyID>(CMD_CL_AccountLogon, new CL_Cmd_AccountLogon
        {
            AccountName = name,
            PasswordCrc1 = password,
            MacAddress = device,
        }).dwUserID;
}
