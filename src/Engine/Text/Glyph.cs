using SkiaSharp;

namespace Dorvane.Engine.Text;

/// <summary>A character's shape in one font. Advance is its width as a fraction of the letter size.</summary>
/// <param name="Extra">How much to thicken the shape on each side, as a fraction of the letter size, so that a thin
/// font can replace a heavy one.</param>
public readonly record struct Glyph(SKTypeface Font, ushort Number, float Advance, float Extra);
