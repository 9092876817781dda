using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Reads the attributes of scenes.</summary>
internal static class SceneXml
{
    public static string Text(this XElement part, string name) =>
        part.Attribute(name)?.Value ?? throw new InvalidDataException($"<{part.Name}> has no \"{name}\"");

    public static float Number(this XElement part, string name, float otherwise = 0) =>
        part.Attribute(name) is { } found ? float.Parse(found.Value, CultureInfo.InvariantCulture) : otherwise;

    public static SKPoint Point(this XElement part, string name)
    {
        var numbers = part.Text(name).Split(',');
        return new(float.Parse(numbers[0], CultureInfo.InvariantCulture), float.Parse(numbers[1], CultureInfo.InvariantCulture));
    }

    public static SKColor[] Colours(this XElement part, string name) => [.. part.Text(name).Split(' ').Select(one => SKColor.Parse(one))];
}
