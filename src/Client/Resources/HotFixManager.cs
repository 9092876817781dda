using Dorvane.Client.App;

namespace Dorvane.Client.Resources;

/// <summary>Loads repairs that come with the resources: not built yet.</summary>
public sealed class HotFixManager : SingletonMono<HotFixManager>
{
    public void LoadDLL()
    {
    }
}
