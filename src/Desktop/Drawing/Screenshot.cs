using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

public static class Screenshot
{
    /// <summary>
    /// Returns the content of the bound framebuffer, with the top row first; GL starts with the lowest row.
    /// </summary>
    public static SKBitmap Read(GL gl, int width, int height)
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (var row = 0; row < height; row++)
        {
            var target = picture.GetPixelSpan().Slice(row * width * 4);
            var y = height - 1 - row;
            gl.ReadPixels(0, y, (uint)width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, target);
        }
        return picture;
    }

    /// <summary>
    /// Saves a picture as a PNG file. It is compressed fast rather than well, since a screenshot is only looked at once
    /// or twice.
    /// </summary>
    public static void Save(SKBitmap picture, string path)
    {
        using var file = File.Create(path);
        using var pixels = picture.PeekPixels();
        pixels.Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
    }
}
