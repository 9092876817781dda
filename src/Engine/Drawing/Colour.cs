using System.Globalization;

namespace Dorvane.Engine.Drawing;

/// <summary>An RGBA colour with 8 bits for each part. Red is the lowest byte, as in the vertex buffer.</summary>
public readonly record struct Colour(uint Value)
{
    public static readonly Colour White = new(0xffffffff);
    public static readonly Colour Black = new(0xff000000);

    public Colour(byte red, byte green, byte blue, byte alpha = 255)
        : this((uint)((alpha << 24) | (blue << 16) | (green << 8) | red)) { }

    public byte Red => (byte)Value;

    public byte Green => (byte)(Value >> 8);

    public byte Blue => (byte)(Value >> 16);

    public byte Alpha => (byte)(Value >> 24);

    /// <summary>Reads a colour written as RRGGBB or RRGGBBAA, in hexadecimal digits.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = default;
        if (text.Length is not (6 or 8))
            return false;
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number))
            return false;

        // Without an alpha value, the colour is opaque.
        if (text.Length == 6)
            number = (number << 8) | 0xff;
        colour = new((byte)(number >> 24), (byte)(number >> 16), (byte)(number >> 8), (byte)number);
        return true;
    }

    /// <summary>Mixes two colours. A fraction of 0 returns the first one, 1 the second.</summary>
    public static Colour Mix(Colour from, Colour to, float fraction)
    {
        return new(
            MixPart(from.Red, to.Red),
            MixPart(from.Green, to.Green),
            MixPart(from.Blue, to.Blue),
            MixPart(from.Alpha, to.Alpha)
        );

        byte MixPart(byte start, byte end) => (byte)(start + (end - start) * fraction + 0.5f);
    }

    /// <summary>Returns this colour with another opacity, from 0 to 1.</summary>
    public Colour WithAlpha(float alpha)
    {
        var byteAlpha = (uint)(Math.Clamp(alpha, 0, 1) * 255 + 0.5f);
        return new((Value & 0xffffff) | (byteAlpha << 24));
    }

    public static Colour operator *(Colour a, Colour b)
    {
        if (a == White)
            return b;
        if (b == White)
            return a;
        return new(
            Multiply(a.Red, b.Red),
            Multiply(a.Green, b.Green),
            Multiply(a.Blue, b.Blue),
            Multiply(a.Alpha, b.Alpha)
        );

        // 255 stands for 1. Half of it is added to round to the nearest value.
        static byte Multiply(byte a, byte b) => (byte)((a * b + 127) / 255);
    }
}
