using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>How far along its path a fish is, and how fast it goes on.</summary>
public sealed class PathTimeController
{
    /// <summary>Units a second at speed 1.</summary>
    public const int DIST_TIME_SCALING = 30;

    private float m_OrignalSpeed, m_PathTimeScaling, m_DistTimeScaling;
    private bool m_Dirty;

    /// <summary>Below 0 it has yet to come, 1 is the end.</summary>
    public float Time { get; set; }

    /// <summary>Path time a second.</summary>
    public float Speed { get; private set; }

    public FishDelayData DelayData { get; } = new();

    public bool HasDelay => DelayData.DelayType != FISH_DELAY_TYPE.DELAY_NONE;

    public float OrignalSpeed
    {
        get => m_OrignalSpeed;
        set => Set(ref m_OrignalSpeed, value);
    }

    /// <summary>The path's own pace at this point. It holds from the next step on.</summary>
    public float PathTimeScaling
    {
        set => Set(ref m_PathTimeScaling, value);
    }

    public void Reset(float maxDist, float speed, float time)
    {
        DelayData.Reset();
        (Time, m_OrignalSpeed, m_PathTimeScaling, m_DistTimeScaling) = (time, speed, 1, DIST_TIME_SCALING / maxDist);
        ComputeTimeSpeed(0);
    }

    public float Update(float delta)
    {
        if (m_Dirty || HasDelay)
            ComputeTimeSpeed(delta);
        return Time += Speed * delta;
    }

    /// <summary>The fish stays where it is; what slows it down goes on.</summary>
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
