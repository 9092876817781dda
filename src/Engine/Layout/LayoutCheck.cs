using System.Reflection;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Layout;

/// <summary>Finds mistakes in layouts without opening their windows. Each message names the file and line.</summary>
public sealed class LayoutCheck(LayoutReader reader, Gallery gallery)
{
    /// <summary>
    /// Lists mistakes in the layout of a window class, including missing pictures, nodes and components.
    /// </summary>
    public IReadOnlyList<string> Of(Type window) =>
        window.GetCustomAttribute<LayoutAttribute>() is { } layout
            ? Of(layout.Folder + layout.Name, window)
            : [$"{window.Name} names no layout"];

    /// <summary>Lists mistakes in a layout by its path, for layouts that no window class declares.</summary>
    public IReadOnlyList<string> Of(string path, Type? window = null)
    {
        try
        {
            var root = reader.Open(path);
            return root is null ? [$"{path}.xml is missing"] : Of(root, window);
        }
        catch (LayoutFault fault)
        {
            return [fault.Message];
        }
    }

    private List<string> Of(Node root, Type? window)
    {
        var faults = new List<string>();
        if (window is not null)
            Lookup.Of(window).Check(root, AddFault);
        foreach (var sprite in root.All<Sprite>())
            if (sprite.Name.Length > 0 && !gallery.Has(sprite.Name))
                AddFault(sprite.Node, $"there is no picture {sprite.Name}");
        return faults;

        void AddFault(Node node, string fault) => faults.Add($"{reader.OriginOf(node)}: {fault}");
    }
}
