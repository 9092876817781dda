using System.Numerics;

namespace Dorvane.Engine.Scene;

/// <summary>The scene's camera: at the origin, looking along z, half the screen 10 degrees high.</summary>
public static class Lens
{
    public const float Near = 100, Far = 3000;

    /// <summary>Half the height of what is seen, for each unit of depth.</summary>
    public static readonly float Slope = MathF.Tan(10 * MathF.PI / 180);

    public static readonly Matrix4x4 Projection =
        Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(20 * MathF.PI / 180, Stage.Width / Stage.Height, Near / 10, Far);

    /// <summary>From the world to window units.</summary>
    public static Vector2 ToScreen(Vector3 place) => new Vector2(place.X, place.Y) * Scale(place.Z);

    /// <summary>Window units for each unit of the world at a depth.</summary>
    public static float Scale(float depth) => Stage.UnitsOfWorld / (depth * Slope);

    /// <summary>From window units to pixels of the virtual screen, counted from its lower left corner.</summary>
    public static Vector2 ToPixels(Vector2 at) => at + new Vector2(Stage.Width, Stage.Height) / 2;

    public static Vector2 FromPixels(Vector2 at) => at - new Vector2(Stage.Width, Stage.Height) / 2;

    /// <summary>The point of the world that lies at a place of the screen, at a depth.</summary>
    public static Vector3 ToWorld(Vector2 screen, float depth) => new(screen * (depth * Slope / (Stage.Height / 2)), depth);
}
