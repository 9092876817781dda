namespace Dorvane.Client.Scene;

/// <summary>An event that stops a fish on its path: the fish stays there for a while or taunts several times.</summary>
public sealed class PathEvent
{
    /// <summary>Index of the last node whose event was checked.</summary>
    private int m_NodeIdx;

    /// <summary>The current event's <see cref="LinearNodeData.Times"/>.</summary>
    private int m_StayTimes;
    private bool m_EnableEvent;

    public PathEventType EventType { get; private set; }

    /// <summary>Seconds since the current event began.</summary>
    public float CurElapsedTime { get; set; }

    /// <summary>Length of one taunt in seconds; 0 if the fish never taunts.</summary>
    public float LaughTime { get; private set; }

    public bool IsActive => EventType != PathEventType.EVENT_NONE;

    public bool IsActiveLaugh => EventType == PathEventType.EVENT_LAUGH;

    public void Reset(float laughTime, bool bEnableEvent)
    {
        m_NodeIdx = 0;
        m_StayTimes = 0;
        EventType = PathEventType.EVENT_NONE;
        CurElapsedTime = 0;
        LaughTime = laughTime;
        m_EnableEvent = bEnableEvent;
    }

    /// <summary>
    /// Advances the current event. If none is active afterwards, returns the part of <paramref name="delta"/> that is
    /// left for swimming.
    /// </summary>
    public float Update(float delta)
    {
        if (!IsActive)
            return delta;

        CurElapsedTime += delta;

        // A stay is one unit long; taunts are several units, one after the other.
        var unit = IsActiveLaugh ? LaughTime : m_StayTimes * 0.001f;
        var length = IsActiveLaugh ? unit * m_StayTimes : unit;
        if (CurElapsedTime < length)
            return delta;

        var left = unit > 0 ? CurElapsedTime % unit : CurElapsedTime;
        EventType = PathEventType.EVENT_NONE;
        CurElapsedTime = 0;
        return left;
    }

    public bool HasBegunAt(int nodeIdx) => nodeIdx == m_NodeIdx;

    /// <summary>Starts the event of a path's node, once, when the fish reaches that node.</summary>
    /// <param name="bValid">False if the event is already over: the node then only counts as reached.</param>
    public void CheckCurrentEvent(int nodeIdx, in LinearNodeData node, bool bValid)
    {
        if (!m_EnableEvent || nodeIdx == m_NodeIdx)
            return;
        m_NodeIdx = nodeIdx;

        var isStay = node.EventType == PathEventType.EVENT_STAY;
        var isTaunt = node.EventType == PathEventType.EVENT_LAUGH && LaughTime > 0;
        if (bValid && (isStay || isTaunt))
        {
            EventType = node.EventType;
            m_StayTimes = node.Times;
        }
    }
}
