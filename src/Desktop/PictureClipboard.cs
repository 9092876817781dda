using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;
using static SDL.SDL3;

namespace Dorvane.Desktop;

/// <summary>
/// Puts a picture on the clipboard, as a bitmap and as a PNG. The system may fetch the data much later, when somebody
/// pastes the picture.
/// </summary>
internal static unsafe class PictureClipboard
{
    private const int BitmapHead = 54;

    // Pinned in memory, and kept until the next picture is copied: the system may read them at any time.
    private static byte[] m_Png = [];
    private static byte[] m_Bitmap = [];

    public static bool Put(byte[] file)
    {
        using var picture = SKBitmap.Decode(file);
        if (picture is null)
            return false;
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var plain = picture.Copy(SKColorType.Bgra8888);
        m_Png = Pin(png.ToArray());
        m_Bitmap = Pin(ToBitmap(plain));

        // The bitmap comes first: Windows gets only the first format, and accepts only bitmaps.
        fixed (
            byte* first = "image/bmp\0"u8,
                second = "image/png\0"u8
        )
        {
            var kinds = stackalloc byte*[] { first, second };
            return SDL_SetClipboardData(&Give, null, 0, kinds, 2);
        }
    }

    private static byte[] Pin(byte[] data)
    {
        var pinned = GC.AllocateUninitializedArray<byte>(data.Length, pinned: true);
        data.CopyTo(pinned, 0);
        return pinned;
    }

    /// <summary>Creates a BMP file with four bytes per pixel and the bottom row first.</summary>
    private static byte[] ToBitmap(SKBitmap picture)
    {
        var row = picture.Width * 4;
        var pixels = picture.GetPixelSpan();
        var file = new byte[BitmapHead + row * picture.Height];
        "BM"u8.CopyTo(file);
        foreach (
            var (place, value) in (ReadOnlySpan<(int, int)>)
                [
                    (2, file.Length), (10, BitmapHead), (14, 40), (18, picture.Width), (22, picture.Height),
                    (26, 1 | 32 << 16), (34, file.Length - BitmapHead),
                ]
        )
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(place), value);
        for (var y = 0; y < picture.Height; y++)
            pixels.Slice((picture.Height - 1 - y) * row, row).CopyTo(file.AsSpan(BitmapHead + y * row));
        return file;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint Give(nint _, byte* kind, nuint* size)
    {
        var data =
            kind is null ? []
            : MemoryMarshal.CreateReadOnlySpanFromNullTerminated(kind).SequenceEqual("image/png"u8) ? m_Png
            : m_Bitmap;
        *size = (nuint)data.Length;
        return data.Length == 0 ? 0 : (nint)Unsafe.AsPointer(ref MemoryMarshal.GetArrayDataReference(data));
    }
}
