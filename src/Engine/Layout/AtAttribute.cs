namespace Dorvane.Engine.Layout;

/// <summary>
/// Where in the window's layout a field's node or component is: names or child numbers, such as "Center/Message" or "0/1"; "" is the window itself.
/// An array takes count nodes, with {0} for their numbers.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AtAttribute(string path, int count = 0) : Attribute
{
    public string Path { get; } = path;

    public int Count { get; } = count;
}
