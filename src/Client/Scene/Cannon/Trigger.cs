using System.Numerics;
using Dorvane.Engine.Input;

namespace Dorvane.Client.Scene;

/// <summary>The finger on the sea. One that came down on a window's widget is none of the cannon's business.</summary>
public sealed class Trigger : IDisposable
{
    private readonly Touches m_Touches;
    private int? m_Finger;

    public Trigger(Touches touches)
    {
        m_Touches = touches;
        touches.Missed += Take;
    }

    public bool IsHeld => m_Finger is not null;

    /// <summary>In window units.</summary>
    public Vector2 At { get; private set; }

    public void Dispose() => m_Touches.Missed -= Take;

    private void Take(InputEvent input)
    {
        if (input.Kind == InputKind.Press)
            m_Finger ??= input.Finger;
        if (input.Finger != m_Finger)
            return;
        At = input.At;
        if (input.Kind == InputKind.Release)
            m_Finger = null;
    }
}
