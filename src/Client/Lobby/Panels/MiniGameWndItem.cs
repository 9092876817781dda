using System.Globalization;
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>Fills the tiles of sub-games, and opens a game when its tile is clicked.</summary>
public static class MiniGameWndItem
{
    private const string LastGameKind = "LastGameKind";
    private const float TipSeconds = 2;

    private static readonly Vector3 m_BannerPlace = new(0, -80, 0);

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    /// <summary>The sub-game that the player opened last; Card Duel if there is none.</summary>
    public static GameKind Last
    {
        get
        {
            var number = RunningClient.Current.Host.Preferences.Get(LastGameKind) ?? "";
            return TryReadKind(number, out var kind) ? kind : GameKind.GameKind_Sumbalo;
        }
    }

    /// <summary>Parses a sub-game's number. Returns false if the text isn't one.</summary>
    public static bool TryReadKind(string text, out GameKind kind)
    {
        const NumberStyles style = NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite;
        var isNumber = byte.TryParse(text, style, CultureInfo.InvariantCulture, out var number);
        kind = (GameKind)number;
        return isNumber && kind < GameKind.End;
    }

    /// <summary>Opens a sub-game, or tells the player why he can't play it.</summary>
    /// <param name="vipLevel">The VIP level that the game requires.</param>
    public static void OnBtnClick(GameKind kind, byte vipLevel)
    {
        if (!ServerSetting.Instance.IsShowGame(kind))
        {
            Windows.Tip("GameRepair", TipSeconds);
            return;
        }
        if (PlayerRole.Instance.RoleMe.GetVipLevel() < vipLevel)
        {
            Windows.Tip("MiniGameShowVip", TipSeconds, vipLevel);
            return;
        }
        var number = ((int)kind).ToString(CultureInfo.InvariantCulture);
        RunningClient.Current.Host.Preferences.Set(LastGameKind, number);
        Windows.GameLogicMgr.Enter(kind);
    }

    /// <summary>
    /// Shows a game's name, picture and download state on a tile. Returns false if the client has no picture of it: a
    /// newer server may have more games.
    /// </summary>
    public static bool ShowGame(Node tile, GameKind kind)
    {
        tile.SetText("Title", StringTable.Instance.GetString($"Titile_miniGame_{(int)kind}"));
        tile.At("Banner").DropChildren();
        var template = ResManager.Instance.LoadObject<Node>(
            $"MiniGame_{(int)kind}", "HallRes/UI/MiniGame/", ResType.HallRes
        );
        if (template is not null)
        {
            var banner = template.CopyUnder(tile.At("Banner"));
            banner.Place = m_BannerPlace;
            var picture = banner.Need<Sprite>();
            var plain = picture.Name;
            var highlighted = plain + "-over";
            tile.Need<PushButton>().Hovered += isOver => picture.Name = isOver ? highlighted : plain;
        }
        MiniGameUpdateItem.Init(kind, tile);
        return template is not null;
    }
}
