namespace Dorvane.Client.Scene;

/// <summary>
/// A modifier: something that happens to a fish besides swimming. While it runs it says what it asks of the fish; the fish adds up what all of them ask,
/// so that the end of one never brings back what another had changed.
/// </summary>
public abstract class IFishOpt
{
    private bool m_IsRunning;

    /// <summary>Seconds until it begins.</summary>
    public float Delay { get; set; }

    public FishDeadType DeadType { get; set; }

    /// <summary>Factor of the speed at which the fish beats its fins.</summary>
    public float ActionSpeed { get; protected set; } = 1;

    /// <summary>The clip that the fish plays; CLIP_MAX for its usual ones.</summary>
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

    /// <summary>Makes it the fish's death.</summary>
    /// <param name="deadAction">Whether the fish plays its death at the end.</param>
    public void SetDeadData(float delay, bool deadAction) =>
        (Delay, DeadType) = (delay, deadAction ? FishDeadType.DEAD_ACTION : FishDeadType.DEAD_IMMEDIATE);

    /// <summary>It begins.</summary>
    protected internal abstract void Init(Fish fish);

    /// <returns>Whether it goes on.</returns>
    protected internal abstract bool Update(float delta, Fish fish);

    /// <summary>It has ended by itself.</summary>
    /// <returns>Whether the fish lives on.</returns>
    protected internal virtual bool Finish(Fish fish)
    {
        if (DeadType == FishDeadType.DEAD_NONE)
            return true;
        fish.PayOut();
        if (DeadType == FishDeadType.DEAD_IMMEDIATE)
            return false;

        fish.Controller.TimeController.OrignalSpeed = 0;
        var death = new FishOptAction(FishClipType.CLIP_SIWANG, 1, false) { Blend = Blend, BlendFactor = BlendFactor };
        death.SetDeadData(0, false);
        fish.AddOpt(death);
        return true;
    }
}
