namespace Dorvane.Client.Resources;

/// <summary>The players' head pictures: none are built yet.</summary>
public sealed class HeaderManager : Singleton<HeaderManager>
{
    /// <summary>A picture file becomes the player's own picture.</summary>
    public void UploadHeader(string path)
    {
    }

    /// <summary>The picture comes later, to where its purpose says. Its face id tells whether a kept copy is still the right one.</summary>
    public void GetPlayerHeader(uint playerid, uint crc, HeaderOptType opt, object? extraData)
    {
    }

    public void Update(float delta)
    {
    }
}
