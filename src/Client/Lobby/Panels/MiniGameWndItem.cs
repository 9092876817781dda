using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>A sub-game's way in.</summary>
public sealed class MiniGameWndItem : LaterPanel
{
    public static void OnBtnClick(GameKind kind, byte vipLevel) => Tell();

    /// <summary>Shows on the tile how far the game's pack has come.</summary>
    public static void ShowDownload(GameKind kind, Node tile) { }
}
