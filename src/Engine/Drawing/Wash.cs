using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>An effect that changes a creature's colours, such as the red flash of a hit, ice or fire.</summary>
/// <param name="Amount">Strength, 0 to 1. <see cref="WashWay.Shine"/> also takes more than 1.</param>
/// <param name="Over">Pattern that is laid over the skin. Only <see cref="WashWay.Tint"/> needs none.</param>
/// <param name="Under">Repeated pattern that replaces most of the creature's own colours; null to keep them.</param>
/// <param name="Rises">How fast the patterns move over the skin.</param>
public readonly record struct Wash(
    WashWay Way,
    float Amount,
    Colour Colour = default,
    Picture? Over = null,
    Picture? Under = null,
    float Rises = 0
)
{
    /// <summary>The values as the shader expects them.</summary>
    public Vector4 ForShader => new((float)Way, Amount, Under is null ? 0 : 1, Rises);
}

public enum WashWay : byte
{
    /// <summary>Tints the creature with <see cref="Wash.Colour"/>.</summary>
    Tint,

    /// <summary>Lays the repeated pattern over the skin. Its bright parts cover the skin and shine.</summary>
    Shine,

    /// <summary>
    /// Replaces the creature's colours by the pattern, which is laid over it once, like its own texture.
    /// </summary>
    Cover,

    /// <summary>
    /// Dissolves the creature, first where the pattern is dark. The edges glow in <see cref="Wash.Colour"/>.
    /// </summary>
    Dissolve,
}
