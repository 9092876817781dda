using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Draws a soft shadow behind each fish, so that bright fish stand out from a bright background.</summary>
internal sealed class FishShadows
{
    private static readonly Colour m_Dark = new(0, 24, 66, 150);

    private readonly Stamps m_Sheet;
    private readonly Picture m_Picture;

    public FishShadows(Node world)
    {
        m_Sheet = new Node("Shadows", world).Add(new Stamps());
        m_Picture = world.Stage!.Gallery.Find("Glow/dot");
    }

    public void Clear() => m_Sheet.Clear();

    public void Add(Fish fish)
    {
        // Size of the fish on the screen. One that swims towards or away from the player looks shorter.
        var ahead = Vector3.Transform(Vector3.UnitX, fish.Rotation);
        var unit = fish.Scale * Lens.Scale(fish.Position.Z);
        var length = fish.Data.Size.X * unit;
        var height = fish.Data.Size.Y * unit;
        var visibleLength = length * new Vector2(ahead.X, ahead.Y).Length();

        // The shadow is a little larger than the fish, and lies below it.
        var position = Lens.ToScreen(fish.Position) + new Vector2(0.15f, -0.55f) * height;
        var size = new Vector2(Math.Max(visibleLength, height), height) * 1.2f;
        var angle = MathF.Atan2(ahead.Y, ahead.X);
        m_Sheet.Add(new(m_Picture, position, size, angle, m_Dark));
    }

    public void Shutdown() => m_Sheet.Node.Drop();
}
