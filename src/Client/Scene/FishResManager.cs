using Dorvane.Client.App;

namespace Dorvane.Client.Scene;

/// <summary>The templates of all fish: none are built yet.</summary>
public sealed class FishResManager : Singleton<FishResManager>
{
    public bool Init() => true;
}
