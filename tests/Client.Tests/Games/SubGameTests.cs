/*
 * Follows the player from the lobby into a sub-game and back, with TestGame in place of a real
 * one: it counts joins and leaves, and the tests decide when the hall's answer comes by calling
 * LetIn. The way in has several stages: a tap or Enter asks for the game, the loading window
 * stands until the answer, and LetIn opens the game or tells the hall that the player has left.
 * Many tests upset that order with answers that are late, doubled or missing. Windows and settings
 * are global, while each test has its own role and game.
 */
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Tests.Player;
using static Dorvane.Client.Config.GameKind;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests how the player gets from the lobby into its sub-games, and back.</summary>
public sealed class SubGameTests : IDisposable
{
    /// <summary>
    /// VIP 3 is the limit that the first test works with: a game for VIP 3 opens, one for VIP 4
    /// doesn't.
    /// </summary>
    private readonly TestRole m_Role = new(new()
    {
        dwUserID = 7,
        NickName = "Nemo",
        VipLevel = 3,
        wLevel = 9,
    });
    private readonly TestGame m_Game = new();

    public SubGameTests() => Windows.GameLogicMgr.Add(m_Game);

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private bool IsLoading => m_Role.Client.Stage.Find("ShopLoading") is not null;

    public void Dispose() => m_Role.Dispose();

    /// <summary>
    /// 510 lacks only the lowest bit of 511, and that closes the game. In that row the VIP level is
    /// too low as well, so maintenance is the reason that is told first. Nothing was added to
    /// GameLogicMgr for the last kind, so it is still to come.
    /// </summary>
    [Theory]
    [InlineData(GameKind_Sumbalo, 0, 511, 1, null)]
    [InlineData(GameKind_Sumbalo, 3, 511, 1, null)]
    [InlineData(GameKind_Sumbalo, 4, 511, 0, "This game opens at VIP 4.")]
    [InlineData(GameKind_Sumbalo, 4, 510, 0, "This game is closed for maintenance.")]
    [InlineData(GameKind_Pexford, 0, 511, 0, "Coming soon!")]
    public void A_player_gets_in_or_learns_why_not(GameKind kind, byte vip, int shown, int joins, string? tip)
    {
        ServerSetting.Instance.ShowGame = shown;
        MiniGameWndItem.OnBtnClick(kind, vip);
        Assert.Equal(joins, m_Game.Joins);
        Assert.Equal(tip, m_Role.Tip);
    }

    [Fact]
    public void A_game_covers_the_lobby_and_its_end_brings_the_list_of_games()
    {
        Enter();
        // A notice is running when the player goes into the game, so its absence later shows that
        // the game took it away.
        Windows.ShowSystemNotice(new() { StrNotic = "The lobby's news" });
        m_Role.Client.StepUntil(() => m_Role.Client.Stage.Find("Bar/Text") is not null, "the line");
        m_Role.Client.Player.Tap("Entries/MiniGame_0");
        Assert.True(IsLoading);
        m_Game.OpenUI(OpenUIStyle.None);
        m_Role.Client.Step(2);
        Assert.False(IsLoading);
        Assert.Null(m_Role.Client.Stage.Find("Bar/Text"));
        Assert.Null(m_Role.Client.Stage.Find("Entries"));
        Assert.Null(m_Role.Client.Stage.Find("AllBtns"));
        // The place for payments follows the player: 200 in this game, and the lobby's own once he
        // has left it.
        Assert.Equal(200u, Windows.payPositionId);

        m_Role.Client.Player.Tap("CloseBtn");
        m_Role.Client.Player.Step(0.5f);
        Assert.Equal(GlobalHallUIMgr.LobbyPosition, Windows.payPositionId);
        Assert.NotNull(m_Role.Client.Stage.Find("ScrollView/Grid"));
        m_Role.Client.Player.Tap("BottomBack/Back");
        m_Role.Client.Player.Step(0.5f);
        Assert.NotNull(m_Role.Client.Stage.Find("Entries"));
    }

    [Fact]
    public void The_notice_of_the_contests_never_lies_over_a_game()
    {
        const string notice = "Ef_JingsaiYindao";
        ServerSetting.Instance.ServerConfig = new JsonObject { ["ShowMatchGuide"] = "1" };
        Enter();
        Assert.NotNull(m_Role.Client.Stage.Find(notice));

        m_Game.OpenUI(OpenUIStyle.None);
        m_Role.Client.Step(2);
        Assert.Null(m_Role.Client.Stage.Find(notice));

        // Returning to the main hall shows the notice again, so the game has only put it off.
        HallRunTimeInfo.Instance.Login_UI!.ChangeHallWind(Hall_State.Hall_Mian);
        Assert.NotNull(m_Role.Client.Stage.Find(notice));
    }

    [Fact]
    public void Nobody_waits_for_ever_for_a_place()
    {
        m_Game.IsRich = false;
        MiniGameWndItem.OnBtnClick(GameKind_Sumbalo, 0);
        // A join that fails at once must close the loading window without the long wait below.
        m_Role.Client.Step();
        Assert.False(IsLoading);

        m_Game.IsRich = true;
        MiniGameWndItem.OnBtnClick(GameKind_Sumbalo, 0);
        m_Role.Client.Step(frames: 14);
        Assert.True(IsLoading);
        // Twenty frames of one second each. The 14 short frames before them must not be enough to
        // close the window.
        m_Role.Client.Step(frames: 20, seconds: 1);
        Assert.False(IsLoading);
    }

    [Fact]
    public void The_list_holds_what_the_server_sorts_and_the_tables_know()
    {
        // Only three of the seven entries become rows. Text, an empty entry and unknown numbers
        // are skipped, and the rest keeps the server's order.
        ServerSetting.Instance.ServerConfig = new JsonObject { ["minigamesSort"] = "8,x,0,3,99,,4" };
        Enter();
        HallRunTimeInfo.Instance.Login_UI!.ChangeHallWind(Hall_State.Hall_MiniGames);
        m_Role.Client.Player.Step(0.5f);
        Assert.Equal(["Penguin Run", "Card Duel", "Ocean Reels"], m_Role.Client.Player.Texts("ScrollView/Grid"));

        m_Role.Client.Player.Tap("ScrollView/Grid/1");
        Assert.Equal(1, m_Game.Joins);
        Windows.CloserShopLoading();
        m_Role.Client.Player.Step(0.5f);
        m_Role.Client.Player.Tap("BtnQuickStart");
        Assert.Equal(2, m_Game.Joins);
    }

    /// <summary>
    /// The loading window can also close by itself, for example when the program returns to the foreground. The player
    /// hasn't given up then.
    /// </summary>
    [Theory, InlineData(false, true, 0), InlineData(true, false, 1)]
    public void A_late_answer_opens_the_game_unless_he_has_given_it_up(bool isGivenUp, bool opens, int leaves)
    {
        Enter();
        // Asks twice, so that two answers are still due when LetIn brings the first.
        for (var i = 0; i < 2; i++)
        {
            m_Role.Client.Player.Tap("Entries/MiniGame_0");
            m_Role.Client.Player.Step(0.5f);
            if (isGivenUp)
                m_Role.Client.Player.Tap("ShopLoading/2");
            else
                Windows.CloserShopLoading();
        }
        // If the player gave up, the hall has kept a place for nobody. The game stays closed and
        // the hall is told once that he has left.
        Windows.GameLogicMgr.LetIn(m_Game);
        Assert.Equal((opens, leaves), (m_Game.IsShow(), m_Game.Leaves));
        m_Game.ShutDown();

        // The player asks once more, and the first reply lets him in. When the other replies arrive, he has left again.
        Windows.GameLogicMgr.Enter(GameKind_Sumbalo);
        Windows.GameLogicMgr.LetIn(m_Game);
        Assert.True(m_Game.IsShow());
        m_Game.ShutDown();
        Windows.GameLogicMgr.LetIn(m_Game);
        Assert.False(m_Game.IsShow());
    }

    [Fact]
    public void An_answer_that_comes_twice_brings_nobody_back_who_has_left()
    {
        Enter();
        Windows.GameLogicMgr.Enter(GameKind_Sumbalo);
        Windows.GameLogicMgr.LetIn(m_Game);
        m_Game.ShutDown();
        // No request is open any more, so this answer must not open the game.
        Windows.GameLogicMgr.LetIn(m_Game);
        Assert.Equal((false, 1), (m_Game.IsShow(), m_Game.Leaves));
    }

    [Fact]
    public void A_game_that_is_given_up_while_it_is_read_is_never_asked_for()
    {
        Enter();
        // Keeps the reading of the game's files open until SetResult, so that the player can give
        // up in the middle of it. The hall is asked only after the reading, and by then nobody
        // wants to join.
        var reading = new TaskCompletionSource();
        m_Game.Reading = reading.Task;
        m_Role.Client.Player.Tap("Entries/MiniGame_0");
        m_Role.Client.Player.Step(0.5f);
        m_Role.Client.Player.Tap("ShopLoading/2");
        reading.SetResult();
        m_Role.Client.Player.Step(0.5f);
        Assert.Equal((0, false), (m_Game.Joins, IsLoading));
    }

    /// <summary>
    /// The player has stopped waiting for the first game, and is playing the second one when the hall lets him into the
    /// first.
    /// </summary>
    [Fact]
    public void Who_is_let_in_too_late_stays_where_he_is_and_the_hall_hears_of_it()
    {
        var late = new TestGame(GameKind_Vantrel);
        Windows.GameLogicMgr.Add(late);
        Enter();
        m_Game.OpenUI(OpenUIStyle.None);
        Windows.GameLogicMgr.LetIn(late);
        // An answer for the game that is already open is no reason to leave it, unlike the one for
        // the other game.
        Windows.GameLogicMgr.LetIn(m_Game);
        Assert.Equal((false, 1), (late.IsShow(), late.Leaves));
        Assert.Equal((true, 0), (m_Game.IsShow(), m_Game.Leaves));
    }

    /// <summary>
    /// Goes to the lobby without a log-on and waits until it is ready. The tests that tap on its
    /// entries need this first.
    /// </summary>
    private void Enter()
    {
        // Skips the messages with which the lobby greets a player.
        GlobalHallUIMgr.Instance.CheckopenuI = 9;
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(() => HallRunTimeInfo.Instance.IsReady, "the lobby");
        m_Role.Client.Player.Step(0.5f);
    }
}
