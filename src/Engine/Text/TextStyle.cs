using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Text;

/// <summary>
/// How a text looks. Its letters have a vertical gradient from <see cref="Top"/> to <see cref="Bottom"/>.
/// </summary>
public sealed record TextStyle(Face Face, float Size)
{
    public Colour Top { get; init; } = Colour.White;

    public Colour Bottom { get; init; } = Colour.White;

    public Colour Outline { get; init; } = Colour.Black;

    /// <summary>In units; 0 for no outline.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>How far the outline extends below the letters, in units. This makes them look thick.</summary>
    public float Depth { get; init; }

    /// <summary>Distance from one line to the next, as a multiple of the letter size.</summary>
    public float LineHeight { get; init; } = 1.3f;

    /// <summary>
    /// The gradient's colour at a distance below the base line (negative above it), as a fraction of the letter size.
    /// </summary>
    internal Colour ColourAt(float height)
    {
        if (Top == Bottom)
            return Top;

        // The gradient begins at the top of the capitals and ends at the lowest parts of letters such as "g".
        const float start = -0.85f;
        const float end = 0.12f;
        var progress = (height - start) / (end - start);
        return Colour.Mix(Top, Bottom, Math.Clamp(progress, 0, 1));
    }
}
