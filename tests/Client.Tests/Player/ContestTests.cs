/*
 * Drives a player's contests and challenges with server messages, taps and a set clock, and checks
 * the tips, windows and numbers that result. Each test starts with a fresh TestRole built on
 * m_Record, and m_Told gathers the codes of its tips. The tests about windows first go to the
 * lobby and wait until it is ready, then send messages or move the clock, and step some frames
 * before they look at the stage. Challenge lists come from a scripted web answer instead of a
 * message.
 */
using System.Text;
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Lobby.Contests;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Tests.Player;

public sealed class ContestTests : IDisposable
{
    private const byte Cup = 2;

    /// <summary>
    /// The role works on this same object, so a test that changes the level, gold or rates here
    /// changes what the next check of the role sees.
    /// </summary>
    private readonly tagRoleInfo m_Record = new()
    {
        dwUserID = 7,
        NickName = "Nemo",
        wLevel = 5,
        dwGlobeNum = 3000,
    };
    private readonly TestRole m_Role;
    /// <summary>
    /// Holds the codes in the order they were told, so comparing the whole list also proves that no
    /// further tip was sent.
    /// </summary>
    private readonly List<UserOperateMessage> m_Told = [];

    public ContestTests()
    {
        // Unlocks rates 0 to 5, so that a missing rate can't be the reason for a refusal unless a
        // test takes the rates away again.
        for (var rate = 0u; rate < 6; rate++)
            int256Function.SetBitStates(m_Record.RateValue, rate, true);
        m_Role = new(m_Record);
        News.Instance.Hear<tagUserOperationEvent>(e => m_Told.Add(e.pCode));
    }

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    public void Dispose() => m_Role.Dispose();

    /// <summary>
    /// Signing up costs 3000 gold. The player has already unlocked the rate that the contest requires.
    /// </summary>
    [Theory]
    [InlineData(14, 5, 3000, Cup, null)]
    [InlineData(13, 5, 3000, Cup, UOM_Month_SignUpMonth_Failed_2)]
    [InlineData(14, 1, 0, Cup, UOM_Month_SignUpMonth_Failed_8)]
    [InlineData(14, 5, 2999, Cup, UOM_Month_SignUpMonth_Failed_4)]
    [InlineData(14, 5, 3000, 99, UOM_Month_SignUpMonth_Failed_1)]
    public void Whoever_cannot_sign_up_is_told_why(
        byte hour,
        ushort level,
        uint gold,
        byte contest,
        UserOperateMessage? why
    )
    {
        // The sign-up is open at 14:03 and closed at 13:03, so in the first two cases the hour
        // alone decides.
        SystemTime.Instance.SetSystemTime(24, 2, 29, hour, 3, 0);
        // The case with level 1 has no gold either, yet it expects the code for the level, so the
        // level has to be checked before the gold.
        m_Record.wLevel = level;
        // With a price of 3000, the cases 3000 and 2999 mark the border: the exact sum is enough,
        // and one less is refused.
        m_Record.dwGlobeNum = gold;
        Assert.Equal(why is null, Contests.SignUpMonth(contest));
        // A refusal tells exactly one code. A sign-up that goes through tells nothing at this
        // point.
        Assert.Equal(why is { } code ? [code] : [], m_Told);
    }

    /// <summary>
    /// Only the last tip stays on the screen, so the general refusal must not replace the specific one.
    /// </summary>
    [Fact]
    public void Whom_the_contests_sea_keeps_out_reads_what_he_lacks()
    {
        SystemTime.Instance.SetSystemTime(24, 2, 29, 10, 2, 5);
        // Signs the player up for contest 1, so that JoinMonth doesn't already fail because he
        // isn't on the list.
        m_Role.Receive(CMD_LC_LoadRoleSignUpInfo, new LC_Cmd_LoadRoleSignUpInfo
        {
            States = 3,
            Sum = 1,
            Array = [1],
        });
        // Takes away all the rates that the constructor unlocked. Time and sign-up still fit,
        // which leaves the rate as the reason for the refusal.
        m_Record.RateValue = new();
        Assert.False(Contests.JoinMonth(1));
        // Both codes are told, the specific one first. The tip on the screen must still be the
        // text of the first, although the general code came after it.
        Assert.Equal([UOM_Table_JoinTable_Failed_8, UOM_Month_JoinMonth_Failed_4], m_Told);
        Assert.Equal("Unlock stronger shots first.", m_Role.Tip);
    }

    /// <summary>
    /// A call that appeared during loading would close with the lobby, before the player could answer it.
    /// </summary>
    [Fact]
    public void Who_is_on_his_way_into_a_room_is_called_to_his_contest_when_he_is_there()
    {
        ServerSetting.Instance.ServerConfig = new JsonObject { ["ShowMatchGuide"] = "1" };
        m_Role.Receive(CMD_LC_LoadRoleSignUpInfo, new LC_Cmd_LoadRoleSignUpInfo
        {
            States = 3,
            Sum = 1,
            Array = [1],
        });
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        // No frame runs between setting the clock and showing the loading message, so the call
        // can't appear before the loading hides it.
        SystemTime.Instance.SetSystemTime(24, 2, 29, 10, 2, 5);
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        m_Role.Client.Step(50);
        Assert.Null(m_Role.Client.Stage.Find("Match_MsgBox"));
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        // The call was only put off, not dropped: it comes within 50 frames after the loading
        // message is gone, without another message from the server.
        m_Role.Client.Step(50);
        Assert.NotNull(m_Role.Client.Stage.Find("Match_MsgBox/Enter"));

        // The call appears again if its window was closed together with others, before the player answered. Once he has
        // closed it himself, it doesn't.
        GlobalHallUIMgr.Instance.CloseWindows();
        m_Role.Client.Step(50);
        m_Role.Client.Player.Tap("Match_MsgBox/CloseBtn");
        // Waits twice as long as the call needed to come back above, so a call that ignored the
        // player's answer would be seen here.
        m_Role.Client.Step(100);
        Assert.Null(m_Role.Client.Stage.Find("Match_MsgBox"));
    }

    /// <summary>
    /// A call that the player hasn't answered closes when the contest is over. The hall reports that only once, and he
    /// may be disconnected at that moment.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_call_goes_with_its_contest(bool isTold)
    {
        ServerSetting.Instance.ServerConfig = new JsonObject { ["ShowMatchGuide"] = "1" };
        m_Role.Receive(CMD_LC_LoadRoleSignUpInfo, new LC_Cmd_LoadRoleSignUpInfo
        {
            States = 3,
            Sum = 1,
            Array = [1],
        });
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        SystemTime.Instance.SetSystemTime(24, 2, 29, 10, 2, 5);
        m_Role.Client.Step(50);
        Assert.NotNull(m_Role.Client.Stage.Find("Match_MsgBox/Enter"));
        // In the first case the hall's message ends the contest while the clock still says 10:02.
        // In the second no message comes, and the clock alone, moved to 10:59, has to close the
        // window.
        if (isTold)
            m_Role.Receive(CMD_LC_UserMonthEnd, new LC_Cmd_UserMonthEnd { MonthID = 1, MonthIndex = uint.MaxValue });
        else
            SystemTime.Instance.SetSystemTime(24, 2, 29, 10, 59, 0);
        m_Role.Client.Step(50);
        Assert.Null(m_Role.Client.Stage.Find("Match_MsgBox"));
    }

    /// <summary>
    /// Two contests may end in the same minute, and leaving a screen may close a result that the player hasn't read
    /// yet.
    /// </summary>
    [Fact]
    public void Each_contests_result_stays_until_it_was_read()
    {
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        // The results arrive in the order Cup, 1, Cup, 1. The player must read just two of them,
        // so the second round has to be recognised as a repeat.
        for (var i = 0; i < 2; i++)
        {
            // Sends each result twice, as the hall does if the connection breaks at that moment.
            m_Role.Receive(CMD_LC_UserMonthEnd, new LC_Cmd_UserMonthEnd
            {
                MonthID = Cup,
                MonthIndex = 3,
                MonthScores = 500,
            });
            m_Role.Receive(CMD_LC_UserMonthEnd, new LC_Cmd_UserMonthEnd
            {
                MonthID = 1,
                MonthIndex = 33,
                MonthScores = 7,
            });
        }
        Assert.Contains("place 3 with 500 points", Message());
        // Closes the window without an answer from the player. The same result must come back, and
        // the one for contest 1 must go on waiting behind it.
        GlobalHallUIMgr.Instance.CloseWindows();
        m_Role.Client.Step(50);
        Assert.Contains("place 3 with 500 points", Message());
        // A tap on the button counts as reading, so now the next result takes the window. The
        // close button below counts in the same way.
        m_Role.Client.Player.Tap("Match_MsgBox/Fine");
        m_Role.Client.Step(50);
        Assert.Contains("you have 7 points", Message());
        m_Role.Client.Player.Tap("Match_MsgBox/CloseBtn");
        m_Role.Client.Step(100);
        // Nothing is left to show after two taps, which proves that the repeated results weren't
        // queued.
        Assert.Null(m_Role.Client.Stage.Find("Match_MsgBox"));

        // Joins the texts of the window into one string, so a check needn't know which label holds
        // the sentence.
        string Message() => string.Join(' ', m_Role.Client.Player.Texts("Match_MsgBox"));
    }

    /// <summary>
    /// If the client still took the player to be in the contest, his own gold would no longer change in the next room.
    /// </summary>
    [Fact]
    public void Who_has_left_a_contest_before_he_was_there_or_while_his_link_was_away_is_in_none()
    {
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        var purse = new tagRoleMonthInfo
        {
            dwUserID = 7,
            bMonthID = Cup,
            dwMonthGlobel = 50_000,
        };
        // The player stands in the lobby and hasn't asked to join, so this success is too late and
        // must not put him into the contest. Month 0 means that he is in none.
        m_Role.Receive(CMD_LC_JoinMonthSucess, new LC_Cmd_JoinMonthSucess { MonthInfo = purse });
        Assert.Equal(0, m_Role.Me.GetMonthID());
        // The same holds for the message that restores a contest purse: it carries valid data for
        // this player, but he is no longer in a contest.
        m_Role.Receive(CMD_LC_ResetRoleMonthInfo, new LC_Cmd_ResetRoleMonthInfo { MonthInfo = purse });
        Assert.Equal(0, m_Role.Me.GetMonthID());
    }

    [Fact]
    public void Who_is_let_into_a_contest_before_he_gets_his_seat_is_in_it_unless_he_goes_elsewhere()
    {
        SystemTime.Instance.SetSystemTime(24, 2, 29, 10, 2, 5);
        m_Role.Receive(CMD_LC_LoadRoleSignUpInfo, new LC_Cmd_LoadRoleSignUpInfo
        {
            States = 3,
            Sum = 1,
            Array = [1],
        });
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        // The request makes the difference to the test above: the client now waits for an answer,
        // so the success that follows counts even though he is still in the lobby.
        Assert.True(Contests.JoinMonth(1));
        m_Role.Receive(CMD_LC_JoinMonthSucess, new LC_Cmd_JoinMonthSucess
        {
            MonthInfo = new() { dwUserID = 7, bMonthID = 1, dwMonthGlobel = 50_000 },
        });
        Assert.Equal(1, m_Role.Me.GetMonthID());
        // Entering an ordinary room gives up the contest at once, before any answer from the
        // server. Otherwise the room would go on with the contest's gold.
        HallRunTimeInfo.Instance.Login!.JoinRoom(0);
        Assert.Equal(0, m_Role.Me.GetMonthID());
    }

    /// <summary>A player's contest gold never falls below 0, and a ranking of another contest is ignored.</summary>
    [Fact]
    public void The_servers_words_change_the_contest_that_he_plays()
    {
        // The sign-up comes first so that the end of the test can show that the result removes it
        // too.
        m_Role.Receive(CMD_LC_SignUpMonthSucess, new LC_Cmd_SignUpMonthSucess { MonthID = Cup });
        m_Role.Receive(CMD_LC_JoinMonthSucess, new LC_Cmd_JoinMonthSucess
        {
            MonthInfo = new() { dwUserID = 7, bMonthID = Cup, dwMonthGlobel = 50_000 },
        });
        // The message names only the player and no amount. The client adds 20,000 itself, so
        // 50,000 becomes 70,000, and the count of such additions goes from 0 to 1.
        m_Role.Receive(CMD_LC_ChangeUserAddMonthGlobelNum, new LC_Cmd_ChangeUserAddMonthGlobelNum { dwUserID = 7 });
        Assert.Equal((70_000u, 1), (m_Role.Me.GetMonthGlobel(), m_Role.Me.GetMonthAddGlobelNum()));
        // MonthGlobel is a change and not a new total: 70,000 - 80,000 would be -10,000, which
        // stops at 0 instead of wrapping round in the unsigned number. The player's own 3000 gold
        // stays as it was.
        m_Role.Receive(CMD_LC_SetRoleMonthInfo, new LC_Cmd_SetRoleMonthInfo
        {
            dwUserID = 7,
            MonthID = Cup,
            MonthGlobel = -80_000,
            MonthSocre = 500,
        });
        Assert.Equal((0u, 500u, 3000u), (m_Role.Me.GetMonthGlobel(), m_Role.Me.GetMonthScore(), m_Role.Me.GetGlobel()));
        // The player is in contest 2, so the list for contest 1 is dropped and there is still no
        // ranking to return.
        m_Role.Receive(CMD_LC_MonthList, new LC_Cmd_MonthList { MonthID = 1, MonthInfo = new tagMonthRoleInfo[4] });
        Assert.Null(Contests.GetMonthList());

        m_Role.Receive(CMD_LC_UserMonthEnd, new LC_Cmd_UserMonthEnd
        {
            MonthID = Cup,
            MonthIndex = 3,
            MonthScores = 500,
        });
        // The result ends both the stay in the contest and the sign-up, so the player is free to
        // sign up anew.
        Assert.Equal((0, false), (m_Role.Me.GetMonthID(), Contests.IsSignedUp(Cup)));
        Assert.Contains(
            "The contest is over: place 3 with 500 points.\nYour prize is in the mail.",
            m_Role.Client.Player.Texts("Match_MsgBox")
        );
    }

    /// <summary>
    /// A useless file counts as a ranking without players. If it counted as missing, the open window would request it
    /// again and again.
    /// </summary>
    [Theory]
    [InlineData(
        """<r MonthID="2"><RoleInfo Index="1" UserID="9" NickName="Dory" Socre="900" VipSocre="90" FaceID="3"/><Other/></r>""",
        "Dory"
    )]
    [InlineData(
        """<r MonthID="1"><RoleInfo Index="1" UserID="9" NickName="Dory" Socre="900" VipSocre="90" FaceID="3"/></r>""",
        null
    )]
    [InlineData(
        """<r MonthID="2"><RoleInfo Index="256" UserID="9" NickName="Dory" Socre="900" VipSocre="90" FaceID="3"/></r>""",
        null
    )]
    public void A_ranking_that_is_no_use_is_an_empty_one(string file, string? best)
    {
        // The file is saved under the name that belongs to the contest's latest ranking, so
        // GetMonthRankInfo finds it locally. The first case has an unknown element beside the row,
        // which is skipped. The second names another contest inside, and the third has index 256,
        // one more than a byte can hold.
        RuntimeInfo.Instance.SaveLocalFile(
            RoleMonth.GetMonthRankFileName(Cup, Contests.GetMonthRankTime(Cup).End),
            Encoding.UTF8.GetBytes(file)
        );
        var ranking = Contests.GetMonthRankInfo(Cup);
        Assert.NotNull(ranking);
        // A useless file gives a ranking object without rows, so the null-conditional access
        // yields null here, while the check before it proves that the object itself exists.
        Assert.Equal(best, ranking.m_RankInfo?[1].NickName);
    }

    /// <summary>The first prize is 50 hundredths of a red packet, which the window shows as 0.50.</summary>
    [Fact]
    public void Medals_are_promised_as_they_are_counted()
    {
        var contest = new MatchDetail();
        contest.Show(Cup);
        contest.Choose(0);
        Assert.Contains("0.50", m_Role.Client.Player.Texts("MatchDetail/Rewards"));
    }

    /// <summary>Harbour Practice opens again at 14:30, and Palace Weekend on Saturday.</summary>
    [Fact]
    public void Whoever_comes_between_two_sign_ups_learns_what_opens_next()
    {
        // At 14:25 the next sign-up is five minutes away.
        SystemTime.Instance.SetSystemTime(24, 2, 29, 14, 25, 0);
        // An empty list tells the client that the player has signed up for nothing, which is
        // different from not having heard yet.
        m_Role.Receive(CMD_LC_LoadRoleSignUpInfo, new LC_Cmd_LoadRoleSignUpInfo { States = 3 });
        new HallLoginUI_Contest().OpenUI(OpenUIStyle.None);
        m_Role.Client.Step();
        var rows = m_Role.Client.Player.Find("ContestWind/Next/Grid").Children;
        // The rows stand in the order of their start. An opening on the same day is called Today,
        // and a later one bears the name of its weekday.
        Assert.Equal(
            ["Harbour Practice Today 14:30", "Dragon Gate Cup Today 14:30", "Palace Weekend Saturday 20:00"],
            rows.Select(static row => $"{Text(row, "Name")} {Text(row, "Start/Day")} {Text(row, "Start/Time")}")
        );

        static string Text(Node row, string label) => row.At(label).Need<Label>().Text;
    }

    /// <summary>The pool grows by 1 for every 500 gold that was shot in a second. The remainder is dropped.</summary>
    [Fact]
    public void The_pool_of_a_challenge_grows_once_a_second()
    {
        var pool = new ChallengePool();
        // Worked through: by 1000 ms, 2000 + 600 + 300 = 2900 gold was shot, which gives 5 steps
        // of 500, and the other 400 are dropped. The 499 shot at 1900 ms give no step at 2100 ms
        // and are dropped too. The 500 at 3200 ms give exactly one, so the pool ends at 5006.
        pool.Begin(5000, now: 0);
        (long, ulong, ulong)[] shots =
        [
            (400, 2000, 5000),
            (999, 600, 5000),
            (1000, 300, 5005),
            (1900, 499, 5005),
            (2100, 0, 5005),
            (3200, 500, 5006),
        ];
        foreach (var (now, gold, shown) in shots)
        {
            pool.Add(gold, rate: 500, now);
            Assert.Equal(shown, pool.Shown);
        }
    }

    [Fact]
    public void A_site_at_the_end_of_all_days_is_asked_again_and_heard_when_it_has_come_back()
    {
        // The answer below reads this variable anew at each request, so assigning another time
        // later changes what the site says from then on.
        var time = "9999-12-31 13:00:00";
        var web = (Engine.Headless.ScriptedWeb)m_Role.Client.Host.Web;
        ServerSetting.Instance.Website = "http://site";
        web.Answer = _ =>
            new(
                Encoding.UTF8.GetBytes(
                    $$"""{"status":1,"Time":"{{time}}","data":[{"TableID":1,"ChallengeID":1,"ChallengeRewardGlobel":1,"BeginTime":"12:00:00","EndTime":"23:00:00","Status":1}]}"""
                )
            );
        PlayerRole.Instance.RoleChallenge.GetAll();
        m_Role.Client.Step(frames: 10);
        // 13:00 lies between the challenge's begin and end, so only the date, the last one that a
        // DateTime can hold, keeps it from being open.
        Assert.False(PlayerRole.Instance.RoleChallenge.IsActiveOpen());
        time = "2026-07-01 13:00:00";
        // Lets 130 seconds pass without calling GetAll again. The client has to ask the site by
        // itself in that time and accept the new date.
        m_Role.Client.Step(frames: 130, seconds: 1);
        Assert.True(PlayerRole.Instance.RoleChallenge.IsActiveOpen());
    }

    /// <summary>
    /// The client announces the start of a challenge four seconds late, and a new list may arrive before that.
    /// </summary>
    [Fact]
    public void The_start_of_a_challenge_is_told_though_a_new_list_comes_meanwhile_and_not_to_whoever_comes_later()
    {
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        ServerSetting.Instance.Website = "http://site";
        var told = 0;
        // Counts only the events for room 1, the TableID in the scripted list.
        News.Instance.Hear<ChallengeChange>(e => told += e.Room == 1 ? 1 : 0);
        // The clock passes 20:00:00 during these four seconds, but the announcement is due only at
        // about 20:00:04. The second list arrives at 20:00:02 and must neither cancel it nor cause
        // another one.
        Read("19:59:58", seconds: 4);
        Read("20:00:02", seconds: 3);
        Assert.Equal(1, told);
        // Forgets the challenges, as for a player who has just come. He first sees this one when
        // it is already running, so its start is no news for him and the count stays 1.
        PlayerRole.Instance.RoleChallenge.OnClear();
        Read("20:00:02", seconds: 3);
        Assert.Equal(1, told);

        // Sets the site's time, requests the list and lets the given seconds pass in frames of a
        // tenth of a second.
        void Read(string time, int seconds)
        {
            ((Engine.Headless.ScriptedWeb)m_Role.Client.Host.Web).Answer = _ =>
                new(
                    Encoding.UTF8.GetBytes(
                        $$"""{"status":1,"Time":"2026-07-01 {{time}}","data":[{"TableID":1,"ChallengeID":1,"ChallengeRewardGlobel":1,"BeginTime":"20:00:00","EndTime":"21:00:00","Status":1}]}"""
                    )
                );
            PlayerRole.Instance.RoleChallenge.GetAll();
            m_Role.KeepLink();
            m_Role.Client.Step(frames: 10 * seconds, seconds: 0.1f);
        }
    }

    /// <summary>
    /// 93,784 seconds are 86,400 + 2 * 3600 + 3 * 60 + 4, so the day is written in front. Without a
    /// full day that part is left out, and a negative span shows as zero.
    /// </summary>
    [Fact]
    public void What_is_left_of_a_challenge_is_never_less_than_nothing() =>
        Assert.Equal(
            ["1d 02:03:04", "00:05:09", "00:00:00"],
            new[] { 93_784, 309, -5 }.Select(static seconds =>
                RoleChallenge.GetTimeStrall(TimeSpan.FromSeconds(seconds))
            )
        );
}
