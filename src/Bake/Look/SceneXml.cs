/*
 * Splits an attribute's text at fixed separators and parses the pieces, without fallback values.
 */
using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Reads points and colours from the attributes of a scene.</summary>
internal static class SceneXml
{
    public static SKPoint Point(this XElement part, string name)
    {
        // "640,360" gives (640, 360); a third number is ignored, and a single one throws.
        var numbers = part.Text(name).Split(',');
        return new(
            float.Parse(numbers[0], CultureInfo.InvariantCulture),
            float.Parse(numbers[1], CultureInfo.InvariantCulture)
        );
    }

    /// <summary>
    /// Exactly one space may separate colours: a second yields an empty piece, which fails to
    /// parse.
    /// </summary>
    public static SKColor[] Colours(this XElement part, string name) =>
        [.. part.Text(name).Split(' ').Select(colour => SKColor.Parse(colour))];
}
