namespace Dorvane.Client.Scene;

/// <summary>The fish plays a clip: its death, an attack.</summary>
/// <param name="newSpeed">How much faster than usual.</param>
/// <param name="bAddGold">A catch pays when its death begins, not when it ends.</param>
public sealed class FishOptAction(FishClipType eType, float newSpeed, bool bAddGold) : IFishOpt
{
    private float m_Time;
    private float m_Duration;

    protected internal override void Init(Fish fish)
    {
        if (DeadType == FishDeadType.DEAD_ACTION)
            fish.Tank.Log("Action不能再使用死亡动作");
        if (eType == FishClipType.CLIP_SIWANG && DeadType == FishDeadType.DEAD_IMMEDIATE && bAddGold)
            fish.PayOut();
        if (eType != FishClipType.CLIP_MAX)
            m_Duration = fish.Data.ClipLength[(int)eType];
        (Clip, ActionSpeed) = (eType, newSpeed);
    }

    protected internal override bool Update(float delta, Fish fish) => (m_Time += delta) < m_Duration;

    /// <summary>A clip cannot end in another clip; and whether its death pays was settled when it began.</summary>
    protected internal override bool Finish(Fish fish) => DeadType != FishDeadType.DEAD_IMMEDIATE;
}
