using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;

namespace Dorvane.Client.Windows;

/// <summary>
/// The pictures that players have uploaded of themselves: fetched one at a time and kept. The hall's number of a picture is in its name, so a new one never
/// looks like an old one.
/// </summary>
public sealed class HeaderManager : Singleton<HeaderManager>
{
    private readonly List<DownPlayerHeader> m_DownList = [];
    private bool m_IsServing;

    /// <summary>The own picture on its way to the hall.</summary>
    public HeadUpload Upload { get; } = new();

    /// <summary>A picture file becomes the player's own picture.</summary>
    public void UploadHeader(string path) => Upload.Begin(path);

    /// <summary>Hands over a player's picture later, or null when there is none to be had.</summary>
    public void GetPlayerHeader(uint playerid, uint crc, Action<Picture?> came)
    {
        m_DownList.Add(new(playerid, crc, came));
        if (m_IsServing)
            return;
        m_IsServing = true;
        RunningClient.Current.StartInnerCoroutine(ServeAll());
    }

    /// <summary>Where a player's picture lies, here and on the server.</summary>
    internal static string NameOf(uint player, uint crc) => $"{player}_{crc}.jpg";

    private IEnumerable<Wait> ServeAll()
    {
        yield return Wait.EndOfFrame;
        while (m_DownList.Count > 0)
        {
            // After the first, whoever asked last is the one whom the player looks at.
            var wish = m_DownList[0];
            m_DownList[0] = m_DownList[^1];
            m_DownList.RemoveAt(m_DownList.Count - 1);

            var name = NameOf(wish.PlayerID, wish.Crc);
            var picture = Read(name);
            if (picture is null)
            {
                var download = FTPClient.Instance.AddDownload(DownloadType.DOWNLOAD_DEFAULT, ServerSetting.Instance.RT_IMAGE_DIR + name);
                while (download is { IsCompletion: false })
                    yield return Wait.EndOfFrame;
                if (download is { IsOK: true, Bytes: { } file } && LocalFile.TryWrite(RuntimeInfo.Instance.GetLocalImagePath(name), file))
                    picture = Read(name);
            }
            wish.Came(picture);
            yield return Wait.EndOfFrame;
        }
        m_IsServing = false;
    }

    /// <summary>A damaged file makes room for a whole one.</summary>
    private static Picture? Read(string name)
    {
        var path = RuntimeInfo.Instance.GetLocalImagePath(name);
        if (LocalFile.Read(path) is not { } file)
            return null;
        var picture = FilePicture.From(name, file, default);
        if (picture is null)
            File.Delete(path);
        return picture;
    }

    private sealed record DownPlayerHeader(uint PlayerID, uint Crc, Action<Picture?> Came);
}
