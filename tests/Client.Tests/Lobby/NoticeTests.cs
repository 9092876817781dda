/*
 * Checks the lines that scroll across the screen, from their source to the bar. NoticMgr orders
 * what waits, WinNews turns a result into text, and the window manager shows lines or hands them
 * to AddNoticeToFirst, which some tests replace to collect them. The player is Nemo in each test,
 * and that name decides which lines count as his own. Time passes only through the steps that a
 * test makes.
 */
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Notices;
using Dorvane.Client.Player;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Lobby;

/// <summary>Notices that scroll across the screen, and their order.</summary>
public sealed class NoticeTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    public NoticeTests() => PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 7, NickName = "Nemo" });

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    /// <summary>
    /// Looked up anew on each use and null while there is no bar, because hiding takes the node off
    /// the stage.
    /// </summary>
    private Label? Line => m_Client.Stage.Find("Bar/Text")?.Get<Label>();

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Urgent_lines_come_first_then_the_players_own_then_all_others()
    {
        var waiting = new NoticMgr();
        waiting.AddNotic(new() { StrNotic = "other", userName = "Ned" });
        waiting.AddNotic(new() { StrNotic = "own", userName = "Nemo" });
        // The player's own lines go in front of those that already wait, so "own too" comes before
        // "own". Lines of others keep the order in which they came.
        waiting.AddNotic(new() { StrNotic = "own too", userName = "Nemo" });
        waiting.AddNotic(new() { StrNotic = "nobody's", userName = "" });
        waiting.AddNoticFirst(new() { StrNotic = "urgent", RollCount = 2, RollInterval = 9 });
        // A RollCount of 0 still shows the line once. It was added in front last, so it even comes
        // before "urgent", which rolls twice before any ordinary line gets its turn.
        waiting.AddNoticFirst(new() { StrNotic = "never", RollCount = 0 });

        var shown = new List<string>();
        // 300 updates of 0.1 make 30 in all, which covers the interval of 9 and leaves time for
        // each other line.
        for (var i = 0; i < 300; i++)
            if (waiting.Update(0.1f) is { } due)
                shown.Add(due.StrNotic);
        Assert.Equal(["never", "urgent", "urgent", "own too", "own", "other", "nobody's"], shown);
    }

    [Fact]
    public void A_line_runs_through_the_lobby_stands_still_while_it_is_hidden_and_the_next_one_waits()
    {
        EnterLobby();
        Windows.ShowSystemNotice(new() { StrNotic = "first" });
        Windows.ShowSystemNotice(new() { StrNotic = "second" });
        m_Client.StepUntil(() => Line?.Text == "first", "the first line");
        m_Client.Step(50);
        var place = Line!.Node.Place.X;
        Assert.InRange(place, 250, 300);

        Windows.HideNoticeShare();
        // Far more steps than the 50 that brought the line here. If it went on while hidden, it
        // would not be at the same place afterwards.
        m_Client.Step(1000);
        Assert.Null(Line);
        Windows.OpenNoticeShare();
        Assert.Equal(place, Line!.Node.Place.X);
        m_Client.StepUntil(() => Line?.Text == "second", "the second line");
    }

    [Fact]
    public void An_operators_line_keeps_its_pace_although_the_site_sends_it_again_and_again()
    {
        // Only "tide" has a period that can be read and includes the host's time. "broken" has no
        // dates and must not keep the entries after it from being read, and "over" has ended.
        ServerSetting.Instance.Website = "http://site";
        ((ScriptedWeb)m_Client.Host.Web).Answer = address =>
            !address.AbsolutePath.EndsWith("horselamp", StringComparison.Ordinal)
                ? WebReply.Failed("404")
                : new(
                    Encoding.UTF8.GetBytes(
                        """
                        {"data":[{"ID":"3","BeginTime":null,"EndTime":null,"Content":"broken","RepeatTime":"60"},
                        {"ID":"4","BeginTime":"2026-01-01 00:00:00","EndTime":"2027-01-01 00:00:00","Content":"tide","RepeatTime":"120"},
                        {"ID":"5","BeginTime":"2026-01-01 00:00:00","EndTime":"2026-02-01 00:00:00","Content":"over","RepeatTime":"60"}]}
                        """
                    )
                );
        var shown = new List<string>();
        Windows.AddNoticeToFirst = notice => shown.Add(notice.StrNotic);
        // These 20 seconds pass outside the lobby, where no line may be shown.
        m_Client.Step(200, 0.1f);
        Assert.Empty(shown);
        EnterLobby();
        // 370 seconds with a repeat of 120 give lines at about 0, 120, 240 and 360, so four. If a
        // new answer from the site restarted the wait, the count would differ.
        m_Client.Step(3700, 0.1f);
        Assert.Equal(4, shown.Count);
        Assert.All(shown, static text => Assert.Contains("tide", text));
    }

    /// <summary>
    /// The player's own win is shortened, 98,765 / 10,000 to 9W, while another's is written out. A
    /// red packet counts in hundredths with its sign dropped, so -4250 is 42.50. Game 200 keeps the
    /// minus of a loss and game 201 drops it. In "N[-[-]]ed", taking out the inner mark leaves a
    /// new [-], so one pass is not enough to get "Ned". Null means that nothing is told, as for the
    /// unknown kind 9999.
    /// </summary>
    [Theory]
    [InlineData("Nemo", 200, 98_765, 0, "Nemo won 9W gold at Cards!")]
    [InlineData("Ned", 200, 98_765, 0, "Ned won 98,765 gold at Cards!")]
    [InlineData("Nemo", 200, -500, 0, "Nemo lost -500 gold at Cards.")]
    [InlineData("Ned", 1, 5000, 13, "Ned's catch in Wreck Harbour: Grandpa Turtle, worth 5,000 gold!")]
    [InlineData("Ned", 1, -4250, WinNews.RoomLottery, "Ned drew a red packet with 42.50 in Wreck Harbour!")]
    [InlineData("Ned", 1, 5000, 9999, null)]
    [InlineData("Ned", 201, 5000, 99, null)]
    [InlineData("Ned", 201, -5000, 99, "Ned lost 5,000 gold at Cards.")]
    [InlineData("[FF0000]N[-[-]]ed", 200, 98_765, 0, "Ned won 98,765 gold at Cards!")]
    [InlineData("Ned", 202, 5000, 3, null)]
    [InlineData("Ned", 204, 5000, 0, null)]
    public void A_win_is_told_as_its_game_tells_it_and_what_nobody_knows_is_not(
        string who,
        byte game,
        long score,
        int kind,
        string? text
    )
    {
        // Marks are stripped and only the start is compared, so the colours and anything after the
        // expected words are not checked.
        var told = new WinNews(new(1)).Tell(new(who, game, "Cards", score, (ushort)kind));
        if (text is null)
            Assert.Null(told);
        else
            Assert.StartsWith(text, Engine.Text.ColourMarks.Strip(told!.Value.Text));
    }

    [Fact]
    public void A_colour_that_a_player_types_is_read_and_not_seen()
    {
        EnterLobby();
        var shown = "";
        Windows.AddNoticeToFirst = notice => shown = notice.StrNotic;
        MsgEventHandle.HandleMsg(
            new tagNoticeOnceEvent(MessageType.MT_Center, 0, RoleMessage.Call("Ned", "[FF0000]ahoy"), 1, 1)
        );
        // Strip removes a valid mark. That "FF0000]" is still there shows that the typed bracket
        // no longer opens one.
        Assert.Contains("FF0000]ahoy", Engine.Text.ColourMarks.Strip(shown));
    }

    private void EnterLobby()
    {
        LogicManager.Instance.Forward(null);
        m_Client.StepUntil(static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL, "the lobby");
    }
}
