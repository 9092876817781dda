using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Dorvane.Engine.Text;

/// <summary>
/// The fonts of one <see cref="Face"/>, in order. A character that one font lacks comes from the next, and in the end
/// from any font of the system.
/// </summary>
public sealed class FontChain
{
    private const int Em = 1000;

    /// <summary>The square for a character that no font has.</summary>
    private const int Missing = 0x25a1;

    private readonly List<(SKFont Font, float Extra)> m_Fonts;
    private readonly Dictionary<int, Glyph> m_Known = [];

    internal FontChain(IEnumerable<(SKTypeface Type, float Extra)> types) =>
        m_Fonts = [.. types.Select(type => (MakeFont(type.Type), type.Extra))];

    /// <summary>
    /// Returns the glyph for a character. If no font has the character, it is shown as a square; missing control
    /// characters and combining marks take no room.
    /// </summary>
    public Glyph Find(int rune)
    {
        if (m_Known.TryGetValue(rune, out var known))
            return known;
        var glyph = Make(rune);
        m_Known[rune] = glyph;
        return glyph;
    }

    /// <summary>Width of a text on one line, as a multiple of the letter size. Colour marks count as text.</summary>
    public float Measure(ReadOnlySpan<char> text)
    {
        var width = 0f;
        foreach (var rune in text.EnumerateRunes())
            width += Find(rune.Value).Advance;
        return width;
    }

    private static bool IsVisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune)
            is not (UnicodeCategory.Format or UnicodeCategory.Control or UnicodeCategory.NonSpacingMark);

    private static SKFont MakeFont(SKTypeface type) =>
        new(type, Em)
        {
            Hinting = SKFontHinting.None,
            Subpixel = true,
            LinearMetrics = true,
        };

    private Glyph Make(int rune)
    {
        if (FontFor(rune) is not { } found)
        {
            if (IsVisible(new(rune)))
                return Find(Missing);
            return Find(' ') with { Advance = 0 };
        }

        var (font, extra) = found;
        var number = font.GetGlyph(rune);
        Span<float> width = stackalloc float[1];
        font.GetGlyphWidths([number], width, default);
        return new(font.Typeface, number, width[0] / Em, extra);
    }

    private (SKFont Font, float Extra)? FontFor(int rune)
    {
        foreach (var known in m_Fonts)
            if (known.Font.ContainsGlyph(rune))
                return known;

        // The square for missing characters must have a font, even one that lacks it.
        if (FromSystem(rune) is not { } font)
            return rune == Missing ? m_Fonts[0] : null;
        m_Fonts.Add((font, 0));
        return m_Fonts[^1];
    }

    // Tries every font family too, since some systems can't find a font by character.
    private static SKFont? FromSystem(int rune)
    {
        var system = SKFontManager.Default;
        var types = system.FontFamilies.Select(system.MatchFamily).Prepend(system.MatchCharacter(rune));
        foreach (var type in types.OfType<SKTypeface>())
        {
            var font = MakeFont(type);
            if (font.ContainsGlyph(rune))
                return font;
        }
        return null;
    }
}
