namespace Dorvane.Client.Scene;

/// <summary>A node, at which a section of a path begins: what a fish does when it reaches it.</summary>
/// <param name="Times">For a stay its length in milliseconds, for taunts their count.</param>
public readonly record struct LinearNodeData(PathEventType EventType, ushort Times);
