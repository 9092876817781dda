/*
 * Sends the hall requests that should bring a player nothing, or nothing more, and checks the
 * replies, balances and accounts afterwards. Players log on through TestHall.LogOn, while log-on
 * and registration commands under test go over m_Door, a connection that hasn't been through
 * LogOn. Pass turns the hall's reply to such a command into a user ID or 0, and Register and
 * Identify build on it, with Code supplying the phone code. Changes that no command would make are
 * written straight into the hall through m_Hall.Do. Limits by the minute or day are tested by
 * stepping the hall or setting its host's clock.
 */
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.Banker;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// Players who try to get gold for nothing or what belongs to others. They can send the hall any command.
/// </summary>
public sealed class TrustTests : IDisposable
{
    /// <summary>
    /// Another user's ID, whose pool the players clean in the test of the turned clock.
    /// </summary>
    private const uint OldBen = 9_000_001;
    /// <summary>
    /// The same eleven digits as in the list of refused names. Tests add 1 or 2 to get numbers that
    /// have no account yet.
    /// </summary>
    private const ulong Mobile = 13800138000;

    private readonly TestHall m_Hall = new();
    private readonly HallGuest m_Door;

    public TrustTests() => m_Door = new(m_Hall, "");

    public void Dispose() => m_Hall.Dispose();

    /// <summary>A seeded generator is predictable: each number is the difference of two earlier ones.</summary>
    [Fact]
    public void Nobody_reckons_the_next_draw_from_those_that_he_has_seen()
    {
        // How far back the two earlier numbers lie. The first number that can be checked is
        // therefore number 55, reckoned from numbers 0 and 21.
        const int first = 55,
            second = 34;
        using var device = new Engine.Headless.HeadlessDevice();
        // TestHall gives its hall a seed, so this test needs a hall that is created without one.
        using var hall = new LocalHall.Hall(
            new Engine.Headless.HeadlessHost { Assets = TestClient.Assets, Device = device }
        );
        // Shows that the check does recognize a seeded generator; otherwise the next assertion
        // would prove nothing.
        Assert.True(IsReckoned(new Random(5)));
        Assert.False(IsReckoned(hall.Chance));

        static bool IsReckoned(Random chance)
        {
            int[] seen = [.. Enumerable.Range(0, 200).Select(_ => chance.Next())];
            var hits = 0;
            for (var i = first; i < seen.Length; i++)
            {
                // The long keeps the differences from overflowing an int.
                var reckoned = seen[i - first] - (long)seen[i - second];
                // The generator adds int.MaxValue to a negative difference, so both count as equal
                // here. From 5 and 8 we reckon -3 while it returns int.MaxValue - 3; they differ
                // by exactly int.MaxValue, and the remainder is 0.
                if ((reckoned - seen[i]) % int.MaxValue == 0)
                    hits++;
            }
            // Of 200 numbers, 145 are checked. A seeded generator hits nearly every time, another
            // one hardly ever, so the exact limit doesn't matter.
            return hits > 100;
        }
    }

    /// <summary>Contests have prizes, so the other contestants' results must not be predictable.</summary>
    [Fact]
    public async Task How_the_others_do_in_a_contest_is_another_story_in_each_hall_and_always_the_same_in_one()
    {
        using var device = new Engine.Headless.HeadlessDevice();
        // Gets two entries from each hall: 0 and 1 from the first, 2 and 3 from the second.
        var lists = new List<string>();
        for (var i = 0; i < 2; i++)
        {
            using var hall = new LocalHall.Hall(
                new Engine.Headless.HeadlessHost { Assets = TestClient.Assets, Device = device }
            );
            for (var time = 0; time < 2; time++)
                await hall.Do(() =>
                    lists.Add(Encoding.UTF8.GetString(hall.Publish("xml/month_1_2026_7_1_10_30.xml")!))
                );
        }
        Assert.Equal(lists[0], lists[1]);
        Assert.Equal(lists[2], lists[3]);
        Assert.NotEqual(lists[0], lists[2]);
    }

    /// <summary>
    /// Eleven digits look like a phone number and are refused, while ten are free. The prefixes are
    /// those of accounts that are opened by an identity from elsewhere, but an underscore alone
    /// does no harm, as player_77 shows.
    /// </summary>
    [Theory]
    [InlineData("13800138000", false)]
    [InlineData("WeiXin_0123456789ab", false)]
    [InlineData("tap_0123456789ab", false)]
    [InlineData("fb_0123456789ab", false)]
    [InlineData("gp_0123456789ab", false)]
    [InlineData("nemo\n", false)]
    [InlineData("player_77", true)]
    [InlineData("1380013800", true)]
    public void Nobody_takes_a_name_that_opens_to_somebody_else(string name, bool isFree)
    {
        // The hall suggests a name, and LogOn creates the account under it, so the guest has an
        // account that he can rename.
        var guest = m_Hall.LogOn(
            m_Door.Ask<LC_Cmd_GetNewAccount>(CMD_CL_GetNewAccount, new CL_Cmd_GetNewAccount()).NewAccountName
        );
        var change = new CL_Cmd_AccountResetAccount { NewAccountName = name };
        Assert.Equal(isFree, guest.Ask<LC_Cmd_AccountResetAccount>(CMD_CL_AccountResetAccount, change).Result);
        // The guest has the name now if it was free, so a new account needs another one.
        var registration = new CL_Cmd_AccountRsg { AccountName = isFree ? name + "_too" : name };
        Assert.Equal(isFree, Pass(CMD_CL_AccountRsg, registration) != 0);
    }

    [Fact]
    public void Who_had_taken_such_a_name_from_an_older_hall_keeps_it_and_nobody_falls_into_his_account()
    {
        var identity = "ned@nautilus";
        // The names under which registration by phone and log-on by identity look for an account:
        // the number itself, and fb_ with the first 12 characters of the identity's MD5 hash.
        string[] names = [$"{Mobile}", $"fb_{Utility.GetMd5(identity)[..12]}"];
        // Added directly to the accounts, because the hall's commands refuse such names.
        m_Hall.Do(() =>
            Array.ForEach(names, name =>
                Assert.True(m_Hall.Hall.Accounts.TryAdd(new() { Name = name, Password = [1, 2, 3] }))
            )
        );
        // Both ways in would lead to the accounts above, which have passwords of their own. The
        // hall must refuse rather than hand them over, while their owner still gets in by password
        // below.
        Assert.Equal(0u, Register(Mobile));
        Assert.Equal(0u, Identify(identity));
        foreach (var name in names)
        {
            var logOn = new CL_Cmd_AccountLogon
            {
                AccountName = name,
                PasswordCrc1 = 1,
                PasswordCrc2 = 2,
                PasswordCrc3 = 3,
            };
            Assert.NotEqual(0u, Pass(CMD_CL_AccountLogon, logOn));
        }

        // Players who prove their identity get the same account each time, even if they have set a password by phone.
        Assert.Equal(Register(Mobile + 1), Register(Mobile + 1));
        var own = Identify("nemo@nautilus");
        // The number must be on the account before the password is reset, since the request names
        // both and the code is sent to that number.
        m_Hall.Do(() => m_Hall.Hall.Accounts.Find(own)!.Account.Phone = Mobile + 2);
        var proof = new CL_Pkt_ForgetPassword
        {
            dwUserID = own,
            TELPHONE = (long)Mobile + 2,
            CHECKCODE = Code(Mobile + 2),
            PasswordCrc1 = 7,
        };
        Assert.Equal(1, m_Door.Ask<LC_Pkt_ForgetPassword>(CL_Cmd_ForgetPassword, proof).RESULT);
        Assert.Equal(own, Identify("nemo@nautilus"));
    }

    [Fact]
    public void A_link_has_one_player_and_whoever_is_shut_out_can_not_come_back_by_his_key()
    {
        var nemo = m_Hall.LogOn();
        var ned = m_Hall.LogOn("ned_land");
        // Ned must be away, so that his IsHere shows afterwards whether the pass let him in.
        ned.HangUp();
        var pass = m_Door.Ask<LC_Cmd_AccountOnlyID>(
            CMD_CL_AccountLogon,
            new CL_Cmd_AccountLogon { AccountName = "ned_land" }
        );
        // The pass itself is valid, but it comes over the link on which Nemo is already playing.
        // It must neither replace him nor bring Ned in.
        nemo.Ask<LC_Cmd_AccountOnlyIDFailed>(
            CMD_CL_AccountOnlyID,
            new CL_Cmd_AccountOnlyID { dwUserID = pass.dwUserID, dwOnlyID = pass.dwOnlyID }
        );
        Assert.Equal((true, false), (nemo.Player.IsHere, ned.Player.IsHere));

        var key = new CL_Cmd_ResetLogonGameServer { UserID = ned.Player.ID, RandID = ned.Player.Account.Key };
        // Frozen for 60 seconds. The right key gets a plain reply instead of success during that
        // time, and works again unchanged once the 60 seconds below have passed.
        m_Hall.Do(() => ned.Player.Account.FrozenUntil = m_Hall.Hall.Now + 60);
        m_Door.Ask<LC_Cmd_ResetLogonGameServer>(CMD_CL_ResetLogonGameServer, key);
        Assert.False(ned.Player.IsHere);
        m_Hall.Step(60);
        m_Door.Ask<LC_Cmd_AccountOnlyIDSuccess>(CMD_CL_ResetLogonGameServer, key);
        Assert.True(ned.Player.IsHere);
    }

    /// <summary>
    /// A program could try a million passwords a minute. After ten wrong ones, chance decides for the rest of the
    /// minute whether even the right one is accepted.
    /// </summary>
    [Theory, InlineData(5, 10, 10), InlineData(20, 3, 9), InlineData(5000, 0, 1)]
    public void Nobody_gets_in_by_trying_nor_keeps_the_owner_out_by_a_few_wrong_passwords(
        int guesses,
        int least,
        int most
    )
    {
        // LogOn creates the account with the password 0, 0, 0, so Try(0) is right and Try(1) is
        // wrong.
        var nemo = m_Hall.LogOn();
        for (var i = 0; i < guesses; i++)
            Assert.False(Try(1));
        // Ten right tries without moving the clock, so they all fall into the same minute. After 5
        // wrong guesses all ten get in, after 20 some do, and after 5000 at most one.
        Assert.InRange(Enumerable.Range(0, 10).Count(_ => Try(0)), least, most);

        // A player who is already logged on can still reconnect: he uses his key, which can't be guessed like a
        // password.
        m_Door.Ask<LC_Cmd_AccountOnlyIDSuccess>(
            CMD_CL_ResetLogonGameServer,
            new CL_Cmd_ResetLogonGameServer { UserID = nemo.Player.ID, RandID = nemo.Player.Account.Key }
        );
        // The minute is over, so the right password must work at the first try again.
        m_Hall.Step(60);
        Assert.True(Try(0));

        bool Try(uint password) =>
            Pass(CMD_CL_AccountLogon, new CL_Cmd_AccountLogon { AccountName = "captain_nemo", PasswordCrc1 = password })
            != 0;
    }

    /// <summary>Each new account gets gifts, which it could pass on to another one.</summary>
    [Fact]
    public void Nobody_makes_himself_accounts_by_the_hundred()
    {
        var most = m_Hall.Hall.Config.m_SystemConfig.MaxAccountSameIP;
        // Created past the commands, so it doesn't use up the day's allowance, and the loop can
        // still make the full number of accounts.
        m_Hall.Do(() => m_Hall.Hall.Accounts.TryAdd(new() { Name = "captain_nemo", Password = [0, 0, 0] }));
        for (var i = 0; i < most; i++)
            Assert.NotEqual(0u, Pass(CMD_CL_GetNewAccount, new CL_Cmd_GetNewAccount()));
        // Asked directly rather than through Pass, which would turn the refusal into 0 and hide
        // the user ID that the client gets.
        var refused = m_Door.Ask<LC_Cmd_AccountOnlyID>(CMD_CL_GetNewAccount, new CL_Cmd_GetNewAccount());
        Assert.Equal(uint.MaxValue, refused.dwUserID);
        refused = m_Door.Ask<LC_Cmd_AccountOnlyID>(CMD_CL_AccountRsg, new CL_Cmd_AccountRsg { AccountName = "one_more" });
        Assert.Equal(uint.MaxValue, refused.dwUserID);
        // Registering by phone or by identity makes an account too, so the same limit must hold
        // there. Logging on to an existing account must still work.
        Assert.Equal(0u, Register(Mobile));
        Assert.Equal(0u, Identify("nemo@nautilus"));
        Assert.NotEqual(0u, Pass(CMD_CL_AccountLogon, new CL_Cmd_AccountLogon { AccountName = "captain_nemo" }));
        m_Hall.StepToNextDay();
        Assert.NotEqual(0u, Register(Mobile));
    }

    [Fact]
    public void The_games_own_word_tells_what_somebody_bought_once_and_right_after_it()
    {
        var nemo = m_Hall.LogOn();
        Assert.Contains("fail", Ask());
        for (var i = 0; i < 2; i++)
            Buy(nemo, $"{i}");
        // Two purchases give two successes, and the third question fails, because a question that
        // is answered with success uses up one purchase. Select runs the questions in this order.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => Ask().Contains("success")));
        Buy(nemo, "late");
        // Nobody asks for 70 seconds, and by then the purchase is no longer reported.
        m_Hall.Step(70);
        Assert.Contains("fail", Ask());

        string Ask() =>
            m_Hall.Browse(
                $"/api/recharge/getstatistics?userID={nemo.Player.ID}&token={PublisherSettings.StatisticsToken}"
            )!;
    }

    /// <summary>
    /// The player sets his clock a year ahead, uses up the offers of one day, or of more days than the hall remembers,
    /// and sets it back.
    /// </summary>
    [Theory, InlineData(1), InlineData(12)]
    public void Who_turns_the_clock_gets_no_day_twice_and_none_is_lost_to_him(int days)
    {
        var nemo = m_Hall.LogOn();
        var today = m_Hall.Host.Time.GetUtcNow();
        // What an untouched day yields, as the measure for all others. The next line makes sure
        // that it is no empty result, which would make the comparisons worthless.
        var usual = Collect();
        Assert.True(usual.Pool > 1 && usual is { IsSigned: true, Shared: > 0, Harpoons: 3 });
        for (var day = 1; day <= days; day++)
        {
            m_Hall.Host.Time.SetTimeOfDay(today.AddDays(365 + day));
            Assert.Equal(usual, Collect());
        }
        // Ten minutes after the start is still the first day, whose offers are used up. The days
        // ahead must not have made the hall forget that, even if there were twelve.
        m_Hall.Host.Time.SetTimeOfDay(today.AddMinutes(10));
        Assert.Equal((0, false, 0, 0), Collect());

        m_Hall.Host.Time.SetTimeOfDay(today.AddDays(1));
        Assert.Equal(usual, Collect());

        (int Pool, bool IsSigned, long Shared, int Harpoons) Collect()
        {
            // Lets the hall run on the newly set clock before anything is collected.
            m_Hall.Step(2);
            var cleaned = 0;
            while (Clean())
            {
                cleaned++;
                // The pool can be cleaned several times a day, but not twice within a minute. The
                // loop ends when it is refused after the wait, too.
                m_Hall.Step(61);
            }
            var gold = nemo.Player.Balances.Gold;
            nemo.Send(CL_Cmd_WeiXinShare, new CL_Pkt_WeiXinShare());
            var shared = nemo.Player.Balances.Gold - gold;
            var thrown = 0;
            while (Throw())
                thrown++;
            var isSigned = nemo.Ask<LC_Cmd_CheckNowDay>(CMD_CL_CheckNowDay, new CL_Cmd_CheckNowDay()).Result;
            return (cleaned, isSigned, shared, thrown);
        }

        bool Clean()
        {
            var pool = new CL_Pkt_CleanSafeBox { dwOtherUserID = OldBen };
            return nemo.Ask<LC_Pkt_CleanSafeBox>(CMD_CL_CleanSafeBox, pool).dwResult == 0;
        }

        bool Throw() =>
            nemo.Ask<LC_Pkt_UseHuntingBullet>(CMD_CL_UseHuntingBullet, new CL_Pkt_UseHuntingBullet()).dwResult == 0;
    }

    [Fact]
    public void Who_was_a_year_ahead_can_have_a_part_of_his_shots_back_today()
    {
        var nemo = m_Hall.LogOn();
        var today = m_Hall.Host.Time.GetUtcNow();
        m_Hall.Host.Time.SetTimeOfDay(today.AddYears(1));
        // Tuple elements are evaluated from left to right, so this uses the shots first and then
        // looks at the mark. The comparison after the clock is set back does it the other way
        // round, to see that the mark is gone before the second use.
        Assert.Equal((1, true), (Use(), IsUsed()));
        m_Hall.Host.Time.SetTimeOfDay(today.AddMinutes(1));
        nemo = m_Hall.LogOn();
        Assert.Equal((false, 1), (IsUsed(), Use()));
        nemo = m_Hall.LogOn();
        Assert.True(IsUsed());

        // Reads the variable nemo at each call, so it asks through the latest log-on.
        bool IsUsed() =>
            nemo.Ask<LC_Cmd_GendGameData>(CMD_CL_GetGameData, new CL_Cmd_GetGameData()).GameData.tConsumeRewardUsedTime
            > 0;

        byte Use()
        {
            // Gives him something to get back, so a refusal can't come from an empty balance.
            m_Hall.Do(() => nemo.Player.State<tagRoleGameData>().nConsumeReward += 100);
            return nemo.Ask<LC_Pkt_ConsumeRewardUse>(CMD_CL_ConsumeRewardUse, new CL_Pkt_ConsumeRewardUse()).byResult;
        }
    }

    /// <summary>
    /// The player's client counts by the calendar, too, although the game's day lasts until five in the morning.
    /// </summary>
    [Fact]
    public void A_shared_link_is_paid_once_for_each_date_on_the_calendar()
    {
        var nemo = m_Hall.LogOn();
        var paid = new List<long>();
        // Hours since the previous share. Starting at noon, for example, they fall at 12:00,
        // 23:00, 01:00, 06:00 and 02:00 a day later. 01:00 is paid although the game's day still
        // runs, and 06:00 isn't although a new one has begun, because only the date counts.
        foreach (var hours in (int[])[0, 11, 2, 5, 20])
        {
            m_Hall.Host.Time.Step(TimeSpan.FromHours(hours));
            var gold = nemo.Player.Balances.Gold;
            nemo.Send(CL_Cmd_WeiXinShare, new CL_Pkt_WeiXinShare());
            paid.Add((long)nemo.Player.Balances.Gold - gold);
        }
        Assert.Equal([5000, 0, 5000, 0, 5000], paid);
    }

    [Fact]
    public void A_win_can_be_shown_around_once_and_is_no_greater_than_it_was()
    {
        m_Hall.Hall.Rooms.Switches.EveryHitCatches = true;
        var nemo = m_Hall.LogOn();
        Assert.Equal(0, Share());
        nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        var before = nemo.Player.Balances.Gold;
        // Shoots in 30 directions, from 0 to 29,000, until he has won 150,000 gold.
        for (var shot = 0; nemo.Player.Balances.Gold < before + 150_000; shot++)
        {
            nemo.Send(CMD_BULLET, new NetCmdBullet { Degree = (short)(1000 * (shot % 30)) });
            m_Hall.Step(0.2f);
        }
        // A gift at the table raises his balance, but it is no win and must not raise the reward.
        m_Hall.Do(() => nemo.Player.Give(Goods.Gold, 20_000_000));
        nemo.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        Assert.Equal((2000, 0), (Share(), Share()));

        long Share()
        {
            var gold = nemo.Player.Balances.Gold;
            // The client claims a win of 50 million. The reward must follow what the hall itself
            // has recorded: nothing before he has played, then 2000 once.
            nemo.Send(CL_Cmd_WeiXinGameShare, new CL_Pkt_WeiXinGameShare { dwWinGold = 50_000_000 });
            return (long)nemo.Player.Balances.Gold - gold;
        }
    }

    [Fact]
    public void Gold_that_goes_to_another_player_earns_no_harpoons()
    {
        var switches = m_Hall.Hall.Get<BankerSwitches>();
        // Short phases save steps. Without bots, Ned can get to the bank and nobody else plays
        // against Nemo.
        switches.PhaseSeconds = 1;
        switches.MostBots = 0;
        switches.ServesBankersFirst = true;
        var nemo = m_Hall.LogOn();
        var ned = m_Hall.LogOn("ned_land");
        m_Hall.Do(() =>
        {
            nemo.Player.Give(Goods.Gold, 1_000_000_000);
            ned.Player.Give(Goods.Gold, 1_000_000_000);
        });
        var feed = new CL_Pkt_FeedSafeBox { dwOtherUserID = ned.Player.ID, dwFeedGlobel = 100_000 };
        Assert.Equal(0u, nemo.Ask<LC_Pkt_FeedSafeBox>(CMD_CL_FeedSafeBox, feed).dwResult);
        // Of the 100,000 that he gives away, only a small part counts as spent.
        Assert.InRange(Spent(nemo), 1000, 5000);

        // Bets against the house count as gold spent. Those in Card Duel don't, since the house has no edge there.
        var before = Spent(nemo);
        nemo.Send(CMD_CL_RoleJoinTable, new CL_Cmd_RoleJoinTable());
        for (var round = 0; round < 4; round++)
            Bet(CMD_CL_RoleBetGlobel, new CL_Cmd_RoleBetGlobel { AddGlobel = 100_000 });
        Assert.Equal(before, Spent(nemo));
        nemo.Send(CMD_CL_DialRoleJoinTable, new CL_Cmd_DialRoleJoinTable());
        BetOnWheel();
        Assert.True(Spent(nemo) - before >= 100_000);

        // With Ned as banker, Nemo's stakes go to another player instead of the house. Four rounds
        // must then add nothing for either of them. Ned's 0 shows that the gold he was given
        // counts for nothing, too.
        ned.Send(CMD_CL_DialRoleJoinTable, new CL_Cmd_DialRoleJoinTable());
        var queue = new CL_Cmd_DialRoleJoinBankerList();
        Assert.True(ned.Ask<LC_Cmd_DialRoleJoinBankerList>(CMD_CL_DialRoleJoinBankerList, queue).Result);
        m_Hall.Step(4);
        before = Spent(nemo);
        for (var round = 0; round < 4; round++)
            BetOnWheel();
        Assert.Equal((before, 0), (Spent(nemo), Spent(ned)));

        void BetOnWheel() => Bet(CMD_CL_DialRoleBetGlobel, new CL_Cmd_DialRoleBetGlobel { AddGlobel = 100_000 });

        void Bet(NetCmdType id, BankerBetRequest bet)
        {
            // A bet may come at a moment when none are taken, so it is repeated every 0.2 seconds
            // until it is accepted. The 2 seconds afterwards are longer than a phase of one second
            // and carry the round on.
            while (!nemo.Ask<BankerBetReply>(id, bet).Result)
                m_Hall.Step(0.2f);
            m_Hall.Step(2);
        }

        static long Spent(HallGuest who) =>
            who.Ask<LC_Pkt_LoadHuntingData>(CMD_CL_LoadHuntingData, new CL_Pkt_LoadHuntingData()).nConsumeReward;
    }

    /// <summary>
    /// A control character, half a surrogate pair and U+FFFF can't stand in XML at all. A line
    /// break can, but it is refused as well.
    /// </summary>
    [Theory, InlineData("Nemo\u0001"), InlineData("Nemo\uD83D"), InlineData("\uFFFFNemo"), InlineData("Ne\nmo")]
    public void A_name_that_no_list_can_hold_is_refused_and_an_old_one_ends_no_list(string name)
    {
        var nemo = m_Hall.LogOn();
        m_Hall.Do(() => nemo.Player.Give(Goods.Gold, 10_000_000));
        var change = new CL_Cmd_ChangeRoleNickName { NickName = name };
        Assert.False(nemo.Ask<LC_Cmd_ChangeRoleNickName>(CMD_CL_ChangeRoleNickName, change).Result);
        byte[]? ranks = null;
        m_Hall.Do(() =>
        {
            // Written directly, past the check that has just refused it, as if the account had had
            // this name before. Parsing the list below throws if the name gets into it as it is.
            nemo.Player.Role.NickName = name;
            ranks = m_Hall.Hall.Publish("xml/rank_1.xml");
        });
        Assert.Contains(System.Xml.Linq.XElement.Parse(Encoding.UTF8.GetString(ranks!)).Descendants("Info"), info =>
            info.Attribute("UserID")!.Value == $"{nemo.Player.ID}"
        );
    }

    private void Buy(HallGuest by, string receipt)
    {
        const int gold = 8;
        // Must be joined in this order: player, item, channel, and the code from the
        // configuration. Player 12 would give 128googlepay followed by the code.
        var token = Utility.GetMd5($"{by.Player.ID}{gold}googlepay{m_Hall.Hall.Config.m_FishUrl.getCodeMd5}");
        var reply = m_Hall.Browse(
            $"/api/googlepay/createorder?userID={by.Player.ID}&rechargeID={gold}&payChannelCode=googlepay&token={token}"
        );
        // The hall chooses the order's number, and the payment notice must name it. The client's
        // own message comes last, and its reply shows that the hall has dealt with the purchase.
        var order = WebData.Parse(reply!)["orderID"].Text;
        m_Hall.Browse($"/api/googlepay/notify?userID={by.Player.ID}&orderID={order}&receipt={receipt}");
        by.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        by.Hear<LC_Pkt_OrderPaid>();
    }

    private uint Code(ulong phone)
    {
        uint code = 0;
        // Send returns the code that goes to the phone, so a test can act as the owner of the
        // number. Do has finished when it returns, so the variable is set by then.
        m_Hall.Do(() => code = m_Hall.Hall.Get<LocalHall.Features.PhoneCodes>().Send(phone));
        return code;
    }

    /// <summary>
    /// Fetches a fresh code for each call, so a 0 doesn't come from a missing code but from the
    /// account or the limit.
    /// </summary>
    private uint Register(ulong phone) =>
        Pass(CMD_CL_PhoneRsg, new CL_Pkt_PhoneRsg { AccountName = $"{phone}", iCheckCode = Code(phone) });

    private uint Identify(string identity) =>
        Pass(
            CMD_CL_FacebookLogon,
            new CL_Pkt_FacebookLogon { CodeInfo = TextList.Of<ShanYanUserCodeInfo>(Encoding.ASCII, identity) }
        );

    /// <summary>ID of the user who was let in; 0 if the hall refused.</summary>
    private uint Pass(NetCmdType id, NetCmdBase cmd) =>
        m_Door.Ask<LC_Cmd_AccountOnlyID>(id, cmd) is { dwOnlyID: not 0 } pass ? pass.dwUserID : 0;
}
