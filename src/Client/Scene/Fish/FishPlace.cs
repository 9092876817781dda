namespace Dorvane.Client.Scene;

/// <summary>A fish's name, and where it came from: enough to make the same fish at another table.</summary>
/// <param name="GroupID">The layout.</param>
/// <param name="PathGroup">The path group or, for a layout on one path, the path.</param>
/// <param name="PathIdx">The path's number in the group or, on one path, 256 x sub-group + place in it.</param>
public readonly record struct FishPlace(ushort FishID, ushort GroupID, ushort PathGroup, ushort PathIdx);
