using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Writes an icon file: one picture in all the sizes that desktops use for a program.</summary>
internal static class IconFile
{
    private const int HeadSize = 6;
    private const int EntrySize = 16;
    private const int BitsPerPixel = 32;

    private static readonly int[] m_Sizes = [256, 64, 48, 32, 24, 16];

    public static byte[] Encode(SKBitmap picture)
    {
        var images = m_Sizes.Select(size => Shrink(picture, size)).ToList();
        var content = new MemoryStream();
        using var file = new BinaryWriter(content);

        // The head: a reserved value, the type "icon", and the number of images.
        file.Write((short)0);
        file.Write((short)1);
        file.Write((short)images.Count);

        // The list of images, with their positions in the file.
        var start = HeadSize + EntrySize * images.Count;
        foreach (var (size, image) in m_Sizes.Zip(images))
        {
            // Width and height. The format stores 256 as 0, which is what the cast makes of it.
            file.Write((byte)size);
            file.Write((byte)size);
            // No palette, and one colour plane.
            file.Write((short)0);
            file.Write((short)1);
            file.Write((short)BitsPerPixel);
            file.Write(image.Length);
            file.Write(start);
            start += image.Length;
        }

        foreach (var image in images)
            file.Write(image);
        return content.ToArray();
    }

    private static byte[] Shrink(SKBitmap picture, int size)
    {
        using var small = picture.Resize(
            new SKImageInfo(size, size),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        return Pictures.Encode(small);
    }
}
