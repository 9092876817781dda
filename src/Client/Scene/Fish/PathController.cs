using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>Moves one fish along a path.</summary>
public sealed class PathController
{
    /// <summary>
    /// Longest step in seconds. Longer times are split into such steps, so that fast and slow machines get the same
    /// result.
    /// </summary>
    public const float SPEED_UNIT = 0.02222222f;

    /// <summary>A shorter remainder in seconds is dropped.</summary>
    private const float ShortestStep = 0.0001f;

    private short m_NodeIdx;

    public PathLinearInterpolator Interpolator { get; private set; } = null!;

    public PathTimeController TimeController { get; } = new();

    public PathEvent PathEvent { get; } = new();

    /// <summary>Position in the path's own coordinates, like <see cref="Rotation"/>.</summary>
    public Vector3 Position { get; private set; }

    public Quaternion Rotation { get; private set; }

    /// <summary>
    /// Path time, from 0 to 1; below 0 the fish still waits. Setting it also updates <see cref="Position"/> and
    /// <see cref="Rotation"/>.
    /// </summary>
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

    /// <returns>True if the fish is on its path, and its position was updated; false if it still waits.</returns>
    public bool Update(float delta)
    {
        AddElapsedTime(delta);
        if (Time <= 0)
            return false;
        Sample(Time);
        return true;
    }

    /// <summary>Advances the path time without updating <see cref="Position"/> and <see cref="Rotation"/>.</summary>
    public void AddElapsedTime(float delta)
    {
        for (; delta > SPEED_UNIT; delta -= SPEED_UNIT)
            AddDelta(SPEED_UNIT);
        if (delta > ShortestStep)
            AddDelta(delta);
    }

    /// <inheritdoc cref="PathEvent.CheckCurrentEvent"/>
    public void CheckCurrentEvent(bool bValid) => PathEvent.CheckCurrentEvent(m_NodeIdx, CurrentNode, bValid);

    private void AddDelta(float delta)
    {
        var swimmingSeconds = delta;
        if (Interpolator.HasPathEvent)
        {
            // Update returns the time that is left for swimming: all of it if no event was running, and the rest if one
            // has just ended.
            swimmingSeconds = PathEvent.Update(delta);
            if (PathEvent.IsActive)
            {
                // The fish doesn't swim. Pause only lets its slow-down run out meanwhile.
                TimeController.Pause(delta);
                return;
            }

            var standingSeconds = delta - swimmingSeconds;
            TimeController.Pause(standingSeconds);
            CheckCurrentEvent(bValid: true);
        }

        var time = TimeController.Update(swimmingSeconds);
        var isOnPath = time > 0;
        if (!isOnPath)
            return;

        var speedFactor = Interpolator.GetTimeScaling(time, out var nodeIndex);
        m_NodeIdx = nodeIndex;
        TimeController.PathTimeScaling = speedFactor;
    }

    private void Sample(float time)
    {
        m_NodeIdx = Interpolator.GetPosRotTimeScaling(time, out var position, out var rotation);
        Position = position;
        Rotation = rotation;
    }
}
