using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>Shortcuts to a node's widgets: for list rows, whose few widgets aren't worth a class with fields.</summary>
public static class NodeVerbs
{
    /// <summary>Finds a node below this one by its path. Throws if there is none.</summary>
    public static Node At(this Node node, string path)
    {
        if (node.Find(path) is { } found)
            return found;

        var names = string.Join(", ", node.Children.Select(child => child.Name));
        throw new ArgumentException($"{node.Path} has no {path}, only {names}.", nameof(path));
    }

    public static void SetText(this Node node, string path, string text) => node.At(path).Need<Label>().Text = text;

    public static void SetSprite(this Node node, string path, string name) => node.At(path).Need<Sprite>().Name = name;

    /// <summary>Shows the sprites, labels and photos on a node and below it in grey, or in colour again.</summary>
    public static void SetGrey(this Node node, bool isGrey)
    {
        foreach (var widget in node.All<Widget>())
            switch (widget)
            {
                case Sprite sprite:
                    sprite.IsGrey = isGrey;
                    break;
                case Label label:
                    label.IsGrey = isGrey;
                    break;
                case Photo photo:
                    photo.IsGrey = isGrey;
                    break;
            }
    }

    /// <summary>Sets what a click on this node does. It replaces the action of an earlier call.</summary>
    public static void OnClick(this Node node, Action action) => node.Need<TouchArea>().OnClick(action);

    public static void OnClick(this Node node, string path, Action action) => node.At(path).OnClick(action);
}
