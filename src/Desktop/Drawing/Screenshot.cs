using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

public static class Screenshot
{
    /// <summary>What has been drawn into the bound framebuffer, the right way up: GL counts its rows from the bottom.</summary>
    public static SKBitmap Read(GL gl, int width, int height)
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (var row = 0; row < height; row++)
            gl.ReadPixels(0, height - 1 - row, (uint)width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, picture.GetPixelSpan().Slice(row * width * 4));
        return picture;
    }

    /// <summary>As a PNG file. It is looked at once or twice, so it is written fast, not small.</summary>
    public static void Save(SKBitmap picture, string path)
    {
        using var file = File.Create(path);
        using var pixels = picture.PeekPixels();
        pixels.Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
    }
}
