/*
 * Sets up the lobby's entrance tiles once, then sends each click to a lobby page, a shop, a web
 * page or a sub-game. ShowGames writes the chosen game's number into the tile's name, and that
 * name is the only record of the choice: OnClick_NormalBtns reads it at the click, and OpenGame
 * turns it back into a game kind. The other entrances are told apart by fixed node names, so
 * renaming a node in the layout changes what its click does.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>
/// The lobby's main panel, with the entrances to the games. The server decides which sub-games it shows, and in which
/// order.
/// </summary>
[Layout("HallRes/UI/", "MianHallWind")]
public sealed class HallLogicUI_Main : HallLoginUI_BaseWind
{
    private const string MINIGAMEBTN_PREFIX = "MiniGame_";
    private const float TipSeconds = 2;

    [At("0")] private readonly Node m_Entries = null!;

    [At("0/Gillo3D/Play")] private readonly Node m_Play = null!;

    /// <summary>
    /// Read anew at each use. While it is null, calls through it are skipped, so a click that would
    /// change the page leaves the lobby as it is.
    /// </summary>
    private static HallLogicUI? Lobby => HallRunTimeInfo.Instance.Login_UI;

    protected override void InitAndBindEvent()
    {
        // The handler keeps the node, not its name, so it can be bound before ShowGames renames
        // the tiles.
        foreach (var entry in m_Entries.Children)
            entry.Need<PushButton>().Clicked += () => OnClick_NormalBtns(entry);
        ShowGames();
        // Only now, because ShowGames creates some of the pictures.
        foreach (var entry in m_Entries.Children)
            TweenControl.Enliven(
                entry.Need<PushButton>(),
                entry.Find("Title"),
                entry.Find("Picture"),
                entry.Find("Banner/0/Picture")
            );
        Pulsate(m_Play);
        // Has to follow ShowGames, which decides the Shown state that this filter reads.
        RiseIn(m_Entries.Children.Where(static entry => entry.Shown));
        Lobby?.MatchGuide.GetMathGuide();
    }

    /// <summary>Fills the tiles with the sub-games that the server lists, and hides those left over.</summary>
    private void ShowGames()
    {
        // Tiles and list entries are paired by position. With the default list, the third game
        // tile gets game 8, and a seventh tile would be hidden.
        var games = ServerSetting.Instance.ReadServerConfig("minigamesSort", "4,0,8,1,2,3").Split(',');
        var index = 0;
        foreach (var entry in m_Entries.Children)
        {
            if (!entry.Name.Contains(MINIGAMEBTN_PREFIX, StringComparison.Ordinal))
                continue;
            var isShown = false;
            if (index < games.Length)
                isShown = TryShowGame(entry, games[index]);
            entry.Shown = isShown;
            // Also advances after a failure, so an unknown game leaves its own tile hidden and the
            // later games keep their places.
            index++;
        }
    }

    /// <summary>Shows a sub-game on a tile. Returns false if the client doesn't know the game.</summary>
    private static bool TryShowGame(Node tile, string game)
    {
        if (!MiniGameWndItem.TryReadKind(game, out var kind))
            return false;
        tile.Name = MINIGAMEBTN_PREFIX + (int)kind;
        return MiniGameWndItem.ShowGame(tile, kind);
    }

    private void OnClick_NormalBtns(Node entry)
    {
        switch (entry.Name)
        {
            case "Gillo3D":
                Lobby?.ChangeHallWind(Hall_State.Hall_SelectRoom);
                TutorialManager.Instance.NextStep();
                break;
            case "FishMatch":
                ShowContests();
                break;
            case "ExchangeShop":
                Windows.ShowExchangeShop();
                break;
            case "MiniGames":
                Lobby?.ChangeHallWind(Hall_State.Hall_MiniGames);
                break;
            case "Share":
                HallLoginUI_Btns2.ShareGame();
                break;
            case "H5Games":
                ShowWebGames();
                break;
            // Game tiles end up here, as their names vary with the server's list.
            default:
                OpenGame(entry.Name);
                break;
        }
    }

    /// <param name="tile">Name of the tile, which ends with the game's number.</param>
    private static void OpenGame(string tile)
    {
        // Other names that reach the default case have no number to read, and their clicks do
        // nothing.
        if (!tile.StartsWith(MINIGAMEBTN_PREFIX, StringComparison.Ordinal))
            return;
        if (MiniGameWndItem.TryReadKind(tile[MINIGAMEBTN_PREFIX.Length..], out var kind))
            MiniGameWndItem.OnBtnClick(kind, vipLevel: 0);
    }

    private static void ShowContests()
    {
        // The server's switch is checked before the level, so a player isn't told to reach a level
        // for contests that are turned off. Reaching BeginMonthLevel exactly is enough.
        if (!ServerSetting.Instance.ShowMatchGuide)
            Tip("NewAndCannotUsed", TipSeconds);
        else if (PlayerRole.Instance.RoleMe.GetLevel() < FishConfig.Instance.m_MatchInfo.BeginMonthLevel)
            Tip("Match_Level", TipSeconds, FishConfig.Instance.m_MatchInfo.BeginMonthLevel);
        else
            Lobby?.ChangeHallWind(Hall_State.Hall_Contest);
    }

    private static void ShowWebGames()
    {
        // Without a server setting the default is false, and the player gets the tip instead of
        // the page.
        if (!ServerSetting.Instance.ReadServerConfig("h5games", false))
        {
            Tip("GameRepair", TipSeconds);
            return;
        }
        var page = ServerSetting.Instance.Website + "/index/index/h5games";
        LogMgr.Log(page);
        WebView.Instance.ShowWebView($"{page}?channelID=3&lang={StringTable.Instance.GetLanguage()}");
    }
}
