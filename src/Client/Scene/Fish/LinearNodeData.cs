namespace Dorvane.Client.Scene;

/// <summary>One stretch of a path, and what a fish does when it gets there.</summary>
/// <param name="Times">Milliseconds of a stay; how often a fish taunts.</param>
public readonly record struct LinearNodeData(PathEventType EventType, ushort Times);
