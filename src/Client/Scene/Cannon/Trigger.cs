using System.Numerics;
using Dorvane.Engine.Input;

namespace Dorvane.Client.Scene;

/// <summary>The finger on the sea. One that came down on a window's widget is none of the cannon's business.</summary>
public sealed class Trigger : IDisposable
{
    private readonly Touches m_Touches;
    private int? m_Finger;
    private bool m_IsNew;

    public Trigger(Touches touches)
    {
        m_Touches = touches;
        touches.Missed += Take;
    }

    /// <summary>Also for a click that was over within a frame: it fires like any other.</summary>
    public bool IsHeld => m_Finger is not null || m_IsNew;

    /// <summary>In window units.</summary>
    public Vector2 At { get; private set; }

    /// <summary>The cannon has done what the finger wants.</summary>
    public void EndFrame() => m_IsNew = false;

    public void Dispose() => m_Touches.Missed -= Take;

    private void Take(InputEvent input)
    {
        if (input.Kind == InputKind.Press && m_Finger is null)
            (m_Finger, m_IsNew) = (input.Finger, true);
        if (input.Finger != m_Finger)
            return;
        if (input.Kind == InputKind.Release)
            m_Finger = null;
        else
            At = input.At;
    }
}
