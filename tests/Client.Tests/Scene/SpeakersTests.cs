/*
 * Checks in what order tips, level messages, great catches, windows and the news line take turns
 * at a fish table. Each test opens several of them through GlobalHallUIMgr or the scene's LogicUI,
 * lets time pass with SeatedPlayer.Step, and then looks up paths on the stage or reads the current
 * tip. The display times passed to the calls are in seconds, and the steps are chosen to fall
 * before or after the moment at which one message should give way to another. Changing a duration
 * therefore means working out the steps after it again.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

/// <summary>Which messages at a fish table wait for which others.</summary>
public sealed class SpeakersTests : IDisposable
{
    private readonly SeatedPlayer m_Guest = new();

    /// <summary>
    /// Looked up at each use, because a static field could be filled before the guest's client
    /// exists.
    /// </summary>
    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Dispose() => m_Guest.Dispose();

    [Fact]
    public void A_new_level_waits_until_the_window_is_closed_and_outlives_a_tip_that_is_read_there()
    {
        m_Guest.Scene.LogicUI.ShowChangeLauncherWnd();
        Windows.ShowToUpgrade(2, 0.6f, 0);
        Windows.ShowSystemTipsUI("read in the window", 0.4f, true);
        // Longer than the level's 0.6 s and the tip's 0.4 s together, so a level whose time ran
        // behind the window would be lost by now.
        m_Guest.Step(1);
        Assert.False(Sees("Level"));

        m_Guest.Client.Player.Tap("ChangeLauncherWnd/CloseBtn");
        m_Guest.Step(0.3f);
        Assert.True(Sees("Level"));
        // 0.3 + 0.5 = 0.8 s after closing, the level's 0.6 s are over. They count from when it
        // appears, not from the call.
        m_Guest.Step(0.5f);
        Assert.False(Sees("Level"));
    }

    [Fact]
    public void A_new_level_waits_for_the_great_catch_that_brought_it()
    {
        Windows.ShowToUpgrade(3, 3, 0);
        m_Guest.Scene.LogicUI.ShowWonderfulUI(new() { CatchType = CatchedType.CATCHED_LASER, GoldNum = 1_000_000 });
        m_Guest.Step(2);
        Assert.False(Sees("Level"));
        // Four seconds after the call, a level of 3 s that had counted from the start would be
        // gone. It is still there, so its time began only after the catch.
        m_Guest.Step(2);
        Assert.True(Sees("Level"));
    }

    [Fact]
    public void A_great_catch_counts_up_when_the_window_over_it_is_closed()
    {
        m_Guest.Scene.LogicUI.ShowChangeLauncherWnd();
        m_Guest.Scene.LogicUI.ShowWonderfulUI(new() { CatchType = CatchedType.CATCHED_LASER, GoldNum = 1_000_000 });
        m_Guest.Step(1);
        Assert.False(Sees("Wonderful_UI"));
        m_Guest.Client.Player.Tap("ChangeLauncherWnd/CloseBtn");
        m_Guest.Step(0.5f);
        Assert.True(Sees("Wonderful_UI"));
    }

    [Fact]
    public void A_tip_keeps_its_time_for_when_the_level_has_gone()
    {
        Windows.ShowToUpgrade(2, 0.8f, 0);
        Windows.ShowSystemTipsUI("after the level", 0.5f, false);
        m_Guest.Step(0.7f);
        Assert.DoesNotContain("after the level", m_Guest.Client.Player.Texts("SystemTips_Dlg"));

        // The level ends at 0.8 s. At 1.0 s the tip has used about 0.2 of its 0.5 s, while counted
        // from the call it would have ended before it was ever seen.
        m_Guest.Step(0.3f);
        Assert.Equal(["after the level"], m_Guest.Client.Player.Texts("SystemTips_Dlg"));
        m_Guest.Step(0.5f);
        Assert.Null(m_Guest.Client.Stage.Find("SystemTips_Dlg"));
    }

    [Fact]
    public void Tips_that_nobody_could_read_yet_follow_one_another()
    {
        Windows.ShowToUpgrade(2, 0.5f, 0);
        foreach (var text in (string[])["one", "two", "one", "three"])
            Windows.ShowSystemTipsUI(text, 0.4f, true);
        // Reaching another level in the meantime removes none of the waiting tips.
        Windows.ShowToUpgrade(3, 0.5f, 0);
        // Together with the loop below this makes 2.6 s, enough for two levels of 0.5 s and three
        // tips of 0.4 s, even one after another.
        m_Guest.Step(0.6f);
        List<string> read = [];
        for (var i = 0; i < 40; i++)
        {
            // Merges only neighbouring samples with the same text. A repeated "one" after "two"
            // would be listed again, so the expected list shows that a tip already waiting isn't
            // queued twice.
            if (m_Guest.Client.Tip is { } tip && read.LastOrDefault() != tip)
                read.Add(tip);
            m_Guest.Step(0.05f);
        }
        Assert.Equal(["one", "two", "three"], read);

        // One long frame doesn't use up a tip's time, since the player can't read it before the frame is drawn.
        Windows.ShowSystemTipsUI("in a long frame", 0.5f, true);
        m_Guest.Client.Step(seconds: 2);
        Assert.Equal("in a long frame", m_Guest.Client.Tip);

        // No other message is open, so the newest tip replaces the previous one at once.
        Windows.ShowSystemTipsUI("old", 5, true);
        Windows.ShowSystemTipsUI("new", 5, true);
        // Read without a step in between, so the replacement has to happen within the call itself.
        Assert.Equal("new", m_Guest.Client.Tip);
    }

    /// <summary>
    /// The tip must not wait for open messages: the card game, for example, can't be closed without a connection.
    /// </summary>
    [Fact]
    public void A_lost_connection_is_told_over_everything_until_it_is_back()
    {
        Windows.ShowToUpgrade(2, 1, 0);
        Windows.ShowSystemTipsUI("later", 0.4f, true);
        // Takes a key of the string table, whereas ShowSystemTipsUI takes the text itself.
        Windows.TipFirst("ReConnect", 15);
        m_Guest.Step(0.1f);
        Assert.Equal(StringTable.Instance.GetString("ReConnect"), m_Guest.Client.Tip);
        // Cuts the 15 s short. Otherwise this tip would still cover the next one at the end of the
        // test.
        Windows.UpdateSystemTipsUITime(0.5f);
        m_Guest.Step(1.2f);
        // At 1.3 s a tip of 0.4 s can't have begun before 0.9 s. So it has waited for the level's
        // full second, not just for the connection tip, which ended at about 0.6 s.
        Assert.Equal("later", m_Guest.Client.Tip);
    }

    [Fact]
    public void Who_comes_back_reads_at_once_that_he_has_to_wait_or_to_go()
    {
        Windows.TipFirst("ReConnect", 15);
        m_Guest.Receive(
            NetCmdType.CMD_LC_LogonQueueWrite,
            new LC_Cmd_LogonQueueWrite { WriteIndex = 3, WriteSec = 60 }
        );
        m_Guest.Step(0.6f);
        Assert.Equal(StringTable.Instance.GetString("Logon_Queue", 3, 60), m_Guest.Client.Tip);

        // The queue message has replaced the first connection tip, so a new one is needed for the
        // second case.
        Windows.TipFirst("ReConnect", 15);
        m_Guest.Receive(NetCmdType.CMD_LC_ServerChangeSocket, new LC_Cmd_ServerChangeSocket());
        Assert.Equal(StringTable.Instance.GetString("Account_OtherLogon"), m_Guest.Client.Tip);
    }

    [Fact]
    public void The_news_stand_still_while_the_player_draws()
    {
        Windows.ShowSystemNotice(new() { StrNotic = "a line" });
        m_Guest.Client.StepUntil(() => Sees("Bar/Text"), "the news run");
        // Without enough points the draw is refused with a tip, as the next test expects.
        m_Guest.Me.SetLotteryScore(20_000);
        m_Guest.Scene.LogicUI.ShowLotteryDraw();
        m_Guest.Step(0.4f);
        var place = m_Guest.Client.Stage.Find("Bar/Text")!.Place;

        m_Guest.Client.Player.Tap("Notice/0/OK");
        m_Guest.Step(1);
        Assert.False(Sees("Bar/Text"));
        m_Guest.Scene.LogicUI.DestroyLottertDraw();
        m_Guest.Step(0.1f);
        // The text runs to the left, so the difference is the way it has gone. A line that had
        // kept running unseen during the second of the draw would be much further on.
        Assert.InRange(place.X - m_Guest.Client.Stage.Find("Bar/Text")!.Place.X, 0, 20);
    }

    [Fact]
    public void Who_has_too_few_points_for_a_draw_is_told_so_at_once()
    {
        m_Guest.Scene.LogicUI.ShowLotteryDraw();
        m_Guest.Step(0.4f);
        Assert.Equal(
            [StringTable.Instance.GetString("UOM_Lottery_Failed_1")],
            m_Guest.Client.Player.Texts("SystemTips_Dlg")
        );
    }

    [Fact]
    public void A_giant_is_announced_as_soon_as_the_window_is_closed()
    {
        m_Guest.Scene.LogicUI.ShowChangeLauncherWnd();
        // Comes from the effect manager rather than the window manager, and still has to wait for
        // the same window.
        SceneRuntime.EffectMgr!.ShowBossComing();
        m_Guest.Step(1);
        Assert.False(Sees("BossComingEffect"));

        m_Guest.Client.Player.Tap("ChangeLauncherWnd/CloseBtn");
        m_Guest.Step(0.5f);
        Assert.True(Sees("BossComingEffect"));
    }

    private bool Sees(string path) => m_Guest.Client.Stage.Find(path) is not null;
}
