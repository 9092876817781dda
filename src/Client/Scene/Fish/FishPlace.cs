namespace Dorvane.Client.Scene;

/// <summary>A fish's ID and origin. Another client finds the fish's kind and path by them.</summary>
/// <param name="GroupID">Index of the launched group in <see cref="FishPathFile.Groups"/>.</param>
/// <param name="PathGroup">Index of the path group or, if the whole group swims on one path, of that path.</param>
/// <param name="PathIdx">Index of the path in its path group or, on a single path, 256 × index of the school in the
/// group + index of the fish in the school.</param>
public readonly record struct FishPlace(ushort FishID, ushort GroupID, ushort PathGroup, ushort PathIdx);
