using SkiaSharp;

namespace Dorvane.Engine.Text;

/// <summary>One character's shape in one font. Its advance is a share of the letters' size.</summary>
/// <param name="Extra">What the shape gains in width on each side, so that a thin font can stand in for a heavy one.</param>
public readonly record struct Glyph(SKTypeface Font, ushort Number, float Advance, float Extra);
