using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;

namespace Dorvane.LocalHall;

/// <summary>How records stand in the book: as JSON, with all that they hold.</summary>
internal static partial class RecordText
{
    public static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ReadListsWithoutSetter } },
    };

    /// <summary>A list that isn't there would fail each turn that asks for it.</summary>
    private static readonly JsonSerializerOptions m_Reading = new(Format) { RespectNullableAnnotations = true };

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Format);

    public static T Read<T>(string text) where T : class, new() => JsonSerializer.Deserialize<T>(text, m_Reading) ?? throw new JsonException("There is no record.");

    /// <summary>What can be read of a text as a whole can't: a property that has changed its type costs itself only.</summary>
    /// <param name="anew">The rest is as it stands there.</param>
    public static T ReadParts<T>(string text, T anew) where T : class
    {
        try
        {
            if (JsonNode.Parse(text, documentOptions: new() { AllowDuplicateProperties = false }) is not JsonObject old)
                return anew;
            while (FindFault<T>(old) is { } path)
                if (!Drop(old, path))
                    return anew;
            var whole = JsonSerializer.SerializeToNode(anew, Format)!.AsObject();
            foreach (var (name, part) in old)
                whole[name] = part?.DeepClone();
            return whole.Deserialize<T>(m_Reading)!;
        }
        catch (JsonException)
        {
            return anew;
        }
    }

    /// <summary>Others hold the object, so its parts are put back into it.</summary>
    public static void Restore(object record, string before)
    {
        var old = JsonSerializer.Deserialize(before, record.GetType(), Format);
        foreach (var part in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            part.SetValue(record, part.GetValue(old));
    }

    /// <summary>A record's name in the book, without its namespace: a class may move to another.</summary>
    public static string KindOf(Type type)
    {
        var name = type.DeclaringType is { } outer ? $"{outer.Name}.{type.Name}" : type.Name;
        return type.IsGenericType ? $"{name.Split('`')[0]}.{KindOf(type.GenericTypeArguments[0])}" : name;
    }

    /// <summary>Where the first part stands that can't be read; null for a sound record.</summary>
    private static string? FindFault<T>(JsonObject record)
    {
        try
        {
            record.Deserialize<T>(m_Reading);
            return null;
        }
        catch (JsonException fault)
        {
            return fault.Path ?? "";
        }
    }

    /// <summary>Drops the innermost property on the way there: the numbers of a list mean nothing without each other.</summary>
    private static bool Drop(JsonObject record, string path)
    {
        JsonNode? part = record;
        (JsonObject Owner, string Name)? last = null;
        foreach (Match step in PathStep().Matches(path))
            if (step.Groups["index"] is { Success: true } index)
                part = part?[int.Parse(index.ValueSpan, CultureInfo.InvariantCulture)];
            else if (part is JsonObject owner)
                (last, part) = ((owner, step.Groups["name"].Value), owner[step.Groups["name"].Value]);
        return last is { } found && found.Owner.Remove(found.Name);
    }

    [GeneratedRegex(@"\[(?<index>\d+)\]|\['(?<name>.*?)'\]|\.(?<name>[^.[]+)")]
    private static partial Regex PathStep();

    /// <summary>Else what such a list holds would be written and never read. Reckoned properties are no part of a record.</summary>
    private static void ReadListsWithoutSetter(JsonTypeInfo type)
    {
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var property = type.Properties[i];
            if (property.Set is not null || property.AssociatedParameter is not null || property.AttributeProvider is not PropertyInfo { DeclaringType: { } owner } info)
                continue;
            if (owner.GetField($"<{info.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic) is { } field)
                (property.Set, property.IsSetNullable) = (field.SetValue, false);
            else
                type.Properties.RemoveAt(i);
        }
    }
}
