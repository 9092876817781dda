/*
 * Registers one game window with the hall's window manager and the shared role object with the
 * player's games, then binds two news messages to them.
 */
using Dorvane.Client.Player;

namespace Dorvane.Client.Games.Runner;

/// <summary>Registers Penguin Run with the lobby.</summary>
internal sealed class RunnerFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var run = new SkellanUI();
        PlayerRole.Instance.RoleMiNiGame.Add(RoleSkellan.Instance);
        windows.GameLogicMgr.Add(run);
        news.Hear<SkellanJoined>(_ => windows.GameLogicMgr.LetIn(run));
        news.Hear<LinkBack>(static _ => RoleSkellan.Instance.SendReport());
    }
}
