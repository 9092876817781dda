using System.Globalization;
using System.Numerics;
using System.Xml;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Layout;

/// <summary>
/// An element of a layout file. It records which attributes were read, and <see cref="RefuseUnasked"/> reports all
/// others as mistakes.
/// </summary>
internal sealed class Tag(string kind, string file, int line)
{
    private readonly HashSet<string> m_Asked = [];

    public string Kind { get; } = kind;

    public string File { get; } = file;

    public int Line { get; } = line;

    /// <summary>
    /// File and line of the shared part that contains this element; null if it is in the layout itself. For an element
    /// of a part, File and Line are those of the layout that uses it.
    /// </summary>
    public string? Part { get; init; }

    public Dictionary<string, string> Attributes { get; init; } = [];

    public List<Tag> Children { get; init; } = [];

    public static Tag Read(Stream xml, string file)
    {
        var settings = new XmlReaderSettings
        {
            DtdProcessing = DtdProcessing.Prohibit,
            IgnoreComments = true,
            IgnoreWhitespace = true,
        };
        using var reader = XmlReader.Create(xml, settings);
        try
        {
            reader.MoveToContent();
            return Read(reader, file);
        }
        catch (XmlException fault)
        {
            throw new LayoutFault(file, fault.LineNumber, fault.Message);
        }
    }

    public LayoutFault Fault(string what) => new(File, Line, Part is null ? what : $"{what}, in {Part}");

    public string? Ask(string attribute)
    {
        m_Asked.Add(attribute);
        return Attributes.GetValueOrDefault(attribute);
    }

    public bool Flag(string attribute) =>
        Ask(attribute) switch
        {
            null or "no" => false,
            "yes" => true,
            var other => throw Fault($"{attribute} is yes or no, not \"{other}\""),
        };

    public float Number(string attribute, float usual = 0) =>
        Ask(attribute) is { } text ? Number(attribute, text) : usual;

    /// <summary>
    /// Reads two numbers with a character between them, such as 900x560 or 0,-40. One that is left out is 0. With
    /// <paramref name="loneIsBoth"/>, a single number stands for both.
    /// </summary>
    public Vector2? Pair(string attribute, char between, bool loneIsBoth = false)
    {
        if (Ask(attribute) is not { } text)
            return null;
        var parts = text.Split(between);
        if (parts.Length == 1 && loneIsBoth)
            return new(Number(attribute, text));
        if (parts.Length != 2)
            throw Fault($"{attribute} is two numbers with \"{between}\" between them, not \"{text}\"");
        return new(NumberOrZero(parts[0]), NumberOrZero(parts[1]));

        float NumberOrZero(string part) => part.Length == 0 ? 0 : Number(attribute, part);
    }

    public T Choice<T>(string attribute, T usual = default)
        where T : struct, Enum
    {
        if (Ask(attribute) is not { } text)
            return usual;
        var isParsed = Enum.TryParse<T>(text, ignoreCase: true, out var value);
        // TryParse also accepts the numbers of the values.
        if (isParsed && !char.IsDigit(text[0]))
            return value;
        var names = string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant();
        throw Fault($"{attribute} is one of {names}, not \"{text}\"");
    }

    public Colour? Colour(string attribute)
    {
        if (Ask(attribute) is not { } text)
            return null;
        if (!Drawing.Colour.TryParse(text, out var colour))
            throw Fault($"{attribute} is RRGGBB or RRGGBBAA, not \"{text}\"");
        return colour;
    }

    public void RefuseUnasked()
    {
        var unknown = Attributes.Keys.Where(attribute => !m_Asked.Contains(attribute)).ToList();
        if (unknown.Count > 0)
            throw Fault($"{Kind} has no attribute {string.Join(", ", unknown)}");
    }

    private static Tag Read(XmlReader reader, string file)
    {
        var tag = new Tag(reader.Name, file, ((IXmlLineInfo)reader).LineNumber);
        var isEmpty = reader.IsEmptyElement;
        while (reader.MoveToNextAttribute())
            tag.Attributes[reader.Name] = reader.Value;

        if (isEmpty)
            return tag;
        while (MoveToNextChild(reader))
        {
            if (reader.NodeType != XmlNodeType.Element)
                throw tag.Fault("text must be in an attribute, not between the tags");
            tag.Children.Add(Read(reader, file));
        }
        return tag;
    }

    /// <summary>Moves the reader on. Returns false if it has reached the end of the element that it was in.</summary>
    private static bool MoveToNextChild(XmlReader reader)
    {
        var hasMoved = reader.Read();
        return hasMoved && reader.NodeType != XmlNodeType.EndElement;
    }

    private float Number(string attribute, string text)
    {
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            throw Fault($"{attribute} holds no number: \"{text}\"");
        return number;
    }
}
