using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Scene;

/// <summary>A change of a fish's look: a red flash, ice, fire. It comes, stays and goes.</summary>
/// <param name="Factor">How strong it gets.</param>
/// <param name="EffectTex">The picture that is laid on the fish.</param>
/// <param name="BaseTex">Takes the place of the fish's own colours.</param>
public sealed record BlendData(
    BlendType Blend_Type, float Factor, float Duration1, float Duration2, float Duration3,
    Colour BlendColor = default, string? EffectTex = null, string? BaseTex = null)
{
    /// <summary>How strong it is after some seconds.</summary>
    public float At(float seconds)
    {
        if (seconds < Duration1)
            return Factor * seconds / Duration1;
        seconds -= Duration1 + Duration2;
        return seconds < 0 ? Factor : seconds < Duration3 ? Factor * (1 - seconds / Duration3) : 0;
    }
}
