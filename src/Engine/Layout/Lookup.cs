using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Layout;

/// <summary>
/// Fills those fields of a window class that have an <see cref="AtAttribute"/> with the nodes and components of its
/// layout.
/// </summary>
public sealed class Lookup
{
    private static readonly ConcurrentDictionary<Type, Lookup> m_Known = [];

    private readonly List<(FieldInfo Field, AtAttribute At)> m_Fields = [];

    private Lookup(Type window)
    {
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var type = window; type is not null; type = type.BaseType)
            foreach (var field in type.GetFields(own))
                if (field.GetCustomAttribute<AtAttribute>() is { } at)
                    m_Fields.Add((field, at));
    }

    public static Lookup Of(Type window) => m_Known.GetOrAdd(window, type => new(type));

    /// <summary>Fills the fields of a window. Throws if the layout lacks any of the nodes or components.</summary>
    public static void Bind(object window, Node root)
    {
        var faults = new List<string>();
        foreach (var (field, at) in Of(window.GetType()).m_Fields)
        {
            var found = Find(field, at, root, AddFault);
            field.SetValue(window, found);
        }
        if (faults.Count > 0)
            throw new InvalidOperationException(string.Join("\n", faults));

        void AddFault(Node _, string fault) => faults.Add(fault);
    }

    /// <summary>
    /// Reports each node or component that the layout lacks, together with the last node on its path that exists.
    /// </summary>
    internal void Check(Node root, Action<Node, string> report)
    {
        foreach (var (field, at) in m_Fields)
            Find(field, at, root, report);
    }

    private static object? Find(FieldInfo field, AtAttribute at, Node root, Action<Node, string> report)
    {
        // Only the type of an array has an element type.
        if (field.FieldType.GetElementType() is not { } kind)
            return Find(field, field.FieldType, at.Path, root, report);

        var all = Array.CreateInstance(kind, at.Count);
        for (var i = 0; i < all.Length; i++)
        {
            var path = at.Path.Replace("{0}", i.ToString(CultureInfo.InvariantCulture));
            var found = Find(field, kind, path, root, report);
            all.SetValue(found, i);
        }
        return all;
    }

    private static object? Find(FieldInfo field, Type kind, string path, Node root, Action<Node, string> report)
    {
        var who = $"{field.DeclaringType?.Name}.{field.Name}";
        var node = root;
        foreach (var step in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            if (node.Find(step) is not { } next)
            {
                var names = string.Join(", ", node.Children.Select(child => child.Name));
                report(node, $"{who} looks for \"{path}\", but {node.Path} has no \"{step}\", only {names}");
                return null;
            }
            node = next;
        }
        if (kind == typeof(Node))
            return node;

        var found = node.Components.Find(kind.IsInstanceOfType);
        if (found is null)
        {
            var kinds = string.Join(", ", node.Components.Select(component => component.GetType().Name));
            report(node, $"{who} wants a {kind.Name}, but {node.Path} has {kinds}");
        }
        return found;
    }
}
