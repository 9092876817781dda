using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>One of a path's points, which are evenly spaced in path time. A fish looks along x of the rotation, its back is at y.</summary>
/// <param name="timeScaling">How fast it swims here; 1 is its usual speed.</param>
/// <param name="nodeIdx">The stretch that the point lies in.</param>
public readonly record struct SplineSampleData(Vector3 pos, Quaternion rot, float timeScaling, short nodeIdx);
