using System.Globalization;
using System.Text.RegularExpressions;
using Dorvane.Engine.Hosting;

namespace Dorvane.Engine.Layout;

/// <summary>
/// Kinds of elements that are composed of others, from the files in "Look/Parts/". A part supplies attributes and
/// children. If the element that uses it has the same attribute, the element's value is used. "{x}" in a part is
/// replaced by the value of attribute x, and "slot" by the element's children. Without a slot, these come last.
/// </summary>
internal sealed partial class SharedParts
{
    private const string Folder = "Look/Parts";

    private readonly Dictionary<string, Tag> m_Parts = [];

    public SharedParts(IAssets assets)
    {
        foreach (var path in assets.List(Folder))
        {
            using var file = assets.Open(path)!;
            foreach (var part in Tag.Read(file, path).Children)
                if (!m_Parts.TryAdd(part.Kind, part))
                    throw part.Fault($"{part.Kind} is already in {m_Parts[part.Kind].File}");
        }
    }

    /// <summary>
    /// Replaces an element by the basic kind that it is composed of. Returns several if the element has the attribute
    /// "repeat".
    /// </summary>
    public IEnumerable<Tag> Unfold(Tag tag)
    {
        if (tag.Ask("repeat") is not { } range)
            return [Resolve(tag)];
        var ends = range.Split("..");
        if (ends.Length != 2 || !int.TryParse(ends[0], out var first) || !int.TryParse(ends[1], out var last))
            throw tag.Fault($"repeat is a range such as 0..14, not \"{range}\"");
        return Enumerable
            .Range(first, last - first + 1)
            .Select(number =>
                Resolve(
                    Fill(
                        tag,
                        name => name == "0" ? number.ToString(CultureInfo.InvariantCulture) : null,
                        without: "repeat"
                    )
                )
            );
    }

    private Tag Resolve(Tag tag)
    {
        var kind = tag.Attributes.GetValueOrDefault("use") ?? tag.Kind;
        if (!m_Parts.TryGetValue(kind, out var part))
            return kind == tag.Kind ? tag : throw tag.Fault($"there is no part {kind}");

        var given = new Dictionary<string, string>(part.Attributes);
        foreach (var (name, value) in tag.Attributes)
            given[name] = value;

        var taken = new HashSet<string> { "is", "use" };
        var filled = Fill(part, name =>
        {
            if (char.IsAsciiDigit(name[0]))
                return null;
            taken.Add(name);
            return given.TryGetValue(name, out var value)
                ? value
                : throw tag.Fault($"{kind} needs an attribute {name}");
        });
        var attributes = filled.Attributes.Concat(tag.Attributes).Where(attribute => !taken.Contains(attribute.Key));
        var whole = new Tag(part.Attributes.GetValueOrDefault("is") ?? kind, tag.File, tag.Line)
        {
            Part = tag.Part,
            Attributes = attributes
                .GroupBy(attribute => attribute.Key)
                .ToDictionary(same => same.Key, same => same.Last().Value),
            Children = PutIn(filled.Children, tag, out var hasSlot),
        };
        if (!hasSlot)
            whole.Children.AddRange(tag.Children);
        return whole.Kind == kind ? whole : Resolve(whole);
    }

    private static List<Tag> PutIn(List<Tag> children, Tag user, out bool hasSlot)
    {
        hasSlot = false;
        var all = new List<Tag>();
        foreach (var child in children)
        {
            if (child.Kind == "slot")
            {
                hasSlot = true;
                all.AddRange(user.Children);
                continue;
            }
            var inside = PutIn(child.Children, user, out var isInside);
            hasSlot |= isInside;
            all.Add(
                new(child.Kind, user.File, user.Line)
                {
                    Part = $"{child.File}({child.Line})",
                    Attributes = child.Attributes,
                    Children = inside,
                }
            );
        }
        return all;
    }

    /// <summary>Returns a copy in which each "{name}" is replaced by its value. Those without a value stay.</summary>
    private static Tag Fill(Tag tag, Func<string, string?> value, string? without = null) =>
        new(tag.Kind, tag.File, tag.Line)
        {
            Part = tag.Part,
            Attributes = tag
                .Attributes.Where(attribute => attribute.Key != without)
                .ToDictionary(
                    attribute => attribute.Key,
                    attribute => Name().Replace(attribute.Value, name => value(name.Groups[1].Value) ?? name.Value)
                ),
            Children = [.. tag.Children.Select(child => Fill(child, value))],
        };

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Name();
}
