using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;

namespace Dorvane.Client.Windows;

/// <summary>
/// Downloads the pictures that players have uploaded of themselves, one at a time, and keeps them in the images folder.
/// The file name contains the picture's CRC, so a changed picture is never mistaken for the old one.
/// </summary>
public sealed class HeaderManager : Singleton<HeaderManager>
{
    /// <summary>Longest side and JPEG quality of a profile picture, the same as for uploads.</summary>
    private const int MostPixels = 256;
    private const int Quality = 75;

    private readonly List<DownPlayerHeader> m_DownList = [];
    private bool m_IsServing;

    /// <summary>Uploads the player's own picture.</summary>
    public HeadUpload Upload { get; } = new();

    /// <summary>Uploads a picture file as the player's own picture.</summary>
    public void UploadHeader(string path) => Upload.Begin(path);

    /// <summary>
    /// Loads a player's picture and, after this call has returned, passes it to <paramref name="came"/>, or null if it
    /// can't be loaded.
    /// </summary>
    public void GetPlayerHeader(uint playerid, uint crc, Action<Picture?> came)
    {
        m_DownList.Add(new(playerid, crc, came));
        if (m_IsServing)
            return;
        m_IsServing = true;
        RunningClient.Current.StartInnerCoroutine(ServeAll());
    }

    /// <summary>File name of a player's picture, both in the local images folder and on the server.</summary>
    internal static string NameOf(uint player, uint crc) => $"{player}_{crc}.jpg";

    private IEnumerable<Wait> ServeAll()
    {
        try
        {
            yield return Wait.EndOfFrame;
            while (m_DownList.Count > 0)
            {
                var request = TakeNext();
                var name = NameOf(request.PlayerID, request.Crc);
                if (Read(name) is { } known)
                    request.Came(known);
                else
                    yield return Wait.For(Download(name, request.Came));
                yield return Wait.EndOfFrame;
            }
        }
        finally
        {
            m_IsServing = false;
        }
    }

    /// <summary>
    /// Removes the first request from the list and returns it. The newest one moves to its place, so that it comes
    /// next: the player is probably looking at that picture.
    /// </summary>
    private DownPlayerHeader TakeNext()
    {
        var next = m_DownList[0];
        m_DownList[0] = m_DownList[^1];
        m_DownList.RemoveAt(m_DownList.Count - 1);
        return next;
    }

    /// <summary>Downloads a picture, stores it in the images folder and passes it on, or null if that fails.</summary>
    private static IEnumerable<Wait> Download(string name, Action<Picture?> came)
    {
        var address = ServerSetting.Instance.RT_IMAGE_DIR + name;
        var download = FTPClient.Instance.AddDownload(DownloadType.DOWNLOAD_DEFAULT, address);
        while (download is { IsCompletion: false })
            yield return Wait.EndOfFrame;

        var file = download is { IsOK: true } ? download.Bytes : null;
        if (file is null)
        {
            came(null);
            yield break;
        }

        // Decoding a large picture takes a while, so this runs in the background.
        var fitting = Task.Run(() => Fit(file));
        yield return Wait.For(fitting);

        Picture? picture = null;
        var face = fitting.GetAwaiter().GetResult();
        if (face is not null)
        {
            LocalFile.TryWrite(RuntimeInfo.Instance.GetLocalImagePath(name), face);
            picture = FilePicture.From(name, face, default);
        }
        came(picture);
    }

    /// <summary>
    /// Returns the file itself, or a smaller JPEG if the picture is too large; null if it can't be decoded for that.
    /// Some halls accept larger uploads, and a file of a few bytes can contain a picture that takes all memory.
    /// </summary>
    private static byte[]? Fit(byte[] file) => IsFace(file) ? file : FilePicture.ToJpeg(file, MostPixels, Quality);

    private static bool IsFace(byte[] file)
    {
        var size = FilePicture.SizeOf(file);
        return Math.Max(size.X, size.Y) <= MostPixels;
    }

    /// <summary>
    /// Reads a picture from the images folder. Null if it is missing, too large or unreadable; it is then downloaded
    /// again.
    /// </summary>
    private static Picture? Read(string name)
    {
        try
        {
            var file = LocalFile.Read(RuntimeInfo.Instance.GetLocalImagePath(name));
            if (file is null || !IsFace(file))
                return null;
            return FilePicture.From(name, file, default);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log($"{name}: {fault.Message}");
            return null;
        }
    }

    private sealed record DownPlayerHeader(uint PlayerID, uint Crc, Action<Picture?> Came);
}
