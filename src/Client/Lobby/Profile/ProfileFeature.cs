using Dorvane.Client.Lobby.Bags;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>Lets other features open the player's own window and the one for treasure bowls.</summary>
internal sealed class ProfileFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowUserInfo = static () =>
            HallRunTimeInfo.Instance.Login_UI?.UserInfo.InitGameOnject(isgettobindphone: false);
        windows.ShowBindPhone = static () =>
            HallRunTimeInfo.Instance.Login_UI?.UserInfo.InitGameOnject(isgettobindphone: true);
        windows.ShowTreasurebowl = new TreasurebowlLogic().ShowTreasurebowl;
    }
}
