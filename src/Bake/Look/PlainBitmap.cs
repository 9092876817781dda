using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Writes a picture as an uncompressed BMP file of 1280 x 720 pixels. The file is large, but the splash screen can show
/// it without an image library.
/// </summary>
internal static class PlainBitmap
{
    private const int Width = 1280;
    private const int Height = 720;
    private const int HeadSize = 54;
    private const int InfoSize = 40;
    private const int BitsPerPixel = 24;

    public static byte[] Write(SKBitmap picture)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);

        // The file's size, a reserved value, and where the pixels begin.
        writer.Write("BM"u8);
        writer.Write(HeadSize + 3 * Width * Height);
        writer.Write(0);
        writer.Write(HeadSize);

        writer.Write(InfoSize);
        writer.Write(Width);
        // A negative height means that the top row comes first.
        writer.Write(-Height);
        // One colour plane.
        writer.Write((short)1);
        writer.Write((short)BitsPerPixel);
        // All other values of the head are 0.
        writer.Write(new byte[HeadSize - (int)file.Length]);

        using var small = picture.Resize(
            new SKSizeI(Width, Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        foreach (var colour in small.Pixels)
            writer.Write([colour.Blue, colour.Green, colour.Red]);
        return file.ToArray();
    }
}
