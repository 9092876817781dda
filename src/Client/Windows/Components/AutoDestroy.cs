using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Drops its node after some time.</summary>
public sealed class AutoDestroy : Behaviour
{
    private float m_DeadTime = float.MaxValue;
    private Action? m_EndFunc;

    /// <summary>
    /// Sets the seconds from now until the node is dropped, and an action that is called right before.
    /// </summary>
    public void SetDeadTime(float time, Action? func = null)
    {
        m_DeadTime = time;
        m_EndFunc = func;
    }

    protected override void Update(float seconds)
    {
        m_DeadTime -= seconds;
        if (m_DeadTime > 0)
            return;
        m_EndFunc?.Invoke();
        Node.Drop();
    }
}
