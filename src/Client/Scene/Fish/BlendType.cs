namespace Dorvane.Client.Scene;

/// <summary>How a <see cref="BlendData"/> changes a fish's look.</summary>
public enum BlendType : byte
{
    BLEND_COLOR,
    BLEND_ADD_TEX,
    BLEND_LERP_TEX,
    BLEND_DISSOLVE_TEX,
}
