using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Dorvane.LocalHall;

/// <summary>How records stand in the book: as JSON, with all that they hold.</summary>
internal static class RecordText
{
    public static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ReadListsWithoutSetter } },
    };

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Format);

    public static T Read<T>(string text) where T : class, new() => JsonSerializer.Deserialize<T>(text, Format) ?? new();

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

    /// <summary>Else what such a list holds would be written and never read. Reckoned properties are no part of a record.</summary>
    private static void ReadListsWithoutSetter(JsonTypeInfo type)
    {
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var property = type.Properties[i];
            if (property.Set is not null || property.AssociatedParameter is not null || property.AttributeProvider is not PropertyInfo { DeclaringType: { } owner } info)
                continue;
            if (owner.GetField($"<{info.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic) is { } field)
                property.Set = field.SetValue;
            else
                type.Properties.RemoveAt(i);
        }
    }
}
