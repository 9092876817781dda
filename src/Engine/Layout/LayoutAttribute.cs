namespace Dorvane.Engine.Layout;

/// <summary>
/// Names the layout file of a window class: its folder, with "/" at the end, and its name without extension.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LayoutAttribute(string folder, string name) : Attribute
{
    public string Folder { get; } = folder;

    public string Name { get; } = name;
}
