using Dorvane.Client.Player;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>The ocean slot's door.</summary>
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
