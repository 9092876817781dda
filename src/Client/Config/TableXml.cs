using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Dorvane.Client.Config;

/// <summary>
/// Reads the elements and attributes of configuration tables. If one is missing or wrong, the exception says where, so
/// that the table's author finds it.
/// </summary>
public static class TableXml
{
    private const int MostDepth = 32;

    private static readonly XmlReaderSettings m_ReaderSettings = new()
    {
        DtdProcessing = DtdProcessing.Prohibit,
        IgnoreComments = true,
        IgnoreWhitespace = true,
    };

    /// <summary>
    /// Parses a document and returns its root. Throws if the document has a DTD, which could define its own entities,
    /// or if it is nested too deeply.
    /// </summary>
    public static XElement Parse(byte[] document)
    {
        // Comes first: some documents come from servers, and loading compares each element with all that contain it, so
        // a deep one would take hours.
        CheckDepth(document);
        using var reader = XmlReader.Create(new MemoryStream(document), m_ReaderSettings);
        return XElement.Load(reader);
    }

    private static void CheckDepth(byte[] document)
    {
        using var reader = XmlReader.Create(new MemoryStream(document), m_ReaderSettings);
        while (reader.Read())
            if (reader.Depth > MostDepth)
                throw new XmlException("The document is too deep.");
    }

    public static XElement Child(this XElement element, string name) =>
        element.Element(name) ?? throw element.Fault($"has no {name}");

    public static string Text(this XElement element, string name) =>
        element.Attribute(name)?.Value ?? throw element.Fault($"has no {name}");

    /// <summary>True only for the text "1".</summary>
    public static bool Flag(this XElement element, string name) => element.Text(name) == "1";

    public static sbyte I8(this XElement element, string name) => element.Number<sbyte>(name);

    public static byte U8(this XElement element, string name, byte? missing = null) => element.Number(name, missing);

    public static ushort U16(this XElement element, string name, ushort? missing = null) =>
        element.Number(name, missing);

    public static int I32(this XElement element, string name) => element.Number<int>(name);

    public static uint U32(this XElement element, string name, uint? missing = null) => element.Number(name, missing);

    public static long I64(this XElement element, string name) => element.Number<long>(name);

    public static ulong U64(this XElement element, string name) => element.Number<ulong>(name);

    public static float F32(this XElement element, string name, float? missing = null) => element.Number(name, missing);

    public static DateTime Moment(this XElement element, string name)
    {
        var text = element.Text(name);
        if (!DateTime.TryParse(text, CultureInfo.InvariantCulture, out var moment))
            throw element.Fault(name, "no date and time");
        return moment;
    }

    /// <summary>Reads a date from the attributes BeginYear, BeginMonth and BeginDay, and adds a time of day.</summary>
    public static DateTime Date(this XElement element, int hour, int minute)
    {
        try
        {
            return new(element.I32("BeginYear"), element.I32("BeginMonth"), element.I32("BeginDay"), hour, minute, 0);
        }
        catch (ArgumentOutOfRangeException)
        {
            throw element.Fault("begins at no date and time");
        }
    }

    /// <summary>Reads an enumeration's value, written as its name or its number.</summary>
    public static T Named<T>(this XElement element, string name)
        where T : struct, Enum
    {
        var text = element.Text(name);
        // TryParse also accepts numbers that the enumeration doesn't have.
        var isValid = Enum.TryParse<T>(text, out var value) && Enum.IsDefined(value);
        if (!isValid)
            throw element.Fault(name, $"no {typeof(T).Name}");
        return value;
    }

    /// <summary>Reads a list of numbers from 0 to 255 out of one attribute.</summary>
    /// <param name="between">The separator.</param>
    public static byte[] Bytes(this XElement element, string name, char between)
    {
        var texts = element.Text(name).Split(between);
        var values = new byte[texts.Length];
        for (var i = 0; i < texts.Length; i++)
        {
            var isNumber = byte.TryParse(texts[i], CultureInfo.InvariantCulture, out values[i]);
            if (!isNumber)
                throw element.Fault(name, "no list of numbers");
        }
        return values;
    }

    /// <summary>Returns the numbers from one attribute's value to another's, both included.</summary>
    public static IEnumerable<byte> Range(this XElement element, string first, string last)
    {
        var end = element.U8(last);
        for (int number = element.U8(first); number <= end; number++)
            yield return (byte)number;
    }

    /// <summary>Adds a row. Throws if the key exists already.</summary>
    /// <param name="element">The element from which the row was read. Only the exception's message needs it.</param>
    public static void AddUnique<TKey, TRow>(this IDictionary<TKey, TRow> map, XElement element, TKey key, TRow row)
    {
        if (!map.TryAdd(key, row))
            throw element.Fault($"comes twice: {key}");
    }

    /// <summary>Reads a row from each element and adds it by its key. Throws if a key occurs twice.</summary>
    public static void Fill<TKey, TRow>(
        this IDictionary<TKey, TRow> map,
        IEnumerable<XElement> elements,
        Func<XElement, TRow> read,
        Func<TRow, TKey> key
    )
    {
        foreach (var element in elements)
        {
            var row = read(element);
            map.AddUnique(element, key(row), row);
        }
    }

    /// <summary>Like <see cref="Fill"/>, but if a key occurs twice, the first row stays.</summary>
    public static void FillOnce<TKey, TRow>(
        this IDictionary<TKey, TRow> map,
        IEnumerable<XElement> elements,
        Func<XElement, TRow> read,
        Func<TRow, TKey> key
    )
    {
        foreach (var row in elements.Select(read))
            map.TryAdd(key(row), row);
    }

    private static T Number<T>(this XElement element, string name, T? missing = null)
        where T : struct, INumberBase<T>
    {
        if (missing is not null && element.Attribute(name) is null)
            return missing.Value;

        const NumberStyles style = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint;
        var text = element.Text(name);
        if (!T.TryParse(text, style, CultureInfo.InvariantCulture, out var number))
            throw element.Fault(name, "out of its range or no number");
        return number;
    }

    private static ConfigFault Fault(this XElement element, string name, string what) =>
        element.Fault($"has {name}=\"{element.Text(name)}\", which is {what}");

    /// <summary>
    /// Creates an exception that names the element by its path from the root and by its first attribute, which tells it
    /// from its neighbours.
    /// </summary>
    private static ConfigFault Fault(this XElement element, string what)
    {
        var fromRoot = element.AncestorsAndSelf().Reverse();
        var path = string.Join('/', fromRoot.Select(static part => part.Name.LocalName));
        if (element.FirstAttribute is { } attribute)
            path = $"{path} {attribute}";
        return new($"{path} {what}");
    }
}
