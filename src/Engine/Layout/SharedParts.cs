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
        {
            yield return Resolve(tag);
            yield break;
        }

        var ends = range.Split("..");
        var first = 0;
        var last = 0;
        var isRange = ends.Length == 2 && int.TryParse(ends[0], out first) && int.TryParse(ends[1], out last);
        if (!isRange)
            throw tag.Fault($"repeat is a range such as 0..14, not \"{range}\"");
        foreach (var number in Enumerable.Range(first, last - first + 1))
        {
            // Each element of the range replaces "{0}" by its number.
            var text = number.ToString(CultureInfo.InvariantCulture);
            var element = Fill(tag, name => name == "0" ? text : null, without: "repeat");
            yield return Resolve(element);
        }
    }

    /// <summary>Replaces an element that uses a part by that part, until it is of a basic kind.</summary>
    private Tag Resolve(Tag tag)
    {
        var kind = tag.Attributes.GetValueOrDefault("use") ?? tag.Kind;
        if (!m_Parts.TryGetValue(kind, out var part))
        {
            // A basic kind needs no part.
            if (kind == tag.Kind)
                return tag;
            throw tag.Fault($"there is no part {kind}");
        }

        var expanded = Expand(tag, part);
        // A part that describes the basic kind of its own name isn't used again.
        return expanded.Kind == kind ? expanded : Resolve(expanded);
    }

    /// <summary>
    /// Returns the element that a part describes, with the attributes and children of <paramref name="user"/>, the
    /// element that uses the part.
    /// </summary>
    private static Tag Expand(Tag user, Tag part)
    {
        // Replaces each "{name}" in the part by an attribute.
        var filled = Fill(part, ValueOf);

        // Without the attribute "is", a part describes the basic kind of its own name.
        var kind = part.Attributes.GetValueOrDefault("is") ?? part.Kind;
        var attributes = MergeAttributes(filled, user, without: ParametersOf(part));
        var children = FillSlots(filled.Children, user, out var hasSlot);
        if (!hasSlot)
            children.AddRange(user.Children);
        return new(kind, user.File, user.Line)
        {
            Part = user.Part,
            Attributes = attributes,
            Children = children,
        };

        // Returns what replaces "{name}" in the part. The part's own attributes are the defaults.
        string? ValueOf(string name)
        {
            // Null leaves the text as it is. It is replaced when the repeated part is unfolded.
            if (IsOfRepeat(name))
                return null;
            if (user.Attributes.TryGetValue(name, out var value))
                return value;
            if (part.Attributes.TryGetValue(name, out var defaultValue))
                return defaultValue;
            throw user.Fault($"{part.Kind} needs an attribute {name}");
        }
    }

    /// <summary>
    /// Returns the attributes of a part and of the element that uses it. If both have the same one, the user's value is
    /// taken.
    /// </summary>
    /// <param name="without">Names of the attributes that are left out.</param>
    private static Dictionary<string, string> MergeAttributes(Tag part, Tag user, HashSet<string> without)
    {
        var merged = new Dictionary<string, string>();
        foreach (var (name, value) in part.Attributes.Concat(user.Attributes))
            if (!without.Contains(name))
                merged[name] = value;
        return merged;
    }

    /// <summary>
    /// Returns the names of the attributes that only the part itself needs: each x that it contains as "{x}", and those
    /// that choose a part or its kind.
    /// </summary>
    private static HashSet<string> ParametersOf(Tag part)
    {
        var parameters = new HashSet<string> { "is", "use" };
        AddNamesIn(part);
        return parameters;

        void AddNamesIn(Tag tag)
        {
            foreach (var text in tag.Attributes.Values)
                foreach (Match match in NameInBraces().Matches(text))
                {
                    var name = match.Groups[1].Value;
                    if (!IsOfRepeat(name))
                        parameters.Add(name);
                }
            tag.Children.ForEach(AddNamesIn);
        }
    }

    /// <summary>Whether a name belongs to the attribute "repeat", which replaces "{0}" later.</summary>
    private static bool IsOfRepeat(string name) => char.IsAsciiDigit(name[0]);

    /// <summary>
    /// Returns a copy of a part's elements in which each slot is replaced by the children of the element that uses the
    /// part.
    /// </summary>
    private static List<Tag> FillSlots(List<Tag> children, Tag user, out bool hasSlot)
    {
        hasSlot = false;
        var filled = new List<Tag>();
        foreach (var child in children)
        {
            if (child.Kind == "slot")
            {
                hasSlot = true;
                filled.AddRange(user.Children);
                continue;
            }
            var filledChildren = FillSlots(child.Children, user, out var hasSlotInside);
            hasSlot |= hasSlotInside;
            var copy = new Tag(child.Kind, user.File, user.Line)
            {
                Part = $"{child.File}({child.Line})",
                Attributes = child.Attributes,
                Children = filledChildren,
            };
            filled.Add(copy);
        }
        return filled;
    }

    /// <summary>Returns a copy in which each "{name}" is replaced by its value. Those without a value stay.</summary>
    /// <param name="without">Name of an attribute that is left out of the copy; null for none.</param>
    private static Tag Fill(Tag tag, Func<string, string?> valueOf, string? without = null)
    {
        var attributes = new Dictionary<string, string>();
        foreach (var (name, text) in tag.Attributes)
            if (name != without)
                attributes[name] = NameInBraces().Replace(text, ValueOrMatch);
        return new(tag.Kind, tag.File, tag.Line)
        {
            Part = tag.Part,
            Attributes = attributes,
            Children = [.. tag.Children.Select(child => Fill(child, valueOf))],
        };

        string ValueOrMatch(Match match)
        {
            var matchedName = match.Groups[1].Value;
            return valueOf(matchedName) ?? match.Value;
        }
    }

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex NameInBraces();
}
