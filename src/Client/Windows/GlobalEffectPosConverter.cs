using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>Converts the position of a fish into that of an effect on it.</summary>
public static class GlobalEffectPosConverter
{
    private const float LightingDepth = 110;
    private const float LaserNearer = 20;

    /// <summary>
    /// Moves a position to a fixed depth in front of the camera, which is at the origin. It stays at the same point of
    /// the screen.
    /// </summary>
    public static Vector3 LightingPosConvert(Vector3 position) => position * (LightingDepth / position.Z);

    public static Vector3 LaserPosConvert(Vector3 position) => position with { Z = position.Z - LaserNearer };
}
