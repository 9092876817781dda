using Dorvane.Client.Player;

namespace Dorvane.Client.Games.Gems;

/// <summary>The gem game's door.</summary>
internal sealed class GemFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var board = new GameQuibUI();
        PlayerRole.Instance.RoleMiNiGame.Add(RoleQuib.Instance);
        windows.GameLogicMgr.Add(board);
        news.Hear<QuibJoined>(_ =>
        {
            // After a lost link the board is still there.
            if (!board.IsShow())
                board.OpenUI(OpenUIStyle.None);
        });
    }
}
