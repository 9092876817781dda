using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>
/// Creates pictures from image files. Only the graphics card keeps the pixels, in the size in which they are drawn. So
/// when the window's size changes, the file is decoded again.
/// </summary>
public static class FilePicture
{
    /// <summary>
    /// For the files in the folder "Look". They have two pixels per unit, since windows may be drawn at twice their
    /// size.
    /// </summary>
    private const float PixelsPerUnit = 2;

    /// <summary>
    /// Larger pictures are rejected: files also come from players and web servers, and a small file can expand to
    /// gigabytes.
    /// </summary>
    private const int MostPixels = 4096 * 4096;

    private static readonly string[] m_Endings = [".png", ".webp", ".jpg"];

    /// <summary>
    /// Creates a picture from a file's bytes, scaled in proportion to fit into <paramref name="size"/>; a width or
    /// height of 0 stands for the picture's own. Returns null if the bytes can't be decoded or the picture is too
    /// large.
    /// </summary>
    public static Picture? From(string name, byte[] file, Vector2 size)
    {
        using var whole = Decode(new MemoryStream(file));
        if (whole is null)
            return null;
        var ownSize = new Vector2(whole.Width, whole.Height);
        return Make(name, ownSize, size, () => new MemoryStream(file));
    }

    /// <summary>Width and height in pixels, as the file's header states them; 0 if the file is no picture.</summary>
    public static Vector2 SizeOf(byte[] file)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        return codec is null ? default : new(codec.Info.Width, codec.Info.Height);
    }

    /// <summary>
    /// Creates a picture from one of the game's own files, at its own size. Reads only the header now, since these
    /// files are known to be valid. Returns null if even the header can't be read.
    /// </summary>
    public static Picture? FromOwn(string name, byte[] file)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        if (codec is null)
            return null;
        var ownSize = new Vector2(codec.Info.Width, codec.Info.Height);
        return Make(name, ownSize, size: default, () => new MemoryStream(file));
    }

    /// <summary>
    /// Converts a picture file to a JPEG whose sides have at most <paramref name="mostPixels"/> pixels. Returns null if
    /// the file can't be decoded or the picture is too large. Can be called on any thread.
    /// </summary>
    public static byte[]? ToJpeg(byte[] file, int mostPixels, int quality)
    {
        using var whole = Decode(new MemoryStream(file));
        if (whole is null)
            return null;
        var longerSide = Math.Max(whole.Width, whole.Height);
        var scale = Math.Min(1, mostPixels / (float)longerSide);
        var width = Pixels.Of(whole.Width, scale);
        var height = Pixels.Of(whole.Height, scale);
        var info = whole.Info.WithSize(width, height);
        using var small = whole.Resize(info, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var data = small.Encode(SKEncodedImageFormat.Jpeg, quality);
        return data.ToArray();
    }

    /// <summary>
    /// Converts a picture file to a JPEG for sharing: scaled down until its width or its height fits
    /// <paramref name="most"/>, in pixels, and then further until the file has at most <paramref name="mostBytes"/>
    /// bytes.
    /// </summary>
    public static byte[] ToJpeg(byte[] file, Vector2 most, int mostBytes)
    {
        using var whole = SKBitmap.Decode(file);
        var fittingScale = Math.Max(most.X / whole.Width, most.Y / whole.Height);
        var scale = Math.Min(1, fittingScale);
        while (true)
        {
            var info = new SKImageInfo((int)(whole.Width * scale), (int)(whole.Height * scale));
            using var small = whole.Resize(info, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            using var jpeg = small.Encode(SKEncodedImageFormat.Jpeg, 100);
            if (jpeg.Size <= mostBytes)
                return jpeg.ToArray();
            scale *= 0.8f;
        }
    }

    internal static Picture? FromAssets(IAssets assets, string name, Vector2 size)
    {
        foreach (var ending in m_Endings)
        {
            var path = $"Look/{name}{ending}";
            using var file = assets.Open(path);
            using var codec = file is null ? null : SKCodec.Create(file);
            if (codec is null)
                continue;
            var ownSize = new Vector2(codec.Info.Width, codec.Info.Height) / PixelsPerUnit;
            return Make(name, ownSize, size, () => assets.Open(path));
        }
        return null;
    }

    private static Picture Make(string name, Vector2 ownSize, Vector2 size, Func<Stream?> open)
    {
        var fitX = size.X > 0 ? size.X / ownSize.X : 1;
        var fitY = size.Y > 0 ? size.Y / ownSize.Y : 1;
        var fitted = ownSize * Math.Min(fitX, fitY);
        return new(name, fitted, Paint);

        SKBitmap Paint(float scale)
        {
            var width = Pixels.Of(fitted.X, scale);
            var height = Pixels.Of(fitted.Y, scale);
            var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var file = open();
            using var whole = file is null ? null : Decode(file, width);
            if (whole is null)
                return new SKBitmap(info);

            // Mipmaps are needed only if the picture shrinks to half its width or less.
            var mipmaps = width * 2 > whole.Width ? SKMipmapMode.None : SKMipmapMode.Linear;
            return whole.Resize(info, new SKSamplingOptions(SKFilterMode.Linear, mipmaps));
        }
    }

    /// <param name="width">Width in pixels at which the picture will be shown. Some formats can be decoded faster at a
    /// smaller size.</param>
    private static SKBitmap? Decode(Stream file, int width = int.MaxValue)
    {
        using var codec = SKCodec.Create(file);
        if (codec is null || (long)codec.Info.Width * codec.Info.Height > MostPixels)
            return null;

        // The formats that can be decoded at a smaller size do so in steps of an eighth.
        var eighths = MathF.Ceiling(8f * width / codec.Info.Width);
        var size = codec.GetScaledDimensions(Math.Min(1, eighths / 8));
        var info = codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul).WithSize(size);
        return SKBitmap.Decode(codec, info);
    }
}
