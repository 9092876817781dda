using Dorvane.Engine.Drawing;
using Dorvane.Engine.Skin;

namespace Dorvane.Client.Resources;

/// <summary>The pictures that players have uploaded of themselves. Those that lie on this device are found; fetching and uploading them is not built yet.</summary>
public sealed class HeaderManager : Singleton<HeaderManager>
{
    /// <summary>A picture file becomes the player's own picture.</summary>
    public void UploadHeader(string path)
    {
    }

    /// <summary>Hands over a player's picture later, or null when there is none to be had. The number tells whether a kept copy is still the right one.</summary>
    public void GetPlayerHeader(uint playerid, uint crc, Action<Picture?> came)
    {
        var stage = RunningClient.Current.Stage;
        stage.Schedule.After(0, stage.World, () => came(Read($"{playerid}_{crc}.jpg")));
    }

    public void Update(float delta)
    {
    }

    private static Picture? Read(string name) =>
        LocalFile.Read(RuntimeInfo.Instance.GetLocalImagePath(name)) is { } file ? FilePicture.From(name, file, default) : null;
}
