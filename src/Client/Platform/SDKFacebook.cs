using Dorvane.Client.App;

namespace Dorvane.Client.Platform;

/// <summary>The social network's side: not available on a desktop.</summary>
public sealed class SDKFacebook : Singleton<SDKFacebook>
{
    public void OnApplicationPause(bool paused)
    {
    }
}
