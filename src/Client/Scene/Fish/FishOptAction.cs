namespace Dorvane.Client.Scene;

/// <summary>Plays a clip of the fish once, such as its death or an attack.</summary>
/// <param name="newSpeed">Speed factor of the clip.</param>
/// <param name="bAddGold">For a dying clip: true if the payout is due when the clip begins, false if it has already been made due.</param>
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

    /// <summary>
    /// Returns whether the fish lives on. Replaces the base method, since no dying clip may follow this clip, and Init has already handled the payout.
    /// </summary>
    protected internal override bool Finish(Fish fish) => DeadType != FishDeadType.DEAD_IMMEDIATE;
}
