namespace Dorvane.Engine.Layout;

/// <summary>
/// Binds a field of a window class to a node of its layout, or to a component of that node. The path consists of names
/// or child numbers, such as "Center/Message" or "0/1"; "" is the window itself.
/// </summary>
/// <param name="count">Length of an array field. In its path, {0} stands for the index.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AtAttribute(string path, int count = 0) : Attribute
{
    public string Path { get; } = path;

    public int Count { get; } = count;
}
