using System.Globalization;

namespace Dorvane.Engine.Drawing;

/// <summary>An RGBA colour with 8 bits for each part. Red is the lowest byte, as in the vertex buffer.</summary>
public readonly record struct Colour(uint Value)
{
    public static readonly Colour White = new(0xffffffff);
    public static readonly Colour Black = new(0xff000000);

    public Colour(byte red, byte green, byte blue, byte alpha = 255)
        : this((uint)(alpha << 24 | blue << 16 | green << 8 | red)) { }

    public byte Red => (byte)Value;

    public byte Green => (byte)(Value >> 8);

    public byte Blue => (byte)(Value >> 16);

    public byte Alpha => (byte)(Value >> 24);

    /// <summary>Reads a colour written as RRGGBB or RRGGBBAA, in hexadecimal digits.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = default;
        if (
            text.Length is not (6 or 8)
            || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number)
        )
            return false;
        if (text.Length == 6)
            number = number << 8 | 0xff;
        colour = new((byte)(number >> 24), (byte)(number >> 16), (byte)(number >> 8), (byte)number);
        return true;
    }

    public static Colour Mix(Colour from, Colour to, float share)
    {
        static byte Part(byte from, byte to, float share) => (byte)(from + (to - from) * share + 0.5f);
        return new(
            Part(from.Red, to.Red, share),
            Part(from.Green, to.Green, share),
            Part(from.Blue, to.Blue, share),
            Part(from.Alpha, to.Alpha, share)
        );
    }

    public Colour WithAlpha(float alpha) => new(Value & 0xffffff | (uint)(Math.Clamp(alpha, 0, 1) * 255 + 0.5f) << 24);

    public static Colour operator *(Colour a, Colour b)
    {
        if (a == White)
            return b;
        if (b == White)
            return a;
        static byte Part(byte a, byte b) => (byte)((a * b + 127) / 255);
        return new(Part(a.Red, b.Red), Part(a.Green, b.Green), Part(a.Blue, b.Blue), Part(a.Alpha, b.Alpha));
    }
}
