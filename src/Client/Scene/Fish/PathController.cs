using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>Leads one fish along a path.</summary>
public sealed class PathController
{
    /// <summary>Longer times are swum in steps of this length, so that fast and slow machines agree.</summary>
    public const float SPEED_UNIT = 0.02222222f;

    private const float Least = 0.0001f;

    private short m_NodeIdx;

    public PathLinearInterpolator Interpolator { get; private set; } = null!;

    public PathTimeController TimeController { get; } = new();

    public PathEvent PathEvent { get; } = new();

    /// <summary>In the path's own space, as <see cref="Rotation"/>.</summary>
    public Vector3 Position { get; private set; }

    public Quaternion Rotation { get; private set; }

    /// <summary>Reading leaves it as it is; setting moves the fish at once.</summary>
    public float Time
    {
        get => TimeController.Time;
        set
        {
            TimeController.Time = value;
            Sample(Math.Clamp(value, 0, 1));
        }
    }

    public short CurrentNodeIndex => m_NodeIdx;

    public LinearNodeData CurrentNode => Interpolator.GetNode(m_NodeIdx);

    public void ResetController(PathLinearInterpolator path, float speed, float time, float laughTime)
    {
        Interpolator = path;
        PathEvent.Reset(laughTime, true);
        TimeController.Reset(path.SampleMaxDistance, speed, time);
        Sample(Math.Clamp(time, 0, 1));
    }

    /// <returns>Whether the fish is on its path, and so has a pose.</returns>
    public bool Update(float delta)
    {
        AddElapsedTime(delta);
        if (Time <= 0)
            return false;
        Sample(Time);
        return true;
    }

    /// <summary>Goes on without looking where that leads.</summary>
    public void AddElapsedTime(float delta)
    {
        for (; delta > SPEED_UNIT; delta -= SPEED_UNIT)
            AddDelta(SPEED_UNIT);
        if (delta > Least)
            AddDelta(delta);
    }

    /// <inheritdoc cref="PathEvent.CheckCurrentEvent"/>
    public void CheckCurrentEvent(bool bValid) => PathEvent.CheckCurrentEvent(m_NodeIdx, CurrentNode, bValid);

    private void AddDelta(float delta)
    {
        if (Interpolator.HasPathEvent)
        {
            var left = PathEvent.Update(delta);
            // Ice melts while a fish stays or taunts, too.
            TimeController.Pause(PathEvent.IsActive ? delta : delta - left);
            if (PathEvent.IsActive)
                return;
            delta = left;
            CheckCurrentEvent(true);
        }
        var time = TimeController.Update(delta);
        if (time > 0)
            TimeController.PathTimeScaling = Interpolator.GetTimeScaling(time, out m_NodeIdx);
    }

    private void Sample(float time)
    {
        m_NodeIdx = Interpolator.GetPosRotTimeScaling(time, out var position, out var rotation);
        (Position, Rotation) = (position, rotation);
    }
}
