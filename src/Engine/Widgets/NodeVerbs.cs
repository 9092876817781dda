using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>For rows, whose few widgets are not worth a class with fields.</summary>
public static class NodeVerbs
{
    /// <summary>A node below this one that must be there.</summary>
    public static Node At(this Node node, string path) =>
        node.Find(path) ?? throw new ArgumentException($"{node.Path} has no {path}, only {string.Join(", ", node.Children.Select(child => child.Name))}.", nameof(path));

    public static void SetText(this Node node, string path, string text) => node.At(path).Need<Label>().Text = text;

    public static void SetSprite(this Node node, string path, string name) => node.At(path).Need<Sprite>().Name = name;

    /// <summary>Takes the colours of all that shows on the node and below, or gives them back.</summary>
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

    /// <summary>What a click on the node itself does from now on, in place of what it did before.</summary>
    public static void OnClick(this Node node, Action action) => node.Need<TouchArea>().OnClick(action);

    public static void OnClick(this Node node, string path, Action action) => node.At(path).OnClick(action);
}
