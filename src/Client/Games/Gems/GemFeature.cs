using Dorvane.Client.Player;

namespace Dorvane.Client.Games.Gems;

/// <summary>Adds the gem game to the client, and opens its window when the hall lets the player in.</summary>
internal sealed class GemFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var board = new GameQuibUI();
        PlayerRole.Instance.RoleMiNiGame.Add(RoleQuib.Instance);
        windows.GameLogicMgr.Add(board);
        news.Hear<QuibJoined>(_ => windows.GameLogicMgr.LetIn(board));
        news.Hear<LinkBack>(static _ => RoleQuib.Instance.RepeatPayOut());
    }
}
