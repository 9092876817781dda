using Dorvane.Client.App;

namespace Dorvane.Client.Resources;

/// <summary>The players' head pictures: none are built yet.</summary>
public sealed class HeaderManager : Singleton<HeaderManager>
{
    /// <summary>A picture file becomes the player's own picture.</summary>
    public void UploadHeader(string path)
    {
    }

    public void Update(float delta)
    {
    }
}
