namespace Dorvane.Client.Windows;

/// <summary>How the background reacts to what happens in a fish room.</summary>
public enum BackAnimType
{
    /// <summary>Meteorite.</summary>
    BACK_ANIM_TZ,

    /// <summary>Freeze.</summary>
    BACK_ANIM_BD,

    /// <summary>Chain lightning.</summary>
    BACK_ANIM_SD,

    /// <summary>Laser.</summary>
    BACK_ANIM_JG,

    /// <summary>Tornado.</summary>
    BACK_ANIM_JF,
    BACK_ANIM_BOMB,
    BACK_ANIM_BOSS,
}
