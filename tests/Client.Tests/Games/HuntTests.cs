/*
 * Plays the boss hunt in a simulated client, where the test sends the hall's messages itself. Tell
 * announces a hunt with times relative to the game's clock, Open also shows its window, and Hold
 * presses on the beast and lets go. A throw then waits for the hall: its answer, a refusal, a
 * timeout or a restored link ends the wait, and gold that arrives meanwhile stays off the label
 * until then. Other tests call Remind and Renew directly, or let time pass, to check the closing
 * words and the request for the next hunt.
 */
using System.Numerics;
using Dorvane.Client.Games.BossHunt;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Input;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>
/// Tests the boss hunt: how a harpoon is held and thrown, and when the player sees the gold that it has won.
/// </summary>
public sealed class HuntTests : IDisposable
{
    private const string Beast = "QuorvikMainUI/Center/FishTexture";

    private static readonly Vector2 m_Middle = new(0, 50);

    /// <summary>
    /// Gold messages add to these 5,000, so the expected labels are sums, such as 5,000 + 700 + 100
    /// = 5,800.
    /// </summary>
    private readonly TestRole m_Role = new(new() { dwUserID = 7, NickName = "Nemo", dwGlobeNum = 5000 });

    private static RoleQuorvik Hunt => PlayerRole.Instance.RoleQuorvik;

    /// <summary>
    /// The label as the player reads it, with its thousands separator. It may lag behind the real
    /// balance, which is what these tests look at.
    /// </summary>
    private string Gold => m_Role.Client.Player.Texts("QuorvikMainUI/BottomLeft/CoinNum")[0];

    /// <summary>
    /// The pointer stays after the release until the throw is settled, so this is true for a held
    /// harpoon and for one under way.
    /// </summary>
    private bool IsAiming => m_Role.Client.Stage.Find("QuorvikMainUI/Bottom/PointeBg") is not null;

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void Who_holds_long_enough_throws_once_and_his_gold_waits_for_the_coins()
    {
        Open(begin: -10, bullets: 5);
        // Too short to count as a throw; 0.6 seconds is long enough.
        Hold(0.2f);
        Hold(0.6f);
        m_Role.FindSent<CL_Pkt_UseHuntingBullet>();
        // The balance changes before the result of the shot is known, so the label must hold the
        // 700 back until the coins have flown.
        m_Role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 700 });
        m_Role.Receive(CMD_LC_UseHuntingBullet, new LC_Pkt_UseHuntingBullet { nHuntingReward = 700 });
        m_Role.Client.Player.Step(1);
        Assert.Equal(("5,000", 4), (Gold, Hunt.GetBulletNum()));
        // The first shot's animation is still running, so this touch throws nothing.
        Hold(0.6f);
        m_Role.Client.Player.Step(1.5f);
        Assert.Equal("5,700", Gold);

        // Neither the short touch nor the one during the animation has sent anything, so the next request is that of
        // the second throw.
        Hold(0.6f);
        m_Role.FindSent<CL_Pkt_UseHuntingBullet>();
        m_Role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 100 });
        Assert.Equal("5,700", Gold);
        // A result other than 0 is a refusal. There are no coins to wait for, so the 100 shows at
        // once, and the harpoon is not used up.
        m_Role.Receive(CMD_LC_UseHuntingBullet, new LC_Pkt_UseHuntingBullet { dwResult = 1 });
        Assert.Equal(("5,800", 4), (Gold, Hunt.GetBulletNum()));
    }

    [Fact]
    public void A_shot_that_is_never_answered_gives_the_gold_and_the_harpoon_back()
    {
        Open(begin: -10, bullets: 5);
        Hold(0.6f);
        m_Role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 100 });
        Assert.Equal("5,000", Gold);
        // Long enough for the client to give up on the answer. It then shows the gold that it held
        // back and ends the aim.
        m_Role.Client.Player.Step(15.5f);
        Assert.Equal(("5,100", false), (Gold, IsAiming));
    }

    [Fact]
    public void Whoever_aims_again_before_the_answer_is_stopped_by_his_first_harpoon()
    {
        Open(begin: -10, bullets: 5);
        Hold(0.6f);
        m_Role.FindSent<CL_Pkt_UseHuntingBullet>();
        m_Role.Client.Stage.Touches.Take(new(InputKind.Press, m_Middle));
        m_Role.Client.Player.Step(0.5f);
        // This answers the first throw while the second touch is still down. It ends that touch's
        // aim, and only a new press can aim again.
        m_Role.Receive(CMD_LC_UseHuntingBullet, new LC_Pkt_UseHuntingBullet { nHuntingReward = 700 });
        m_Role.Client.Player.Step(3);
        Assert.False(IsAiming);
        m_Role.Client.Stage.Touches.Take(new(InputKind.Release, m_Middle));
        Hold(0.6f);
        Assert.True(IsAiming);
    }

    /// <summary>The player presses on the beast, but then a window covers it, or he releases somewhere else.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_harpoon_that_he_has_not_let_go_of_there_stays(bool isCovered)
    {
        GlobalHallUIMgr.Instance.GameLogicMgr.Add(Open(begin: -10, bullets: 5));
        m_Role.Client.Stage.Touches.Take(new(InputKind.Press, m_Middle));
        m_Role.Client.Player.Step(0.6f);
        Assert.True(IsAiming);
        // The box lies over the beast, and a covered aim must end by itself before the finger is
        // lifted.
        if (isCovered)
            GlobalEffectMgr.Instance.ShowMessageBox("Read this", MssageType.SystemNotice, 0, 0);
        m_Role.Client.Player.Step(0.1f);
        Assert.NotEqual(isCovered, IsAiming);
        // The covered press is released on the beast and the free one far outside it. Both were
        // held long enough, so only the cover or the place can stop the throw.
        m_Role.Client.Stage.Touches.Take(new(InputKind.Release, isCovered ? m_Middle : new(-5000, 0)));
        m_Role.Client.Player.Step(0.1f);
        Assert.False(IsAiming);
        Assert.Equal(0, m_Role.CountSent<CL_Pkt_UseHuntingBullet>());
    }

    [Fact]
    public void A_log_off_in_mid_shot_leaves_neither_the_hunt_nor_its_closing_words()
    {
        // Goes through the real lobby and log-off, since the window must be opened and closed in
        // the way the game does it.
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(static () => HallRunTimeInfo.Instance.IsReady, "the lobby");
        Hunt.OnLoadHuntingData(true, false);
        Tell(begin: -10, bullets: 5);
        m_Role.Client.Player.Step(0.5f);
        m_Role.Client.Player.Tap("QuorvikActivity/Center/GetConsum");
        // Starts a shot whose animation is still running at the log-off.
        m_Role.Receive(CMD_LC_UseHuntingBullet, new LC_Pkt_UseHuntingBullet { nHuntingReward = 700 });
        m_Role.Client.Player.Step(1);
        LogicManager.Instance.LogOff();
        m_Role.Client.StepUntil(
            static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON,
            "the log-on screen"
        );
        // Gives whatever the shot left waiting time to appear over the log-on screen.
        m_Role.Client.Player.Step(3);
        Assert.Null(m_Role.Client.Stage.Find("QuorvikMainUI"));
        Assert.Null(m_Role.Client.Stage.Find("Inner_MessageWind"));
    }

    [Theory]
    [InlineData(60, 5, "The hunt hasn't opened yet. Wait a little.")]
    [InlineData(-10, 0, "No harpoons left. Play on to earn some.")]
    public void A_press_that_can_throw_nothing_says_why(int begin, int bullets, string tip)
    {
        Open(begin, bullets);
        // Reads away a tip that opening the window may have brought, so that the next one comes
        // from the press.
        _ = m_Role.Tip;
        Hold(0.1f);
        Assert.Equal(tip, m_Role.Tip);
    }

    /// <summary>
    /// A mark counts when it lies between two calls. From 600.4 to 599.9 the ten minutes are
    /// passed, once. From 700 to 50 several marks are passed, and only the last is told. A first
    /// call at 59 has nothing before it, so it passes none.
    /// </summary>
    [Theory]
    [InlineData(new[] { 601.2, 600.4, 599.9, 599.4 }, "The boss hunt ends in 10 min. Harpoons that are left are lost.")]
    [InlineData(new[] { 700.0, 50 }, "The boss hunt ends in 1 min. Harpoons that are left are lost.")]
    [InlineData(new[] { 59.0, 10, 0.5 }, null)]
    public void The_end_is_announced_when_a_mark_is_passed(double[] left, string? tip)
    {
        foreach (var seconds in left)
            Hunt.Remind(TimeSpan.FromSeconds(seconds));
        Assert.Equal(tip, m_Role.Tip);
    }

    [Fact]
    public void A_harpoon_that_nobody_answers_is_not_passed_over_in_silence()
    {
        Open(begin: -10, bullets: 5);
        Hold(0.6f);
        m_Role.Client.Player.Step(15.5f);
        Assert.Equal("The game doesn't answer. Please try again.", m_Role.Tip);
    }

    [Fact]
    public void A_harpoon_whose_answer_was_lost_with_the_link_does_not_hold_the_next()
    {
        Open(begin: -10, bullets: 5);
        Hold(0.6f);
        Assert.True(IsAiming);
        News.Instance.Tell(new LinkBack());
        Assert.False(IsAiming);
        // Unlike a timeout, a restored link ends the wait without a tip.
        Assert.Null(m_Role.Tip);
    }

    [Fact]
    public void A_clock_that_steps_back_a_little_announces_nothing_twice()
    {
        Hunt.Remind(TimeSpan.FromSeconds(301));
        Hunt.Remind(TimeSpan.FromSeconds(299));
        Assert.NotNull(m_Role.Client.Tip);
        // Removes the first announcement, so that a tip found afterwards can only be a new one.
        GlobalHallUIMgr.Instance.ShutDownSystemTipsUI();
        // The clock goes from 299 back to 302 and passes 300 a second time, which must stay
        // silent.
        Hunt.Remind(TimeSpan.FromSeconds(302));
        Hunt.Remind(TimeSpan.FromSeconds(298));
        Assert.Null(m_Role.Client.Tip);
    }

    [Fact]
    public void The_next_hunt_is_asked_for_until_the_hall_tells_of_it()
    {
        Tell(begin: -10, bullets: 5, end: 2);
        m_Role.Client.Player.Step(3.5f);
        m_Role.FindSent<CL_Pkt_LoadHuntingData>();
        // The hall still tells of the hunt that has just ended, which is no news, so the client
        // has to ask again.
        Tell(begin: -10, bullets: 5, end: -2);
        m_Role.KeepLink();
        m_Role.Client.Player.Step(4);
        m_Role.KeepLink();
        m_Role.Client.Player.Step(4);
        m_Role.FindSent<CL_Pkt_LoadHuntingData>();
        Assert.False(Hunt.IsInHunterTime());
    }

    [Fact]
    public void A_clock_that_is_set_back_keeps_nobody_from_the_next_hunt()
    {
        var now = SystemTime.Instance.GetSystemDateTime;
        Tell(begin: -8000, bullets: 5, end: -7200);
        Hunt.Renew();
        m_Role.FindSent<CL_Pkt_LoadHuntingData>();
        // The first request now lies an hour ahead of the clock, so a pause counted from it would
        // last over an hour. The hunt's end is still 7,200 - 3,600 = 3,600 seconds past, so a new
        // one is due.
        var right = now.AddHours(-1);
        SystemTime.Instance.SetSystemTime(
            (byte)(right.Year - 2000),
            (byte)right.Month,
            (byte)right.Day,
            (byte)right.Hour,
            (byte)right.Minute,
            (byte)right.Second
        );
        Hunt.Renew();
        m_Role.FindSent<CL_Pkt_LoadHuntingData>();
    }

    [Fact]
    public void An_announcement_that_comes_late_does_not_lie_over_the_log_on()
    {
        // No lobby has been entered here, unlike in the log-off test, so the announcement has no
        // place to appear.
        Hunt.OnLoadHuntingData(true, false);
        Tell(begin: -10, bullets: 5);
        m_Role.Client.Player.Step(0.5f);
        Assert.Null(m_Role.Client.Stage.Find("QuorvikActivity"));
    }

    [Fact]
    public void Nobody_is_reminded_of_a_hunt_after_he_has_logged_off()
    {
        Tell(begin: -10, bullets: 5, end: 61);
        // Stores about 61 seconds as the last time seen. Two seconds later the one-minute mark
        // would be passed if the log-off didn't stop it.
        Hunt.Remind();
        m_Role.Role.OnUserLogout();
        m_Role.Client.Player.Step(2);
        Hunt.Remind();
        Assert.Null(m_Role.Client.Tip);
    }

    [Fact]
    public void The_needle_swings_between_its_ends()
    {
        // At 240 a second, a step of 0.05 moves the needle by 12. It starts at 150, so the first
        // angle is 138; the tenth step reaches 30 and the twentieth 150 again.
        var needle = new HuntNeedle(30, 150, 240);
        needle.Begin();
        var angles = new float[22];
        for (var step = 0; step < angles.Length; step++)
        {
            needle.Step(0.05f);
            angles[step] = needle.Angle;
        }
        Assert.Equal((138, 30, 150), (angles[0], angles.Min(), angles[10..].Max()));
    }

    private QuorvikMainUI Open(int begin, int bullets)
    {
        // The hunt is announced first, so the window finds its times and harpoons when it opens.
        Tell(begin, bullets);
        var window = new QuorvikMainUI();
        window.OpenUI(OpenUIStyle.None);
        return window;
    }

    /// <summary>
    /// The times are seconds from now, and negative ones are past: begin -10 is a hunt that is
    /// running, 60 one that is still to come.
    /// </summary>
    private void Tell(int begin, int bullets, int end = 1000)
    {
        var now = SystemTime.Instance.GetSystemTimeTotalSecond();
        m_Role.Receive(CMD_LC_LoadHuntingData, new LC_Pkt_LoadHuntingData
        {
            tmConsumeBeginTime = now - 100,
            tmConsumeEndTime = now + end,
            tmHuntingBeginTime = now + begin,
            tmHuntingEndTime = now + end,
            nBulletNum = bullets,
            nMaxBulletNum = bullets,
        });
    }

    /// <summary>
    /// A drag over no distance, that is a press, a wait and a release at the same place.
    /// </summary>
    private void Hold(float seconds) => m_Role.Client.Player.Drag(Beast, Vector2.Zero, seconds);
}
