using Dorvane.Client.App;

namespace Dorvane.Client.Scene;

/// <summary>The ways that fish swim: none are built yet.</summary>
public sealed class PathManager : Singleton<PathManager>
{
    public bool Init() => true;
}
