using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>
/// A sample point of a path; the samples are evenly spaced in path time. With the rotation, a fish looks along x and
/// its back points along y.
/// </summary>
/// <param name="timeScaling">Speed factor of a fish at this point; 1 is its usual speed.</param>
/// <param name="nodeIdx">Index of the path's section that contains the point.</param>
public readonly record struct SplineSampleData(Vector3 pos, Quaternion rot, float timeScaling, short nodeIdx);
