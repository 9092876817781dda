namespace Dorvane.Client.Platform;

/// <summary>News that reach the player while the game is closed: none are built yet.</summary>
public sealed class PushManager : Singleton<PushManager>
{
    public void GlobalInit()
    {
    }

    public void OnApplicationPause(bool paused)
    {
    }
}
