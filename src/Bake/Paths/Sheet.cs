/*
 * Reads attributes of a table's rows, with a different answer to a missing one in each case: Word
 * throws, Words returns an empty array, and Number returns the caller's usual value.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Dorvane.Bake.Paths;

/// <summary>Reads numbers and words of the tables.</summary>
internal static class Sheet
{
    public static string Word(this XElement from, string name) =>
        from.Attribute(name)?.Value ?? throw new InvalidDataException($"{from.Name} {from.Attribute("name")?.Value} needs \"{name}\"");

    public static string[] Words(this XElement from, string name) => from.Attribute(name)?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];

    public static float Number(this XElement from, string name, float usual) => from.Attribute(name) is { } found ? Number(found.Value) : usual;

    /// <summary>Points stand between commas.</summary>
    public static string[][] Points(this XElement from) =>
        [.. from.Word("points").Split(',').Select(point => point.Split(' ', StringSplitOptions.RemoveEmptyEntries))];

    /// <summary>
    /// With the invariant culture, "0.5" is one half even on a computer whose own culture writes
    /// decimals with a comma.
    /// </summary>
    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
