using Dorvane.Client.App;

namespace Dorvane.Client.Lobby;

/// <summary>Notices of maintenance and the lines that run over the screen: none are built yet.</summary>
public sealed class MainTainNotice : Singleton<MainTainNotice>
{
    public void GlobalInit()
    {
    }

    public void Update(float delta)
    {
    }
}
