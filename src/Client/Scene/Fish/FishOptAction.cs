namespace Dorvane.Client.Scene;

/// <summary>Plays a clip of the fish once, such as its death or an attack.</summary>
/// <param name="newSpeed">Speed factor of the clip.</param>
/// <param name="bAddGold">For a dying clip: true if it makes the payout due when it begins, false if the modifier
/// before it has already done that.</param>
public sealed class FishOptAction(FishClipType eType, float newSpeed, bool bAddGold) : IFishOpt
{
    private float m_Time;
    private float m_Duration;

    protected internal override void Init(Fish fish)
    {
        if (DeadType == FishDeadType.DEAD_ACTION)
            fish.Tank.Log("Action不能再使用死亡动作");
        var isDeath = eType == FishClipType.CLIP_SIWANG && DeadType == FishDeadType.DEAD_IMMEDIATE;
        if (isDeath && bAddGold)
            fish.PayOut();
        if (eType != FishClipType.CLIP_MAX)
            m_Duration = fish.Data.ClipLength[(int)eType];
        Clip = eType;
        ActionSpeed = newSpeed;
    }

    protected internal override bool Update(float delta, Fish fish)
    {
        m_Time += delta;
        return m_Time < m_Duration;
    }

    /// <summary>
    /// Returns false if the fish dies with this clip. The base method would also make the payout due, which
    /// <see cref="Init"/> has already handled, and might start a dying clip, which isn't allowed after this one.
    /// </summary>
    protected internal override bool Finish(Fish fish) => DeadType != FishDeadType.DEAD_IMMEDIATE;
}
