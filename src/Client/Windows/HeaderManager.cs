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
    /// <summary>So large are the pictures that clients send.</summary>
    private const int MostPixels = 256, Quality = 75;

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
        try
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
                    var fitting = Task.Run(() => download is { IsOK: true, Bytes: { } file } ? Fit(file) : null);
                    yield return Wait.For(fitting);
                    if (fitting.GetAwaiter().GetResult() is { } face)
                    {
                        LocalFile.TryWrite(RuntimeInfo.Instance.GetLocalImagePath(name), face);
                        picture = FilePicture.From(name, face, default);
                    }
                }
                wish.Came(picture);
                yield return Wait.EndOfFrame;
            }
        }
        finally
        {
            m_IsServing = false;
        }
    }

    /// <summary>Some halls let their players send larger ones, and a few bytes can unfold to a picture that takes all memory.</summary>
    private static byte[]? Fit(byte[] file) => IsFace(file) ? file : FilePicture.ToJpeg(file, MostPixels, Quality);

    private static bool IsFace(byte[] file) => FilePicture.SizeOf(file) is var size && Math.Max(size.X, size.Y) <= MostPixels;

    /// <summary>Null where there is none, or none that can be read: then it comes anew.</summary>
    private static Picture? Read(string name)
    {
        try
        {
            return LocalFile.Read(RuntimeInfo.Instance.GetLocalImagePath(name)) is { } file && IsFace(file) ? FilePicture.From(name, file, default) : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log($"{name}: {fault.Message}");
            return null;
        }
    }

    private sealed record DownPlayerHeader(uint PlayerID, uint Crc, Action<Picture?> Came);
}
