using Dorvane.Engine.Drawing;

namespace Dorvane.Desktop.Drawing;

/// <summary>A painted picture on the graphics card.</summary>
/// <param name="scale">Pixels per unit that the picture was painted with.</param>
internal sealed class CachedPicture(Picture picture, in Dye dye, float scale)
{
    private readonly Dye m_Dye = dye;

    public Picture Picture => picture;

    public ref readonly Dye Dye => ref m_Dye;

    public float Scale => scale;

    public required Texture Texture { get; set; }

    /// <summary>The picture's area on a shared page, in pixels; null if it has a texture of its own.</summary>
    public Spot? Spot { get; set; }

    public Part Part { get; set; }

    /// <summary>Number of the last frame that showed the picture.</summary>
    public int LastFrame { get; set; }
}

/// <summary>An area of a page, in pixels. It includes the border of one pixel around the picture.</summary>
internal readonly record struct Spot(int X, int Y, int Width, int Height);
