using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>Keeps a fish's path time and the speed at which it advances.</summary>
public sealed class PathTimeController
{
    /// <summary>Units a second that a fish of speed 1 swims.</summary>
    public const int DIST_TIME_SCALING = 30;

    private float m_OrignalSpeed;
    private float m_PathTimeScaling;
    private float m_DistTimeScaling;
    private bool m_Dirty;

    /// <summary>Path time: 0 is the start of the path, 1 its end. Below 0 the fish still waits.</summary>
    public float Time { get; set; }

    /// <summary>Path time per second.</summary>
    public float Speed { get; private set; }

    public FishDelayData DelayData { get; } = new();

    public bool HasDelay => DelayData.DelayType != FISH_DELAY_TYPE.DELAY_NONE;

    public float OrignalSpeed
    {
        get => m_OrignalSpeed;
        set => Set(ref m_OrignalSpeed, value);
    }

    /// <summary>Speed factor of the path at the fish's current point. Takes effect with the next step.</summary>
    public float PathTimeScaling
    {
        set => Set(ref m_PathTimeScaling, value);
    }

    public void Reset(float maxDist, float speed, float time)
    {
        DelayData.Reset();
        Time = time;
        m_OrignalSpeed = speed;
        m_PathTimeScaling = 1;
        m_DistTimeScaling = DIST_TIME_SCALING / maxDist;
        ComputeTimeSpeed(0);
    }

    /// <returns>The new path time.</returns>
    public float Update(float delta)
    {
        if (m_Dirty || HasDelay)
            ComputeTimeSpeed(delta);

        Time += Speed * delta;
        return Time;
    }

    /// <summary>
    /// Advances only the fish's slow-down (<see cref="DelayData"/>), which also runs out while the fish stays where it
    /// is.
    /// </summary>
    public void Pause(float delta)
    {
        if (HasDelay)
            ComputeTimeSpeed(delta);
    }

    public void AddSkillTimeScaling(in ReductionData reduction, FISH_DELAY_TYPE type, float curTime = 0)
    {
        DelayData.Start(reduction, type, curTime);
        m_Dirty = true;
    }

    private void ComputeTimeSpeed(float delta)
    {
        Speed = m_OrignalSpeed * m_PathTimeScaling * m_DistTimeScaling * DelayData.ComputeScaling(delta);
        m_Dirty = false;
    }

    private void Set(ref float field, float value)
    {
        if (field == value)
            return;
        field = value;
        m_Dirty = true;
    }
}
