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
        fixed (byte* first = "image/bmp\0"u8, second = "image/png\0"u8)
        {
            var kinds = stackalloc byte*[] { first, second };
            return SDL_SetClipboardData(&GiveData, null, 0, kinds, 2);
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
        var rowBytes = picture.Width * 4;
        var pixelBytes = rowBytes * picture.Height;
        var file = new byte[BitmapHead + pixelBytes];
        // The first part of the header: the signature, the file's size, and where the pixels begin.
        "BM"u8.CopyTo(file);
        Write(2, file.Length);
        Write(10, BitmapHead);

        // The second part of the header: its own size, that of the picture, the format of the pixels, and their size.
        // The format is two numbers of 16 bits, which are written as one.
        const int planes = 1;
        const int bitsPerPixel = 32;
        Write(14, 40);
        Write(18, picture.Width);
        Write(22, picture.Height);
        Write(26, planes | (bitsPerPixel << 16));
        Write(34, pixelBytes);

        var pixels = picture.GetPixelSpan();
        for (var y = 0; y < picture.Height; y++)
        {
            var rowFromTop = picture.Height - 1 - y;
            var row = pixels.Slice(rowFromTop * rowBytes, rowBytes);
            row.CopyTo(file.AsSpan(BitmapHead + y * rowBytes));
        }
        return file;

        void Write(int offset, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(offset), value);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint GiveData(nint _, byte* kind, nuint* size)
    {
        var data = DataOf(kind);
        *size = (nuint)data.Length;
        return data.Length == 0 ? 0 : (nint)Unsafe.AsPointer(ref MemoryMarshal.GetArrayDataReference(data));
    }

    private static byte[] DataOf(byte* kind)
    {
        if (kind is null)
            return [];
        var name = MemoryMarshal.CreateReadOnlySpanFromNullTerminated(kind);
        var isPng = name.SequenceEqual("image/png"u8);
        return isPng ? m_Png : m_Bitmap;
    }
}
