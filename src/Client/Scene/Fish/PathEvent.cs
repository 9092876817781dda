namespace Dorvane.Client.Scene;

/// <summary>What holds a fish up on its path: a stay, or some taunts.</summary>
public sealed class PathEvent
{
    private int m_NodeIdx;
    private int m_StayTimes;
    private bool m_EnableEvent;

    public PathEventType EventType { get; private set; }

    /// <summary>Seconds in the running event.</summary>
    public float CurElapsedTime { get; set; }

    /// <summary>Seconds of one taunt; fish with 0 never taunt.</summary>
    public float LaughTime { get; private set; }

    public bool IsActive => EventType != PathEventType.EVENT_NONE;

    public bool IsActiveLaugh => EventType == PathEventType.EVENT_LAUGH;

    public void Reset(float laughTime, bool bEnableEvent)
    {
        (m_NodeIdx, m_StayTimes, EventType, CurElapsedTime) = (0, 0, PathEventType.EVENT_NONE, 0);
        (LaughTime, m_EnableEvent) = (laughTime, bEnableEvent);
    }

    /// <summary>The part of a time that is left for swimming.</summary>
    public float Update(float delta)
    {
        if (!IsActive)
            return delta;

        CurElapsedTime += delta;
        var unit = IsActiveLaugh ? LaughTime : m_StayTimes * 0.001f;
        if (CurElapsedTime < (IsActiveLaugh ? unit * m_StayTimes : unit))
            return delta;

        var left = unit > 0 ? CurElapsedTime % unit : CurElapsedTime;
        (EventType, CurElapsedTime) = (PathEventType.EVENT_NONE, 0);
        return left;
    }

    public bool HasMet(int nodeIdx) => nodeIdx == m_NodeIdx;

    /// <summary>Meets a node's event, once when the fish gets there.</summary>
    /// <param name="bValid">False where that event is over already.</param>
    public void CheckCurrentEvent(int nodeIdx, in LinearNodeData node, bool bValid)
    {
        if (!m_EnableEvent || nodeIdx == m_NodeIdx)
            return;
        m_NodeIdx = nodeIdx;
        if (bValid && (node.EventType == PathEventType.EVENT_STAY || node.EventType == PathEventType.EVENT_LAUGH && LaughTime > 0))
            (EventType, m_StayTimes) = (node.EventType, node.Times);
    }
}
