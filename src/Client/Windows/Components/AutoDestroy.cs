using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Drops its node after a while.</summary>
public sealed class AutoDestroy : Behaviour
{
    private float m_DeadTime = float.MaxValue;
    private Action? m_EndFunc;

    /// <summary>The time counts from now on; the action runs right before the end.</summary>
    public void SetDeadTime(float time, Action? func = null) => (m_DeadTime, m_EndFunc) = (time, func);

    protected override void Update(float seconds)
    {
        m_DeadTime -= seconds;
        if (m_DeadTime > 0)
            return;
        m_EndFunc?.Invoke();
        Node.Drop();
    }
}
