using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Scene;

/// <summary>
/// A temporary change of a fish's look, such as a red flash, ice or fire: it fades in, stays and fades out.
/// </summary>
/// <param name="Factor">Strength when fully faded in.</param>
/// <param name="Duration1">Seconds to fade in.</param>
/// <param name="Duration2">Seconds at full strength.</param>
/// <param name="Duration3">Seconds to fade out.</param>
/// <param name="EffectTex">Pattern that is laid over the fish or, for BLEND_DISSOLVE_TEX, dissolves it; null for
/// none.</param>
/// <param name="BaseTex">Pattern that replaces most of the fish's own colours; null to keep them.</param>
public sealed record BlendData(
    BlendType Blend_Type,
    float Factor,
    float Duration1,
    float Duration2,
    float Duration3,
    Colour BlendColor = default,
    string? EffectTex = null,
    string? BaseTex = null
)
{
    /// <summary>Returns the strength <paramref name="seconds"/> after the change began.</summary>
    public float At(float seconds)
    {
        if (seconds < Duration1)
            return Factor * seconds / Duration1;

        var fadingSeconds = seconds - (Duration1 + Duration2);
        if (fadingSeconds < 0)
            return Factor;
        return fadingSeconds < Duration3 ? Factor * (1 - fadingSeconds / Duration3) : 0;
    }
}
