using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>What lies over a creature's own colours: a hit's red, ice, fire.</summary>
/// <param name="Amount">0 to 1; light may be stronger.</param>
/// <param name="Over">A pattern that is laid on its skin, again and again where it has no end.</param>
/// <param name="Under">Another one, in place of its own colours.</param>
/// <param name="Rises">How fast the patterns run over its skin.</param>
public readonly record struct Wash(WashWay Way, float Amount, Colour Colour = default, Picture? Over = null, Picture? Under = null, float Rises = 0)
{
    /// <summary>As shaders take it.</summary>
    public Vector4 Sent => new((float)Way, Amount, Under is null ? 0 : 1, Rises);
}

public enum WashWay : byte
{
    /// <summary>A colour.</summary>
    Tint,

    /// <summary>The pattern shines on its skin.</summary>
    Shine,

    /// <summary>The pattern, drawn once over the whole creature, takes the place of its colours.</summary>
    Cover,

    /// <summary>It vanishes where the pattern is dark first, and glows at the edges.</summary>
    Dissolve,
}
