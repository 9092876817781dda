using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Dorvane.Client.Net.Commands;

/// <summary>
/// The binary layouts of the commands and of the records in them, each built on first use and then kept. Thread-safe.
/// </summary>
internal static class TypeMapping
{
    private static readonly ConcurrentDictionary<nint, TypeData?> m_FieldList = new();

    /// <summary>Returns the layout of a class; null if the class can't be sent. The log says why.</summary>
    public static TypeData? FindType(Type type) =>
        m_FieldList.GetOrAdd(type.TypeHandle.Value, static (_, type) => RegisterClass(type), type);

    /// <summary>
    /// Finds a layout by <see cref="TypeData.HashCode"/>; null for 0, the key of a class that can't be sent.
    /// </summary>
    public static TypeData? FindType(nint key) => m_FieldList.GetValueOrDefault(key);

    private static TypeData? RegisterClass(Type type)
    {
        var fields = new List<TypeField>();
        if (type.BaseType != typeof(object))
        {
            if (FindType(type.BaseType!) is not { } inherited)
                return null;
            fields.AddRange(inherited.Fields);
        }

        // Reflection doesn't guarantee any order of the fields.
        var own =
            from handle in type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            let place = handle.GetCustomAttribute<TypeInfo>()
            orderby place?.Index
            select (handle, place);
        TypeInfo? last = null;
        foreach (var (handle, place) in own)
        {
            if (place is null)
                return Refuse<TypeData>("未知的特性:", handle);
            if (place.Index == last?.Index)
                return Refuse<TypeData>("字段的特性索引TypeInfo不能重复:", handle);
            if (fields.LastOrDefault()?.Tail is not null)
                return Refuse<TypeData>("Nothing can stand behind a tail: ", handle);
            if (Lay(handle, place, fields.Sum(field => field.Size)) is not { } field)
                return null;

            fields.Add(field);
            last = place;
        }
        return new TypeData(type, [.. fields]);
    }

    private static TypeField? Lay(FieldInfo handle, TypeInfo place, int offset)
    {
        var type = handle.FieldType;
        var count = place.VarType ? TypeField.Rest : place.Count;
        if (type == typeof(string))
            return new TypeField(handle, offset, sizeof(char), count, null);

        if (!type.IsArray)
            count = 1;
        else if (count <= 0)
            return Refuse<TypeField>("数组的特性TypeInfo必须大于0，或者是变长的数组:", handle);

        var element = type.GetElementType() ?? type;
        if (element.IsPrimitive)
            return new TypeField(handle, offset, RuntimeHelpers.SizeOf(element.TypeHandle), count, null);
        if (element.IsClass && element != typeof(string))
            return FindType(element) is { } record ? new TypeField(handle, offset, record.Size, count, record) : null;
        return Refuse<TypeField>(type.IsArray ? "未知的数组原始类型:" : "未知的类型:", handle);
    }

    private static T? Refuse<T>(string why, FieldInfo handle)
        where T : class
    {
        LogMgr.Log($"{why}{handle.DeclaringType}.{handle.Name}");
        return null;
    }
}
