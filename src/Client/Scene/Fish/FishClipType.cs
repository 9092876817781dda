namespace Dorvane.Client.Scene;

/// <summary>Animation clips of a fish.</summary>
public enum FishClipType : byte
{
    CLIP_YOUYONG, // swims
    CLIP_SIWANG, // dies
    CLIP_CHAOFENG, // taunts
    CLIP_GONGJI, // attacks
    CLIP_MAX, // no clip
}
