namespace Dorvane.Engine.Layout;

/// <summary>The layout of a window: a folder with "/" at its end, and a name.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LayoutAttribute(string folder, string name) : Attribute
{
    public string Folder { get; } = folder;

    public string Name { get; } = name;
}
