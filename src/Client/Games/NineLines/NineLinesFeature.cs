using Dorvane.Client.Player;

namespace Dorvane.Client.Games.NineLines;

/// <summary>Adds the nine-line slot to the client, and opens its window when the hall lets the player in.</summary>
internal sealed class NineLinesFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var slot = new UI_Trov_Main();
        PlayerRole.Instance.RoleMiNiGame.Add(RoleTrov.Instance);
        windows.GameLogicMgr.Add(slot);
        news.Hear<TrovJoined>(_ => windows.GameLogicMgr.LetIn(slot));
    }
}
