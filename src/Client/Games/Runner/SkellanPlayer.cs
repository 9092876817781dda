using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Runner;

/// <summary>
/// The penguin that the player steers. A press pushes it up, holding keeps lifting it, letting go stops it, and gravity
/// pulls it down.
/// </summary>
public sealed class SkellanPlayer
{
    /// <summary>
    /// Collision radius of the penguin alone. The bubble around it doesn't collide, or some gaps would be too narrow to
    /// pass.
    /// </summary>
    private const float Radius = 32;

    private readonly tagSkellanConfig m_Config;
    private readonly Body m_Body;
    private readonly Vector2 m_FirstTrans;
    private bool m_IsPressed;
    private bool m_IsReleased;
    private bool m_IsHeld;

    public SkellanPlayer(tagSkellanConfig config, Bodies bodies, Vector2 place)
    {
        m_Config = config;
        m_FirstTrans = place;
        m_Body = new("Player", place, Radius) { IsFree = true, Gravity = config.PlayerGravityScale };
        bodies.Add(m_Body);
        m_Body.Touched += _ => Touched?.Invoke();
        SetRigidbodyActive(false);
    }

    /// <summary>The penguin has touched an obstacle.</summary>
    public event Action? Touched;

    public Vector2 Place => m_Body.Seen;

    /// <summary>Vertical speed in units a second; positive when the penguin rises.</summary>
    public float Rise => m_Body.Speed.Y;

    /// <summary>Switches physics on or off. Without physics the penguin stays where it is.</summary>
    public void SetRigidbodyActive(bool active)
    {
        m_Body.IsOn = active;
        m_Body.Speed = default;
    }

    public void ResetPlayer()
    {
        SetRigidbodyActive(false);
        m_Body.Place = m_FirstTrans;
        m_IsHeld = false;
    }

    public void OnJump()
    {
        m_Body.Speed = default;
        m_Body.Push(new(0, m_Config.MouseUpForce));
    }

    /// <summary>Records a press or a release. It takes effect in the next frame.</summary>
    public void Touch(bool isDown)
    {
        m_IsPressed |= isDown;
        m_IsReleased |= !isDown;
    }

    /// <summary>
    /// Applies the recorded presses and releases to the penguin's speed, once for each frame of a run.
    /// </summary>
    public void UpdateMovement(float delta)
    {
        if (m_IsPressed)
        {
            m_IsHeld = true;
            OnJump();
        }
        if (m_IsReleased)
        {
            m_IsHeld = false;
            m_Body.Speed = default;
        }
        if (m_IsHeld)
        {
            var lift = m_Config.UpSpeedAdd * Stage.UnitsOfWorld * delta;
            m_Body.Speed += new Vector2(0, lift);
        }
        ForgetTouches();
    }

    /// <summary>
    /// Discards the recorded presses and releases, for instance while the run is paused. After a release, the penguin
    /// is no longer lifted.
    /// </summary>
    public void ForgetTouches()
    {
        m_IsHeld &= !m_IsReleased;
        m_IsPressed = false;
        m_IsReleased = false;
    }
}
