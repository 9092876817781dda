using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>A row of a <see cref="UsedScrollView{T}"/>.</summary>
#pragma warning disable IDE1006 // The name comes from older code.
public interface UsedScrollViewItem
#pragma warning restore IDE1006
{
    Node? BaseTrans { get; set; }

    /// <summary>Binds a new row's node: finds its labels and buttons.</summary>
    void InitItem(Node obj);

    /// <summary>Cleans up when the row is no longer shown.</summary>
    void PutBack();
}
