using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Text;

/// <summary>How a text looks. Its letters run from the upper colour to the lower one.</summary>
public sealed record TextStyle(Face Face, float Size)
{
    public Colour Top { get; init; } = Colour.White;

    public Colour Bottom { get; init; } = Colour.White;

    public Colour Outline { get; init; } = Colour.Black;

    /// <summary>In units; 0 leaves the letters bare.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>How far the outline reaches down below the letters, which makes them look thick.</summary>
    public float Depth { get; init; }

    /// <summary>From one line to the next, as a share of the letters' size.</summary>
    public float LineHeight { get; init; } = 1.3f;

    /// <summary>At a height below the base line, as a share of the letters' size.</summary>
    internal Colour ColourAt(float height)
    {
        const float capitals = -0.85f, below = 0.12f;
        return Top == Bottom ? Top : Colour.Mix(Top, Bottom, Math.Clamp((height - capitals) / (below - capitals), 0, 1));
    }
}
