/*
 * Plays contests and table challenges as one guest of a test hall and checks what the hall
 * answers, pays and publishes. A contest test goes through SignUp, which also moves the clock past
 * the start, then usually Join for the contest's own purse and Shoot for a score. StepTo jumps
 * between the minutes at which games begin and end, while m_Hall.Step lets the hall run. Pool and
 * Publish read from outside what the hall tells the web site. SignUp has to come before Join, and
 * it needs the clock at the start of a half hour, where the constructor leaves it.
 */
using System.Text;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// Tests the contests in the hall, from the sign-up to the ranking, and the hourly challenges at the fish tables.
/// </summary>
public sealed class ContestsTests : IDisposable
{
    private const byte Harbour = 1;
    /// <summary>
    /// The gold in the contest purse at the first entry. It is separate from the player's own
    /// balance, which Gold reads.
    /// </summary>
    private const uint FirstGold = 10_000;

    private readonly TestHall m_Hall = new();
    /// <summary>
    /// Not readonly: after HangUp, a test puts the guest from the next LogOn here, so that the
    /// helpers go on with the new connection.
    /// </summary>
    private HallGuest m_Nemo;

    public ContestsTests()
    {
        m_Nemo = m_Hall.LogOn();
        m_Hall.Do(() => m_Nemo.Player.Role.wLevel = 2);
        // Leaves the hall two seconds into the hour. SignUp relies on this, as it expects that the
        // contest can't be entered yet.
        StepTo(minute: 0);
    }

    /// <summary>
    /// Reads the balance anew at each use, so a test has to copy it to a local before the step
    /// whose effect it measures.
    /// </summary>
    private uint Gold => m_Nemo.Player.Balances.Gold;

    public void Dispose() => m_Hall.Dispose();

    [Fact]
    public void Gold_and_score_stay_apart_from_his_own_whatever_becomes_of_his_link()
    {
        SignUp();
        Assert.Equal(FirstGold, Join().dwMonthGlobel);
        // Read only after the sign-up and the entry, so a fee can't disturb the comparisons below.
        var mine = Gold;
        m_Hall.Hall.Rooms.Switches.EveryHitCatches = true;
        Shoot();
        m_Nemo.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        var purse = Join();
        // The upper bound is FirstGold - 1 because the shots are paid from the purse: 10,000 again
        // would mean that the purse was filled up on the second entry.
        Assert.InRange(purse.dwMonthGlobel, 1u, FirstGold - 1);
        Assert.NotEqual(0u, purse.dwMonthScore);
        Assert.Equal(mine, Gold);

        // The hall keeps a seat for 60 s after the connection breaks. After 90 s the player has lost his.
        m_Nemo.HangUp();
        m_Hall.Step(90);
        m_Nemo = m_Hall.LogOn();
        Assert.Equal(
            [Harbour],
            m_Nemo.Ask<LC_Cmd_LoadRoleSignUpInfo>(CMD_CL_LoadRoleSignUpInfo, new CL_Cmd_LoadRoleSignUpInfo()).Array!
        );
        var after = Join();
        Assert.Equal((purse.dwMonthGlobel, purse.dwMonthScore), (after.dwMonthGlobel, after.dwMonthScore));
        Assert.Equal(mine, Gold);
    }

    [Fact]
    public void Whoever_signs_up_twice_pays_once()
    {
        const byte gate = 2;
        // Takes the hall's local date at 15:00 and gives it the offset zero, so the hall's local
        // time has to be UTC for this to be three in the afternoon there.
        m_Hall.Host.Time.SetTimeOfDay(new(m_Hall.Hall.LocalTime.Date.AddHours(15), TimeSpan.Zero));
        m_Hall.Do(() => int256Function.SetBitStates(m_Nemo.Player.Role.RateValue, 3, true));
        var before = Gold;
        // Both presses get the answer for success. Only the balance shows that the second one was
        // free: 3000 is gone, not 6000.
        for (var press = 0; press < 2; press++)
            m_Nemo.Ask<LC_Cmd_SignUpMonthSucess>(CMD_CL_SignUpMonth, new CL_Cmd_SignUpMonth { MonthID = gate });
        Assert.Equal(before - 3000, Gold);
    }

    [Fact]
    public void Who_comes_back_shoots_as_he_did_though_he_has_less_gold()
    {
        SignUp();
        var rate = Enter();
        // The rate has to be above zero, since the test later steps down to rate - 1.
        Assert.True(rate > 0);
        Shoot();
        // Shoot has lowered the purse by now. A rate chosen anew from the gold at each entry could
        // come out lower, so three entries in a row have to return the first one.
        for (var visit = 0; visit < 3; visit++)
            Assert.Equal(rate, Enter());
        // A rate that the player picks himself replaces the remembered one, and the next entry has
        // to return it.
        m_Nemo.Send(CMD_CHANGE_RATE_TYPE, new NetCmdChangeRateType { RateIndex = (byte)(rate - 1) });
        Assert.Equal(rate - 1, Enter());

        byte Enter() =>
            m_Nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinMonth, new CL_Cmd_JoinMonth { MonthID = Harbour }).RateIndex;
    }

    /// <summary>
    /// At other tables, a fish carries the first chest after about ten seconds, so a minute is long enough to see that
    /// none comes here.
    /// </summary>
    [Fact]
    public void All_at_the_table_begin_with_the_same_gold_and_fish_carry_nothing()
    {
        SignUp();
        Join();
        m_Hall.Step(60);
        var others = m_Nemo
            .Heard.OfType<LC_Cmd_JoinMonthSucess>()
            .Select(static entry => entry.MonthInfo)
            .Where(entry => entry.dwUserID != m_Nemo.Player.ID)
            .ToArray();
        // Assert.All passes on an empty list, so this line makes sure that there are other players
        // to check.
        Assert.NotEmpty(others);
        Assert.All(others, static other => Assert.InRange(other.dwMonthGlobel, 1u, FirstGold));
        Assert.Empty(m_Nemo.Heard.OfType<NetCmdFishPackage>());
    }

    [Fact]
    public void The_best_get_their_prize_by_mail_and_stand_in_the_ranking()
    {
        SignUp();
        Join();
        m_Hall.Hall.Rooms.Switches.EveryHitCatches = true;
        Shoot();
        m_Hall.Step(60);
        // In a contest, fish only count for the score and carry no chests.
        Assert.Empty(m_Nemo.Heard.OfType<NetCmdFishPackage>());
        // The message counts places from zero: a dwIndex of 0 is place 1. The list and the final
        // result count from one already.
        var place =
            m_Nemo.Heard.OfType<LC_Cmd_UserChangeIndex>().Last(change => change.dwUserID == m_Nemo.Player.ID).dwIndex
            + 1;
        Assert.Equal(1u, m_Nemo.Hear<LC_Cmd_MonthList>().MonthInfo[0].Index);
        Assert.InRange(place, 1u, 40u);

        // Drops what was heard during the game, so that the result and the mail below can only
        // come from its end.
        m_Nemo.Heard.Clear();
        StepTo(minute: 30);
        var end = m_Nemo.Hear<LC_Cmd_UserMonthEnd>();
        Assert.InRange(end.MonthIndex, 1u, 20u);
        Assert.True(m_Nemo.Hear<LC_Cmd_AddSystemMail>().MailInfo.bIsExistsItem);
        Assert.Empty(
            m_Nemo.Ask<LC_Cmd_LoadRoleSignUpInfo>(CMD_CL_LoadRoleSignUpInfo, new CL_Cmd_LoadRoleSignUpInfo()).Array
                ?? []
        );
        // The clock stands two seconds after the end of the game, and that time leads to the file
        // of the game just played.
        var list = Publish(m_Hall.Hall.LocalTime);
        Assert.Contains($"Index=\"{end.MonthIndex}\" UserID=\"{m_Nemo.Player.ID}\"", list);

        // The ranked game can't be played once more by setting the machine's clock back.
        m_Hall.Host.Time.SetTimeOfDay(m_Hall.Host.Time.GetUtcNow().AddMinutes(-30));
        m_Nemo.Ask<LC_Cmd_SignUpMonthFiled>(CMD_CL_SignUpMonth, new CL_Cmd_SignUpMonth { MonthID = Harbour });
        StepTo(minute: 30);
        m_Nemo.Ask<LC_Cmd_SignUpMonthSucess>(CMD_CL_SignUpMonth, new CL_Cmd_SignUpMonth { MonthID = Harbour });
    }

    /// <summary>
    /// The hall notices a broken connection only after some seconds. So it sends the result again after a reconnect,
    /// unless the first message is old enough to have arrived.
    /// </summary>
    [Fact]
    public void Whose_link_was_away_hears_his_place_when_he_is_back()
    {
        SignUp();
        Join();
        m_Hall.Hall.Rooms.Switches.EveryHitCatches = true;
        Shoot();
        StepTo(minute: 30);
        var end = m_Nemo.Hear<LC_Cmd_UserMonthEnd>();
        // The link breaks about two seconds after the result was sent, too soon for the hall to
        // take it as received.
        m_Nemo.HangUp();
        m_Hall.Step(60);
        m_Nemo = m_Hall.LogOn();
        m_Hall.Step(2);
        var repeated = m_Nemo.Hear<LC_Cmd_UserMonthEnd>();
        Assert.Equal((end.MonthIndex, end.MonthScores), (repeated.MonthIndex, repeated.MonthScores));

        // With these 20 seconds, the repeated result is about 22 seconds old when the link breaks
        // again. That is enough for the hall not to send it a third time.
        m_Hall.Step(20);
        m_Nemo.HangUp();
        m_Nemo = m_Hall.LogOn();
        m_Hall.Step(2);
        Assert.Empty(m_Nemo.Heard.OfType<LC_Cmd_UserMonthEnd>());
    }

    /// <summary>
    /// The client offers to share the win when the player is back in the lobby, which may be after the contest.
    /// </summary>
    [Fact]
    public void A_win_at_a_table_can_be_shown_around_after_the_contest_that_called_him_away()
    {
        SignUp();
        m_Hall.Hall.Rooms.Switches.EveryHitCatches = true;
        m_Nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        // Plays until his own gold has grown by the 150,000 that he claims below. A round of Shoot
        // takes 45 seconds of the hall's time and the contest runs from about minute 2 to minute
        // 30, so the win has to come within some 37 rounds for Join to succeed.
        for (var before = Gold; Gold < before + 150_000;)
            Shoot();
        Join();
        m_Nemo.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        // Read after he has left the contest, so the difference below is the reward for sharing
        // alone.
        var mine = Gold;
        m_Nemo.Send(CL_Cmd_WeiXinGameShare, new CL_Pkt_WeiXinGameShare { dwWinGold = 150_000 });
        Assert.Equal(mine + 2000, Gold);
    }

    [Fact]
    public void Games_that_nobody_saw_have_a_ranking_too_and_others_have_none()
    {
        var now = m_Hall.Hall.LocalTime;
        // Asking twice for the same past game has to give the same text, though nobody played it
        // in this hall.
        Assert.Equal(Publish(now.AddDays(-1)), Publish(now.AddDays(-1)));
        Assert.NotEqual(Publish(now.AddDays(-1)), Publish(now.AddDays(-2)));
        // Games end at the full and the half hour. Seven minutes ago lies between two ends, and
        // the end in an hour is still to come, so neither has a file.
        Assert.Equal("", Publish(now.AddMinutes(-7)));
        Assert.Equal("", Publish(now.AddHours(1)));
    }

    [Fact]
    public void Everybody_in_a_ranking_has_a_name_of_his_own()
    {
        var end = m_Hall.Hall.LocalTime;
        for (var day = 1; day <= 60; day++)
            Assert.Distinct(
                XElement
                    .Parse(Publish(end.AddDays(-day)))
                    .Elements()
                    .Select(static place => place.Attribute("NickName")!.Value)
            );
    }

    /// <summary>
    /// The beginners' room has its challenge in the hour from noon on. It begins ten minutes past the hour.
    /// </summary>
    [Fact]
    public void The_pool_of_a_table_goes_by_mail_to_whoever_caught_most_there()
    {
        const byte highestRate = 6;
        m_Hall.Do(() =>
        {
            // RateValue holds one bit for each rate. The bit is set before the request for this
            // rate further down.
            int256Function.SetBitStates(m_Nemo.Player.Role.RateValue, highestRate, true);
            m_Nemo.Player.Give(Goods.Gold, 1_000_000);
        });
        StepTo(minute: 11);
        var first = Pool();
        m_Nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        m_Nemo.Send(CMD_CHANGE_RATE_TYPE, new NetCmdChangeRateType { RateIndex = highestRate });
        m_Hall.Hall.Rooms.Switches.EveryHitCatches = true;
        Shoot();
        m_Nemo.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        // Read after he has left. StepTo then jumps to the end without running the hall, so this
        // is still the amount that the mail pays out.
        var pool = Pool();
        var mine = Gold;
        Assert.True(pool > first, "Shots fill the pool.");

        m_Nemo.Heard.Clear();
        StepTo(minute: 50);
        var prize = new CL_Cmd_GetMailItem { dwMailID = m_Nemo.Hear<LC_Cmd_AddSystemMail>().MailInfo.MailID };
        Assert.True(m_Nemo.Ask<LC_Cmd_GetMailItem>(CMD_CL_GetMailItem, prize).Result);
        Assert.Equal(mine + pool, Gold);
        StepTo(minute: 51);
        // Goes from 12:51 back to 12:31, into the challenge that was already paid. He catches fish
        // again, but its second end must bring no mail.
        m_Hall.Host.Time.SetTimeOfDay(m_Hall.Host.Time.GetUtcNow().AddMinutes(-20));
        m_Nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        Shoot();
        m_Nemo.Heard.Clear();
        StepTo(minute: 51);
        Assert.Empty(m_Nemo.Heard.OfType<LC_Cmd_AddSystemMail>());
    }

    /// <summary>
    /// Between two requests for the pool's gold, the client adds the shots that it sees. The next reply must not be
    /// lower than the amount that it shows.
    /// </summary>
    [Fact]
    public void All_shots_at_the_table_fill_the_pool_by_what_its_players_see_them_cost()
    {
        StepTo(minute: 11);
        var first = Pool();
        // The rate last heard for each seat. A shot doesn't carry its rate, so the messages have
        // to be replayed in the order of their arrival.
        var rates = new byte[ConstValue.PLAYER_MAX_NUM];
        var shots = new List<(int Cost, byte Times)>();
        m_Nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        var heard = new List<NetCmdBase>();
        for (var minute = 0; minute < 5; minute++)
        {
            m_Hall.Step(60);
            heard.AddRange(m_Nemo.Heard);
            m_Nemo.Heard.Clear();
        }
        foreach (var cmd in heard)
            switch (cmd)
            {
                case NetCmdPlayerJoin join:
                    rates[join.Seat] = join.rateIndex;
                    break;
                case NetCmdChangeRate change:
                    rates[change.Seat] = change.RateIndex;
                    break;
                case NetCmdBullet shot:
                    shots.Add(
                        (
                            m_Hall.Hall.Rooms.Rules.CostOf(shot.LauncherType, rates[shot.BulletID >> 8]),
                            shot.byCrazyMultiple
                        )
                    );
                    break;
            }
        // Without a shot that counts several times, the sum below would pass even if the hall
        // ignored the multiple.
        Assert.Contains(shots, static shot => shot.Times > 1);
        Assert.Equal(
            shots.Sum(static shot => shot.Cost * shot.Times) / m_Hall.Hall.Config.tagPriceGameConfig.FishGoleRate,
            (int)(Pool() - first)
        );
    }

    /// <summary>Sets the clock to the next time with this minute. The hall doesn't run in between.</summary>
    private void StepTo(int minute)
    {
        var now = m_Hall.Hall.LocalTime;
        // From 12:02:05 to minute 30 it is 28 minutes less 5 seconds, which gives 12:30:00. Adding
        // 60 before the remainder carries an earlier minute into the next hour: from 50 to 11 it
        // is 21 minutes. The two seconds afterwards let the hall act on the new time.
        m_Hall.Host.Time.Step(TimeSpan.FromMinutes((minute - now.Minute + 60) % 60) - TimeSpan.FromSeconds(now.Second));
        m_Hall.Step(2);
    }

    /// <summary>The gold in the challenge's pool, as the web site reports it.</summary>
    private uint Pool() =>
        WebData
            .Parse(m_Hall.Browse("/api/normal/getChallenge?ChallengeID=113")!)["data"]["ChallengeRewardGlobel"]
            .To<uint>();

    private void SignUp()
    {
        m_Nemo.Ask<LC_Cmd_SignUpMonthSucess>(CMD_CL_SignUpMonth, new CL_Cmd_SignUpMonth { MonthID = Harbour });
        // The entry has to be refused while the contest hasn't begun. Only then does the clock
        // move to minute 2, when Join works.
        m_Nemo.Ask<LC_Cmd_JoinMonthFiled>(CMD_CL_JoinMonth, new CL_Cmd_JoinMonth { MonthID = Harbour });
        StepTo(minute: 2);
    }

    private tagRoleMonthInfo Join()
    {
        Assert.True(
            m_Nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinMonth, new CL_Cmd_JoinMonth { MonthID = Harbour }).Result
        );
        return m_Nemo
            .Heard.OfType<LC_Cmd_JoinMonthSucess>()
            .Single(entry => entry.MonthInfo.dwUserID == m_Nemo.Player.ID)
            .MonthInfo;
    }

    private void Shoot()
    {
        for (var i = 0; i < 200; i++)
        {
            // Sweeps through 20 directions from -3000 to 2700 in steps of 300, ten times over. The
            // 200 shots take 40 seconds, and the 5 seconds after the loop give the last ones time
            // to hit.
            m_Nemo.Send(CMD_BULLET, new NetCmdBullet { Degree = (short)(i % 20 * 300 - 3000) });
            m_Hall.Step(0.2f);
        }
        m_Hall.Step(5);
    }

    private string Publish(DateTime end)
    {
        byte[]? file = null;
        // The action fills a local that is read right after, so Do has to finish it before it
        // returns. A game without a ranking leaves null, which becomes an empty text.
        m_Hall.Do(() => file = m_Hall.Hall.Publish("xml/" + RoleMonth.GetMonthRankFileName(Harbour, end)));
        return file is null ? "" : Encoding.UTF8.GetString(file);
    }
}
