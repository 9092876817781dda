using Dorvane.Client.App;

namespace Dorvane.Client.Resources;

/// <summary>The players' head pictures: none are built yet.</summary>
public sealed class HeaderManager : Singleton<HeaderManager>
{
    public void Update(float delta)
    {
    }
}
