/*
 * Checks what the client does with the player's own record: name, gold, unlocked rates, daily
 * counts, month card, account and passwords. TestRole gives each test a fresh player who is logged
 * on. A test sets up the state, calls RoleInfo or passes in a server command with Receive, and
 * compares the record, the tip or the command sent. Some values live in singletons such as
 * BulletSetting and GlobalLogon, so a test sets those it depends on.
 */
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Player;

public sealed class RoleInfoTests : IDisposable
{
    private readonly TestRole m_Player = new();

    public void Dispose() => m_Player.Dispose();

    [Theory]
    [InlineData("Nemo", "7Ann", "A name cannot begin with a digit.")]
    [InlineData("Nemo", "", "A name has 2 to 16 letters, and no rude words.")]
    [InlineData("Nemo", "Nemo", "That is your name already.")]
    [InlineData("Nemo", "Ann", "You need a rename card for that. Your bag sells them.")]
    [InlineData("Guest12", "Ann", null)]
    public void A_new_name_is_checked_and_costs_a_card_unless_the_server_made_up_the_old_one(
        string old,
        string wanted,
        string? refusal
    )
    {
        m_Player.Me.SetNickName(old);
        // No row gives the player a rename card, so Nemo is refused the name Ann, while Guest12
        // gets it without paying.
        Assert.Equal(refusal is null, m_Player.Role.RoleInfo.ChangeNickName(wanted));
        Assert.Equal(refusal, m_Player.Tip);
        if (refusal is null)
            Assert.Equal(wanted, m_Player.Sent<CL_Cmd_ChangeRoleNickName>().NickName);
    }

    /// <summary>
    /// The server already counts the gold of coins that are still flying to the player on the screen.
    /// </summary>
    [Theory]
    [InlineData(100, -100, 0, 50)]
    [InlineData(100, -130, 0, 20)]
    [InlineData(4_294_967_295, 1, 4_294_967_295, 4_294_967_295)]
    public void Gold_that_the_server_takes_is_gone_whatever_shows(uint gold, int change, uint shown, uint later)
    {
        m_Player.Me.SetRoleInfo(new() { dwGlobeNum = gold });
        m_Player.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = change });
        Assert.Equal(shown, m_Player.Me.GetGlobel());
        // These are coins landing. In the second row, 100 - 130 shows 0 and leaves 30 owed, so
        // only 20 of the 50 appear. In the last, the sum stays at the largest uint instead of
        // wrapping round.
        m_Player.Me.ChangeGlobel(50);
        Assert.Equal(later, m_Player.Me.GetGlobel());
    }

    [Theory]
    [InlineData(0x00, 0, 0, 3, 150)]
    [InlineData(0x07, 3, 2, 4, 90)]
    [InlineData(0x1B, 2, 1, 4, 30)]
    [InlineData(0x1F, 4, 4, 4, 0)]
    public void Rates_are_unlocked_in_a_row_and_each_locked_one_on_the_way_is_paid(
        byte unlocked,
        byte next,
        byte highest,
        byte wanted,
        uint cost
    )
    {
        BulletSetting.Instance.BulletRate = [1, 2, 5, 10, 20];
        BulletSetting.Instance.RateUnlock = [50, 20, 30, 50, 40];
        // One bit stands for one rate, the lowest for index 0. 0x1B is 11011 in binary: only index
        // 2 is locked, so the next to unlock is 2, the highest reached without a gap is 1, and the
        // way to 4 costs just 30. From 0x00 to index 3, it is 50 + 20 + 30 + 50 = 150.
        m_Player.Me.GetRateValue().Value[0] = unlocked;
        var role = m_Player.Role.RoleInfo;
        Assert.Equal(next, role.GetRoleUnLockRateIndex());
        Assert.Equal(highest, role.GetRoleLockRateIndex());
        Assert.Equal(cost, role.GetUnLockRateNeedCurrcey(wanted));

        // The player has no currency yet, so only a change that costs nothing succeeds. The exact
        // cost is then enough.
        Assert.Equal(cost == 0, role.ChangeRoleRateValue(wanted));
        m_Player.Me.SetCurrency(cost);
        Assert.True(role.ChangeRoleRateValue(wanted));
    }

    [Fact]
    public void A_day_either_sets_the_clock_or_begins_anew()
    {
        var now = SystemTime.Instance.GetSystemDateTime;
        m_Player.Me.SetRoleInfo(new() { SendGiffSum = 3, OnlineMin = 40, benefitCount = 2 });
        m_Player.Receive(CMD_LC_DayChange, new LC_Cmd_DayChange
        {
            Year = 30,
            Month = 1,
            Day = 2,
            IsDayUpdate = true,
        });
        Assert.Equal((0, 0, 0), (m_Player.Me.GetSendGiffSum(), m_Player.Me.GetOnlineMin(), m_Player.Me.BeneFitCount));
        Assert.Equal(now, SystemTime.Instance.GetSystemDateTime);

        // A count other than 0 shows that the same command without IsDayUpdate resets nothing and
        // only sets the clock. The year counts from 2000.
        m_Player.Me.SetSendGiffSum(1);
        m_Player.Receive(CMD_LC_DayChange, new LC_Cmd_DayChange { Year = 30, Month = 1, Day = 2 });
        Assert.Equal(1, m_Player.Me.GetSendGiffSum());
        Assert.Equal(new DateTime(2030, 1, 2), SystemTime.Instance.GetSystemDateTime);

        // Invalid dates are ignored.
        m_Player.Receive(CMD_LC_DayChange, new LC_Cmd_DayChange { Year = 30, Month = 2, Day = 30 });
        Assert.Equal(new DateTime(2030, 1, 2), SystemTime.Instance.GetSystemDateTime);
    }

    [Fact]
    public void A_better_month_card_can_be_claimed_at_once()
    {
        void Get(byte card) =>
            m_Player.Receive(
                CMD_LC_ChangeRoleMonthCardInfo,
                new LC_Cmd_ChangeRoleMonthCardInfo { MonthCardID = card, MonthCardEndTime = 9 }
            );

        m_Player.Me.SetRoleInfo(new() { MonthCardID = 2, GetMonthCardRewardTime = 5 });
        // Getting the same card again keeps the time of the last claim, 5. Card 6 in place of 2
        // sets it to 0.
        Get(2);
        Assert.Equal(5, m_Player.Me.RoleInfo!.GetMonthCardRewardTime);
        Get(6);
        Assert.Equal(0, m_Player.Me.RoleInfo.GetMonthCardRewardTime);
    }

    [Theory]
    [InlineData(true, "captain")]
    [InlineData(false, "old")]
    public void Only_an_account_name_that_the_server_took_is_remembered(bool isTaken, string remembered)
    {
        var account = GlobalLogon.Instance.AccountData;
        RememberedAccounts.Instance.Remember(new() { UID = "old" });
        m_Player.Me.SetAccountIsCanReset(true);
        // The two calls differ only in the password, so that is what the first one is refused for.
        Assert.False(m_Player.Role.RoleInfo.ResetAccountInfo("captain", "short"));
        Assert.True(m_Player.Role.RoleInfo.ResetAccountInfo("captain", "longer_1"));
        Assert.Equal("captain", m_Player.Sent<CL_Cmd_AccountResetAccount>().NewAccountName);

        m_Player.Receive(CMD_LC_AccountResetAccount, new LC_Cmd_AccountResetAccount { Result = isTaken });
        // Loads the remembered account again, so that the checks cover what was stored. After a
        // refusal it is still the old one, and the right to reset remains.
        account.LoadTempAccountInfo();
        Assert.Equal(remembered, account.AccountInfo.UID);
        Assert.Equal([remembered], RememberedAccounts.Instance.AccountList.AccountInfoList.Keys);
        Assert.Equal(!isTaken, m_Player.Me.GetIsCanResetAccount());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_phone_password_is_remembered_once_the_hall_has_taken_it_and_never_as_that_of_the_account(
        bool isTaken
    )
    {
        const ulong phone = 13_800_138_000;
        var account = GlobalLogon.Instance.AccountData;
        // The 1 marks the password of the account and the fives the old one of the phone, so that
        // the checks below can tell which was overwritten.
        account.AccountInfo = new() { UID = "captain", CRC1 = 1 };
        account.PhoneInfo = new(phone, 5, 5, 5);
        account.bIsSavePhonePassword = true;
        m_Player.Receive(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity { UserEntityInfo = new() { Phone = phone } });
        Assert.True(m_Player.Role.RoleInfo.ChangeSecPassword("longer_1", "longer_2"));
        // The lobby may send commands of its own in between, so FindSent skips to the one wanted.
        var sent = m_Player.FindSent<CL_Cmd_ChangeSecondPassword>();
        m_Player.Receive(CMD_LC_ChangeSecondPassword, new LC_Cmd_ChangeSecondPassword { Result = isTaken });
        account.LoadAccountData();
        Assert.Equal(phone, account.PhoneInfo.PhoneNumber);
        Assert.Equal(isTaken ? sent.dwNewCrc1 : 5, account.PhoneInfo.phoneCRC1);
        account.LoadTempAccountInfo();
        Assert.Equal(1u, account.AccountInfo.CRC1);
    }

    [Fact]
    public void The_web_token_is_kept_but_never_logged()
    {
        m_Player.Receive(LC_Cmd_WebToken, new LC_Pkt_WebToken { szWebToken = "s3cret" });
        Assert.Equal("s3cret", ServerSetting.Instance.webToken);
        Assert.DoesNotContain(m_Player.Client.Host.Lines, line => line.Contains("s3cret"));
    }
}
