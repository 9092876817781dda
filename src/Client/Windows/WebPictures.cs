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
        if (IsPlain(name))
            return name;
        var checksum = Crc.Crc32(System.Text.Encoding.UTF8.GetBytes(url));
        return checksum.ToString("x8", System.Globalization.CultureInfo.InvariantCulture);
    }

    private static bool IsPlain(string name)
    {
        if (name.Length is 0 or >= 100)
            return false;
        // Names such as ".." stand for folders.
        var hasOnlyDots = name.Trim('.').Length == 0;
        return !hasOnlyDots && name.All(IsPlainLetter);

        static bool IsPlainLetter(char letter) => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_' or '-';
    }

    private static IEnumerable<Wait> setTextrueByUrl(string url, Photo texture)
    {
        var path = RuntimeInfo.Instance.GetLocalImagePath(NameOf(url));
        Picture? picture = null;
        if (LocalFile.TryRead(path) is { } known)
            picture = FilePicture.From(url, known, texture.Size);
        // Download the picture if there is no file yet, or only a damaged one.
        if (picture is null)
        {
            var request = WebCall.Fetch(url);
            yield return Wait.For(request);
            var reply = request.GetAwaiter().GetResult();
            // The server may have sent an error page instead of a picture.
            if (reply.Error is null)
                picture = FilePicture.From(url, reply.Body, texture.Size);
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
