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
        m_Games.Fill([.. Games], static (tile, game) => Dress(tile, game));
        m_QuickStart.Node.Shown = Games.Any(static game =>
            !MiniGameUpdate.Instance.IsNeedUpdate(MiniGameUpdate.ChangeGameKindToResType((GameKind)game.GameID))
        );
        m_QuickStart.Clicked += static () => MiniGameWndItem.OnBtnClick(MiniGameWndItem.Last, 0);
        Arrive(m_Games.Node.Children);
    }

    /// <summary>The sub-games on the server's list that the configuration tables contain, too.</summary>
    private static IEnumerable<tagMiniGameShow> Games
    {
        get
        {
            var known = FishConfig
                .Instance.m_MiNiGameConfig.MiniGameShowIndex.OrderBy(static game => game.Key)
                .ToLookup(static game => game.Value.GameID, static game => game.Value);
            foreach (var number in ServerSetting.Instance.ReadServerConfig("minigamesSort", "4,0,8,1,2").Split(','))
                if (MiniGameWndItem.TryReadKind(number, out var kind) && known[(byte)kind].Any())
                    yield return known[(byte)kind].First();
        }
    }

    private static void Dress(Node tile, tagMiniGameShow game)
    {
        var kind = (GameKind)game.GameID;
        tile.Name = game.ShowIndex.ToString(CultureInfo.InvariantCulture);
        tile.At("IsHot").Shown = game.IsHot;
        tile.At("IsOpen").Shown = !ServerSetting.Instance.IsShowGame(kind);
        tile.OnClick(() => MiniGameWndItem.OnBtnClick(kind, game.GetInVip));
        TweenControl.Enliven(tile.Need<PushButton>(), tile.At("Title"));
        MiniGameWndItem.Dress(tile, kind);
    }
}
