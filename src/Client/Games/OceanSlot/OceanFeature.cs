using Dorvane.Client.Player;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Adds the ocean slot to the client, and opens its window when the hall lets the player in.</summary>
internal sealed class OceanFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var slot = new Ploom_Main();
        PlayerRole.Instance.RoleMiNiGame.Add(RolePloom.Instance);
        windows.GameLogicMgr.Add(slot);
        news.Hear<PloomJoined>(_ => windows.GameLogicMgr.LetIn(slot));
    }
}
