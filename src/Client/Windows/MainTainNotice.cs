namespace Dorvane.Client.Windows;

/// <summary>Notices of maintenance and the lines that run over the screen: none are built yet.</summary>
public sealed class MainTainNotice : Singleton<MainTainNotice>
{
    public void GlobalInit()
    {
    }

    /// <summary>True while the servers are being looked after; the player is told so.</summary>
    public bool IsShwoNotice() => false;

    public void Update(float delta)
    {
    }
}
