using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Bake.Paths;

/// <summary>Reads lists of words and numbers from the attributes of the tables.</summary>
internal static class TableReader
{
    public static string[] Words(this XElement from, string name) =>
        from.Attribute(name) is { } words ? SplitWords(words.Value) : [];

    /// <summary>Reads the attribute "points": commas separate the points, and spaces the words of a point.</summary>
    public static string[][] Points(this XElement from)
    {
        var points = from.Text("points").Split(',');
        return [.. points.Select(SplitWords)];
    }

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static string[] SplitWords(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
