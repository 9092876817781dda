using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Pictures from the web. Each is kept in the images folder after its first download.</summary>
public static class WebPictures
{
    /// <summary>Shows the picture from an address in a widget as soon as it is loaded.</summary>
    public static void GetTextrueByUrl(string url, Photo texture) =>
        RunningClient.Current.StartInnerCoroutine(setTextrueByUrl(url, texture));

    /// <summary>
    /// Returns the local file name for an address: the last part of the address if that is a plain file name, otherwise
    /// a checksum. Anything else could lead out of the folder.
    /// </summary>
    public static string NameOf(string url)
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        var isPlain =
            name.Length is > 0 and < 100
            && name.Trim('.').Length > 0
            && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_' or '-');
        if (isPlain)
            return name;
        var checksum = Crc.Crc32(System.Text.Encoding.UTF8.GetBytes(url));
        return checksum.ToString("x8", System.Globalization.CultureInfo.InvariantCulture);
    }

    private static IEnumerable<Wait> setTextrueByUrl(string url, Photo texture)
    {
        var path = RuntimeInfo.Instance.GetLocalImagePath(NameOf(url));
        var picture = LocalFile.TryRead(path) is { } known ? FilePicture.From(url, known, texture.Size) : null;
        // Download the picture if there is no file yet, or only a damaged one.
        if (picture is null)
        {
            var request = WebCall.Fetch(url);
            yield return Wait.For(request);
            var reply = request.GetAwaiter().GetResult();
            // The server may have sent an error page instead of a picture.
            picture = reply.Error is null ? FilePicture.From(url, reply.Body, texture.Size) : null;
            if (picture is null)
                yield break;
            LocalFile.TryWrite(path, reply.Body);
        }
        if (!texture.Node.Gone)
            Show(texture, picture);
    }

    private static void Show(Photo texture, Picture picture)
    {
        texture.Node.Shown = true;
        texture.Picture = picture;
    }
}
