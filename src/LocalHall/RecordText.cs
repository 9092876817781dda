using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;

namespace Dorvane.LocalHall;

/// <summary>Converts records to JSON for the database, and back.</summary>
internal static partial class RecordText
{
    public static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { AdaptPropertiesWithoutSetter } },
    };

    /// <summary>
    /// Refuses null for a property that must not be null: a missing list would fail each transaction that uses it.
    /// </summary>
    private static readonly JsonSerializerOptions m_Reading = new(Format) { RespectNullableAnnotations = true };

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Format);

    public static T Read<T>(string text)
        where T : class, new() =>
        JsonSerializer.Deserialize<T>(text, m_Reading) ?? throw new JsonException("There is no record.");

    /// <summary>
    /// Reads a record that can't be read as a whole, part by part: if a property's type has changed, only that property
    /// is lost.
    /// </summary>
    /// <param name="newRecord">Provides the values of all parts that can't be read.</param>
    public static T ReadParts<T>(string text, T newRecord)
        where T : class
    {
        var options = new JsonDocumentOptions { AllowDuplicateProperties = false };
        try
        {
            if (JsonNode.Parse(text, documentOptions: options) is not JsonObject old)
                return newRecord;

            // Removes the parts that can't be read, one after the other.
            while (FindFault<T>(old) is { } path)
            {
                var isDropped = RemovePart(old, path);
                if (!isDropped)
                    return newRecord;
            }

            // Puts the others into the new record.
            var whole = JsonSerializer.SerializeToNode(newRecord, Format)!.AsObject();
            foreach (var (name, part) in old)
                whole[name] = part?.DeepClone();
            return whole.Deserialize<T>(m_Reading)!;
        }
        catch (JsonException)
        {
            return newRecord;
        }
    }

    /// <summary>
    /// Sets an object back to an earlier state. The values are copied into it, since other code holds references to it.
    /// </summary>
    public static void Restore(object record, string before)
    {
        const BindingFlags allFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var type = record.GetType();
        var old = JsonSerializer.Deserialize(before, type, Format);
        foreach (var field in type.GetFields(allFields))
            field.SetValue(record, field.GetValue(old));
    }

    /// <summary>
    /// The name under which the database stores records of this class. It doesn't contain the namespace, so the class
    /// may move to another one.
    /// </summary>
    public static string KindOf(Type type)
    {
        var name = type.DeclaringType is { } outer ? $"{outer.Name}.{type.Name}" : type.Name;
        if (!type.IsGenericType)
            return name;

        // Daily<T> is called "Daily`1" here.
        var nameWithoutCount = name.Split('`')[0];
        return $"{nameWithoutCount}.{KindOf(type.GenericTypeArguments[0])}";
    }

    /// <summary>Returns the JSON path of the first part that can't be read; null if the whole record can.</summary>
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

    /// <summary>
    /// Removes the last property that a JSON path names: ItemID for "$.Things[3].ItemID", but the whole list Things
    /// for "$.Things[3]", since the elements of a list may belong together.
    /// </summary>
    /// <returns>False if there is no such property.</returns>
    private static bool RemovePart(JsonObject record, string path)
    {
        // Follows the path from part to part, and remembers the last property on it.
        JsonNode? part = record;
        (JsonObject Owner, string Name)? lastProperty = null;
        foreach (Match step in PathStep().Matches(path))
        {
            var index = step.Groups["index"];
            if (index.Success)
            {
                // Only steps into the element. It isn't removed alone, so lastProperty stays the list.
                var position = int.Parse(index.ValueSpan, CultureInfo.InvariantCulture);
                part = part?[position];
            }
            else if (part is JsonObject owner)
            {
                var name = step.Groups["name"].Value;
                lastProperty = (owner, name);
                part = owner[name];
            }
        }
        if (lastProperty is not { } removed)
            return false;
        return removed.Owner.Remove(removed.Name);
    }

    [GeneratedRegex(@"\[(?<index>\d+)\]|\['(?<name>.*?)'\]|\.(?<name>[^.[]+)")]
    private static partial Regex PathStep();

    /// <summary>
    /// Adapts the properties without a setter. Stored ones, mostly lists, can be read like all others; otherwise they
    /// would be written and never read. Calculated ones are left out of the record.
    /// </summary>
    private static void AdaptPropertiesWithoutSetter(JsonTypeInfo type)
    {
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var property = type.Properties[i];
            var isReadAnyway = property.Set is not null || property.AssociatedParameter is not null;
            if (isReadAnyway)
                continue;
            if (property.AttributeProvider is not PropertyInfo info)
                continue;

            var field = BackingFieldOf(info);
            if (field is null)
            {
                type.Properties.RemoveAt(i);
                continue;
            }
            property.Set = field.SetValue;
            // A record in which the list is null is refused, see m_Reading.
            property.IsSetNullable = false;
        }
    }

    /// <summary>The field in which the compiler stores a property; null if the property is calculated.</summary>
    private static FieldInfo? BackingFieldOf(PropertyInfo property)
    {
        var name = $"<{property.Name}>k__BackingField";
        return property.DeclaringType!.GetField(name, BindingFlags.Instance | BindingFlags.NonPublic);
    }
}
