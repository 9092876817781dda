using Dorvane.Engine.Drawing;

namespace Dorvane.Desktop.Drawing;

/// <summary>A painted picture on the graphics card.</summary>
/// <param name="scale">Pixels per unit that it was painted with.</param>
internal sealed class CachedPicture(Picture picture, in Dye dye, float scale)
{
    private readonly Dye m_Dye = dye;

    public Picture Picture => picture;

    public ref readonly Dye Dye => ref m_Dye;

    public float Scale => scale;

    public required Texture Texture { get; set; }

    /// <summary>In the texture's pixels; null for a picture that has the texture for itself.</summary>
    public Spot? Spot { get; set; }

    public Part Part { get; set; }

    /// <summary>The last frame that showed it.</summary>
    public int Seen { get; set; }
}

/// <summary>With the frame of a pixel around a picture.</summary>
internal readonly record struct Spot(int X, int Y, int Width, int Height);
