using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>All sub-games in the server's order, and a button that opens the last one played.</summary>
[Layout("HallRes/UI/", "MiniGames")]
public sealed class MiniGamesWnd : HallLoginUI_BaseWind
{
    [At("ScrollView/Grid")] private readonly Grid m_Games = null!;
    [At("BtnQuickStart")] private readonly PushButton m_QuickStart = null!;

    protected override void InitAndBindEvent()
    {
        m_Games.Fill([.. Games], static (tile, game) => ShowGame(tile, game));
        m_QuickStart.Node.Shown = Games.Any(IsInstalled);
        m_QuickStart.Clicked += static () => MiniGameWndItem.OnBtnClick(MiniGameWndItem.Last, vipLevel: 0);
        RiseIn(m_Games.Node.Children);
    }

    /// <summary>The sub-games on the server's list that the configuration tables contain, too.</summary>
    private static IEnumerable<tagMiniGameShow> Games
    {
        get
        {
            // If the tables contain a game twice, the one with the lower index is shown.
            var games = new Dictionary<byte, tagMiniGameShow>();
            var rows = FishConfig.Instance.m_MiNiGameConfig.MiniGameShowIndex;
            foreach (var (_, game) in rows.OrderBy(static row => row.Key))
                games.TryAdd(game.GameID, game);

            var listed = ServerSetting.Instance.ReadServerConfig("minigamesSort", "4,0,8,1,2").Split(',');
            foreach (var number in listed)
            {
                if (!MiniGameWndItem.TryReadKind(number, out var kind))
                    continue;
                if (games.TryGetValue((byte)kind, out var game))
                    yield return game;
            }
        }
    }

    private static bool IsInstalled(tagMiniGameShow game)
    {
        var pack = MiniGameUpdate.ChangeGameKindToResType((GameKind)game.GameID);
        return !MiniGameUpdate.Instance.IsNeedUpdate(pack);
    }

    private static void ShowGame(Node tile, tagMiniGameShow game)
    {
        var kind = (GameKind)game.GameID;
        tile.Name = game.ShowIndex.ToString(CultureInfo.InvariantCulture);
        tile.At("IsHot").Shown = game.IsHot;
        // Despite its name, this node is the lock on a closed game.
        tile.At("IsOpen").Shown = !ServerSetting.Instance.IsShowGame(kind);
        tile.OnClick(() => MiniGameWndItem.OnBtnClick(kind, game.GetInVip));
        TweenControl.Enliven(tile.Need<PushButton>(), tile.At("Title"));
        MiniGameWndItem.ShowGame(tile, kind);
    }
}
