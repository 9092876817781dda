using System.Reflection;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Layout;

/// <summary>Finds what would go wrong when a window opens, without opening it.</summary>
public sealed class LayoutCheck(LayoutReader reader, Gallery gallery)
{
    /// <summary>All missing children, wrong kinds and unknown sprites of a window class and its layout, each with file and line.</summary>
    public IReadOnlyList<string> Of(Type window)
    {
        if (window.GetCustomAttribute<LayoutAttribute>() is not { } layout)
            return [$"{window.Name} names no layout"];
        try
        {
            var path = layout.Folder + layout.Name;
            return reader.Open(path) is { } root ? Of(window, root) : [$"{path}.xml is missing, which {window.Name} needs"];
        }
        catch (LayoutFault fault)
        {
            return [fault.Message];
        }
    }

    private List<string> Of(Type window, Node root)
    {
        var faults = new List<string>();
        Lookup.Of(window).Check(root, (node, fault) => faults.Add($"{reader.OriginOf(node)}: {fault}"));
        foreach (var sprite in root.All<Sprite>())
            if (sprite.Name.Length > 0 && !gallery.Has(sprite.Name))
                faults.Add($"{reader.OriginOf(sprite.Node)}: there is no picture {sprite.Name}");
        return faults;
    }
}
