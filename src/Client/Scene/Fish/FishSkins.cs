using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Skin;

namespace Dorvane.Client.Scene;

/// <summary>How fish look when they are hit by ice, fire, lightning or lasers.</summary>
public static class FishSkins
{
    public const string SkillDisasterTex = "Skins/fire";
    public const string SkillFreezeBaseTex = "Skins/ice";
    public const string SkillFreezeEffectTex = "Skins/ice_shine";
    public const string SkillDissolveTex = "Skins/dissolve";

    private const float FlameSpeed = 0.9f;

    /// <summary>Ice that doesn't melt, for a fish that dies of it.</summary>
    public static readonly BlendData Frozen = new(
        BlendType.BLEND_ADD_TEX,
        Factor: 0.5f,
        Duration1: 0,
        Duration2: 2,
        Duration3: 0,
        EffectTex: SkillFreezeEffectTex,
        BaseTex: SkillFreezeBaseTex
    );

    public static readonly BlendData Burning = new(
        BlendType.BLEND_ADD_TEX,
        Factor: 3,
        Duration1: 1,
        Duration2: 2,
        Duration3: 0,
        EffectTex: SkillDisasterTex,
        BaseTex: SkillDisasterTex
    );

    public static readonly BlendData Dissolving = new(
        BlendType.BLEND_DISSOLVE_TEX,
        Factor: 0.7f,
        Duration1: 1.2f,
        Duration2: 0,
        Duration3: 0,
        BlendColor: new(255, 214, 120),
        EffectTex: SkillDissolveTex
    );

    /// <summary>Lightning, by kind of fish.</summary>
    private static readonly BlendData[] m_Struck =
    [.. Enumerable.Range(0, byte.MaxValue + 1).Select(static kind => LightningOn((byte)kind))];

    /// <summary>Ice that melts as the fish recovers its speed.</summary>
    public static BlendData Thawing(float factor, in ReductionData time) =>
        new(
            BlendType.BLEND_ADD_TEX,
            factor,
            time.Duration1,
            time.Duration2,
            time.Duration3,
            EffectTex: SkillFreezeBaseTex
        );

    public static BlendData Struck(byte fishType) => m_Struck[fishType];

    /// <summary>
    /// Returns the looks that <see cref="FishView.Rehearse"/> draws once for a kind of fish while the room opens, since
    /// the first drawing takes longer. Null is the fish's own look. Ice, fire and dissolving look the same on all
    /// kinds, so only kind 0 includes them.
    /// </summary>
    public static IEnumerable<BlendData?> FirstSeenOn(byte fishType) =>
        fishType == 0 ? [null, Struck(0), Frozen, Burning, Dissolving] : [null, Struck(fishType)];

    /// <summary>
    /// Name of the picture that lightning shows on a kind of fish: bones, or sparks if the kind has none.
    /// </summary>
    public static string GetLightingTex(byte fishType) => $"Skins/FishMask{fishType}";

    private static BlendData LightningOn(byte fishType) =>
        new(
            BlendType.BLEND_LERP_TEX,
            Factor: 1,
            Duration1: 0.25f,
            Duration2: 2,
            Duration3: 0,
            EffectTex: GetLightingTex(fishType)
        );

    public static Wash Show(BlendData? blend, float factor, Gallery gallery)
    {
        if (blend is null)
            return default;
        return new(
            (WashWay)blend.Blend_Type,
            factor,
            blend.BlendColor,
            Find(blend.EffectTex),
            Find(blend.BaseTex),
            blend == Burning ? FlameSpeed : 0
        );
        Picture? Find(string? name) => name is null ? null : gallery.Find(name);
    }
}
