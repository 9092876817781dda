using System.Numerics;

namespace Dorvane.Engine.Scene;

/// <summary>
/// The scene's camera. It is at the origin, looks along z, and its vertical field of view is 20 degrees.
/// </summary>
public static class Lens
{
    private const float FieldOfView = 20 * MathF.PI / 180;

    /// <summary>Only what is between these two depths is drawn.</summary>
    private const float Near = 10;
    private const float Far = 3000;

    /// <summary>Half the visible height per unit of depth, in world units.</summary>
    public static readonly float Slope = MathF.Tan(FieldOfView / 2);

    public static readonly Matrix4x4 Projection = Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(
        FieldOfView,
        Stage.Width / Stage.Height,
        Near,
        Far
    );

    /// <summary>Projects a point of the world to window units.</summary>
    public static Vector2 ToScreen(Vector3 place) => new Vector2(place.X, place.Y) * Scale(place.Z);

    /// <summary>Returns how many window units one world unit measures on the screen at a depth.</summary>
    public static float Scale(float depth) => Stage.UnitsOfWorld / (depth * Slope);

    /// <summary>
    /// Converts a position in window units: the result is measured from the screen's lower left corner instead of its
    /// middle.
    /// </summary>
    public static Vector2 ToCorner(Vector2 position) => position + new Vector2(Stage.Width, Stage.Height) / 2;

    public static Vector2 FromCorner(Vector2 position) => position - new Vector2(Stage.Width, Stage.Height) / 2;

    /// <summary>
    /// Returns the point of the world that appears at a point of the screen, given in window units, and has the given
    /// depth.
    /// </summary>
    public static Vector3 ToWorld(Vector2 screen, float depth) =>
        new(screen * (depth * Slope / (Stage.Height / 2)), depth);
}
