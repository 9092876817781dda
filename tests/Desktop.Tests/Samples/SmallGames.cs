/*
 * Registers the window of small games, with server settings and download entries that put three
 * games into different states before the window opens.
 */
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Net.Download;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class SmallGames : Sample
{
    /// <summary>One game is closed, one is waiting for its download, and one isn't installed.</summary>
    public SmallGames() =>
        Prepare<MiniGamesWnd>(_ =>
        {
            ServerSetting.Instance.ServerConfig = new JsonObject { ["minigamesSort"] = "4,0,8,1,2,7,5" };
            // All bits are set but the one of the closed game. The 1L makes the shift 64 bits
            // wide.
            ServerSetting.Instance.ShowGame = ~(1L << (int)GameKind.GameKind_Vantrel);
            // Both packs get a download entry, but just TrovRes also joins the list of waiting
            // downloads.
            foreach (var pack in (ResType[])[ResType.QuibRes, ResType.TrovRes])
                MiniGameUpdate.Instance.ResDownInfo[pack] = new DownResData { ResType = pack };
            MiniGameUpdate.Instance.NeedDownList.Add(ResType.TrovRes);
        });
}
