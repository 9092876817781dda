using System.Numerics;
using Dorvane.Engine.Input;

namespace Dorvane.Client.Scene;

/// <summary>
/// The finger with which the player aims and fires. A finger that presses a window's widget is ignored.
/// </summary>
public sealed class Trigger : IDisposable
{
    private readonly Touches m_Touches;

    /// <summary>The finger that holds the trigger; null if none does.</summary>
    private int? m_Finger;

    /// <summary>True if a finger has pressed the trigger since the last frame.</summary>
    private bool m_IsNew;

    public Trigger(Touches touches)
    {
        m_Touches = touches;
        touches.Missed += OnTouch;
    }

    /// <summary>
    /// True while the finger is down. A click that was shorter than a frame counts until <see cref="EndFrame"/>, so
    /// that it fires, too.
    /// </summary>
    public bool IsHeld => m_Finger is not null || m_IsNew;

    /// <summary>Position of the finger in window units.</summary>
    public Vector2 At { get; private set; }

    /// <summary>Forgets a click that was shorter than a frame. Called when the cannon has handled the frame.</summary>
    public void EndFrame() => m_IsNew = false;

    public void Dispose() => m_Touches.Missed -= OnTouch;

    private void OnTouch(InputEvent input)
    {
        if (input.Kind == InputKind.Press && m_Finger is null)
        {
            m_Finger = input.Finger;
            m_IsNew = true;
        }
        if (input.Finger != m_Finger)
            return;
        if (input.Kind == InputKind.Release)
            m_Finger = null;
        else
            At = input.At;
    }
}
