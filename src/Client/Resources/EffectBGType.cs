namespace Dorvane.Client.Resources;

/// <summary>Background music. The value is the number in the file's name: 1 is "bgm1".</summary>
public enum EffectBGType
{
    EffectBGSound1 = 0,
    EffectBGSound2 = 1,
    EffectBGSound3 = 2,
    EffectBGSound4 = 3,
    EffectBGSound5 = 4,
    EffectBGSound6 = 5,
    EffectBGSound7 = 6,
    EffectBGSound8 = 7,
    EffectBGSound9 = 8,
    EffectBGSound10 = 9,
    EffectBGSound11 = 10,
    EffectBgTrov = 11,
    EffectBgPloom = 12,
    EffectSkellan = 13,
    EffectBgTamsel = 14,
    EffectBgQuorvik = 15,
    HongBaoFishComming = 16,
    MAX_EffectBgSound = 17,
}
