namespace Dorvane.Client.Scene;

/// <summary>
/// A modifier: something that happens to a fish besides swimming. It never sets the fish's clip, clip speed and look,
/// but only states what it wants. The fish combines all modifiers in each step, so the end of one can't undo what
/// another has changed.
/// </summary>
public abstract class IFishOpt
{
    private bool m_IsRunning;

    /// <summary>Seconds until the modifier begins.</summary>
    public float Delay { get; set; }

    public FishDeadType DeadType { get; set; }

    /// <summary>Speed factor of the fish's clip.</summary>
    public float ActionSpeed { get; protected set; } = 1;

    /// <summary>The clip that the fish plays; CLIP_MAX if the modifier doesn't change it.</summary>
    public FishClipType Clip { get; protected set; } = FishClipType.CLIP_MAX;

    public BlendData? Blend { get; protected set; }

    public float BlendFactor { get; protected set; }

    public bool IsRunning => m_IsRunning;

    public FishOptState CheckDelay(float delta)
    {
        if (m_IsRunning)
            return FishOptState.FOS_UPDATE;
        Delay -= delta;
        m_IsRunning = Delay <= 0;
        return m_IsRunning ? FishOptState.FOS_FIRST : FishOptState.FOS_DELAY;
    }

    /// <summary>Makes the fish die when this modifier ends.</summary>
    /// <param name="delay">Seconds until the modifier begins.</param>
    /// <param name="deadAction">True if the fish then plays its dying clip, false if it is removed at once.</param>
    public void SetDeadData(float delay, bool deadAction)
    {
        Delay = delay;
        DeadType = deadAction ? FishDeadType.DEAD_ACTION : FishDeadType.DEAD_IMMEDIATE;
    }

    /// <summary>Called once, when the modifier begins.</summary>
    protected internal abstract void Init(Fish fish);

    /// <returns>False when the modifier has ended.</returns>
    protected internal abstract bool Update(float delta, Fish fish);

    /// <summary>Called when the modifier has ended by itself; not if it is removed early.</summary>
    /// <returns>False if the fish must be removed.</returns>
    protected internal virtual bool Finish(Fish fish)
    {
        if (DeadType == FishDeadType.DEAD_NONE)
            return true;
        fish.PayOut();
        if (DeadType == FishDeadType.DEAD_IMMEDIATE)
            return false;

        fish.Controller.TimeController.OrignalSpeed = 0;
        var death = new FishOptAction(FishClipType.CLIP_SIWANG, newSpeed: 1, bAddGold: false)
        {
            Blend = Blend,
            BlendFactor = BlendFactor,
        };
        death.SetDeadData(delay: 0, deadAction: false);
        fish.AddOpt(death);
        return true;
    }
}
