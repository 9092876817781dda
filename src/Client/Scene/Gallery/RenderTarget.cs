using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Shows one fish in a window; the player can turn it.</summary>
public sealed class RenderTarget(Vista vista)
{
    private const float Distance = 500;

    /// <summary>
    /// FishHeight is the fish's height as a fraction of the picture's height. MostLength is the greatest length of a
    /// fish, as a multiple of that height; a longer fish is shown smaller.
    /// </summary>
    private const float FishHeight = 0.66f;
    private const float MostLength = 1.6f;

    private static readonly Quaternion m_Tilt = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 10 * MathF.PI / 180);

    private Swimmer? m_CurObj;

    /// <summary>Degrees by which the player has turned the fish around its vertical axis.</summary>
    private float m_RotX;

    /// <summary>Shows a fish of this kind, or nothing if the kind has no body.</summary>
    public void RenderSingleFish(byte fishType)
    {
        Shutdown();
        if (FishResManager.Instance.GetFishObj(fishType) is not { } body)
            return;

        // The longer side of a body measures 1 unit, so the node's scale is its length in the world.
        var bodySize = PathManager.Instance.File.GetFishData(fishType)?.Size ?? Vector3.One;
        var pictureHeight = 2 * Distance * Lens.Slope;
        var scale = pictureHeight * FractionOfPicture(bodySize);

        var shoal = new Node("Shoal", vista.World);
        shoal.Add(new Shoal());
        var fish = new Node("Fish", shoal) { Place = new(0, 0, Distance), Scale = new(scale) };
        m_CurObj = fish.Add(new Swimmer(body));
        RotateObj(0);
    }

    /// <summary>Turns the fish by another <paramref name="x"/> degrees around its vertical axis.</summary>
    public void RotateObj(float x)
    {
        m_RotX += x;
        m_CurObj?.Node.Turn = m_Tilt * Quaternion.CreateFromAxisAngle(Vector3.UnitY, m_RotX * MathF.PI / 180);
    }

    public void Play(ReliefClip clip) => m_CurObj?.Play(clip);

    /// <summary>Advances the fish's animation; the fish swims on the spot.</summary>
    public void Update(float delta) => m_CurObj?.Advance(delta);

    public void Shutdown()
    {
        vista.World.DropChildren();
        m_CurObj = null;
        m_RotX = 0;
    }

    /// <summary>
    /// Returns how long the body's longer side is shown, as a fraction of the picture's height. The fish gets its usual
    /// height, unless it would then be too long.
    /// </summary>
    private static float FractionOfPicture(Vector3 bodySize)
    {
        var longerSide = Math.Max(bodySize.X, bodySize.Y);
        var lengthAtUsualHeight = FishHeight * longerSide / bodySize.Y;
        var greatestLength = FishHeight * MostLength;
        return Math.Min(greatestLength, lengthAtUsualHeight);
    }
}
