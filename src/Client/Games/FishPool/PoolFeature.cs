using Dorvane.Client.Player;

namespace Dorvane.Client.Games.FishPool;

/// <summary>Connects the fish pool to the lobby, which has a button for it instead of a tile among the games.</summary>
internal sealed class PoolFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var pool = new TamselMainUI();
        PlayerRole.Instance.RoleMiNiGame.Add(RoleTamsel.Instance);
        windows.GameLogicMgr.Add(pool);
        windows.EnterTamsel = () => windows.GameLogicMgr.Enter(pool, ResType.TamselRes);
        news.Hear<TamselEntered>(_ =>
        {
            if (windows.GameLogicMgr.TryLetIn(pool))
                pool.ShowWnd();
        });
        news.Hear<LinkBack>(static _ => RoleTamsel.Instance.AskAgain());
    }
}
