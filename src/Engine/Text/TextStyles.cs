using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Text;

/// <summary>The text styles that layouts and code choose from by name.</summary>
public static class TextStyles
{
    /// <summary>Distance from the middle of a line down to its base line, as a fraction of the letter size.</summary>
    internal const float BaseLine = 0.37f;

    /// <summary>The default style, without outline or gradient: for long texts on a dark background.</summary>
    public static readonly TextStyle Plain = new(Face.Plain, 20) { Top = Of(0xf2f7ff), Bottom = Of(0xf2f7ff) };

    private static readonly Dictionary<string, TextStyle> m_Styles = new()
    {
        ["plain"] = Plain,
        ["small"] = Plain with { Size = 16, Top = Of(0xb4cdf0), Bottom = Of(0xb4cdf0) },
        ["dark"] = Plain with { Top = Of(0x24406b), Bottom = Of(0x24406b) },
        ["list"] = new(Face.Strong, 20),
        ["number"] = new(Face.Strong, 22) { Bottom = Of(0xdcecff), Outline = Of(0x0b2450), OutlineWidth = 2 },
        ["gold"] = new(Face.Strong, 22) { Top = Of(0xfff4b4), Bottom = Of(0xffb52e), Outline = Of(0x4a2406), OutlineWidth = 2 },
        ["button"] = new(Face.Strong, 24) { Bottom = Of(0xffefc4), Outline = Of(0x3a1c10), OutlineWidth = 2, Depth = 1 },
        ["head"] = new(Face.Strong, 24) { Top = Of(0xfffbe6), Bottom = Of(0xffdf93), Outline = Of(0x0b2450), OutlineWidth = 2 },
        ["title"] = new(Face.Title, 34) { Top = Of(0xfffbdc), Bottom = Of(0xffc24d), Outline = Of(0x4b1440), OutlineWidth = 3, Depth = 1.5f },
        ["win"] = new(Face.Win, 56) { Top = Of(0xfffac2), Bottom = Of(0xff9a1c), Outline = Of(0x6e2400), OutlineWidth = 4, Depth = 3 },
    };

    public static IEnumerable<string> Names => m_Styles.Keys;

    /// <summary>Returns null if there is no style of that name.</summary>
    public static TextStyle? Find(string name) => m_Styles.GetValueOrDefault(name);

    private static Colour Of(int rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
}
