using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>Where an effect stands that belongs to a fish.</summary>
public static class GlobalEffectPosConverter
{
    private const float LightingDepth = 110;
    private const float LaserNearer = 20;

    /// <summary>The same point of the screen, always equally far from the camera, which stands at the origin.</summary>
    public static Vector3 LightingPosConvert(Vector3 position) => position * (LightingDepth / position.Z);

    public static Vector3 LaserPosConvert(Vector3 position) => position with { Z = position.Z - LaserNearer };
}
