using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Runner;

/// <summary>The figure that flies as long as the finger is wise: a press lifts it, holding keeps it in the air, letting go stops it dead, and weight does the rest.</summary>
public sealed class SkellanPlayer
{
    /// <summary>The penguin's. Its bubble gives way, else some gaps would be too narrow for anybody.</summary>
    private const float Radius = 32;

    private readonly tagSkellanConfig m_Config;
    private readonly Body m_Body;
    private readonly Vector2 m_FirstTrans;
    private bool m_IsPressed;
    private bool m_IsReleased;
    private bool m_IsHeld;

    public SkellanPlayer(tagSkellanConfig config, Bodies bodies, Vector2 place)
    {
        (m_Config, m_FirstTrans) = (config, place);
        m_Body = bodies.Add(new("Player", place, Radius) { IsFree = true, Gravity = config.PlayerGravityScale });
        m_Body.Touched += _ => Touched?.Invoke();
        SetRigidbodyActive(false);
    }

    /// <summary>It has met something.</summary>
    public event Action? Touched;

    public Vector2 Place => m_Body.Seen;

    /// <summary>Units a second.</summary>
    public float Rise => m_Body.Speed.Y;

    /// <summary>Off, it hangs where it is.</summary>
    public void SetRigidbodyActive(bool active) => (m_Body.IsOn, m_Body.Speed) = (active, default);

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

    /// <summary>The finger. It counts in the next frame.</summary>
    public void Touch(bool isDown)
    {
        m_IsPressed |= isDown;
        m_IsReleased |= !isDown;
    }

    /// <summary>A frame of a run.</summary>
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
            m_Body.Speed += new Vector2(0, m_Config.UpSpeedAdd * Stage.UnitsOfWorld * delta);
        ForgetTouches();
    }

    /// <summary>Nothing flies: what the finger did means nothing, only that it is gone.</summary>
    public void ForgetTouches()
    {
        m_IsHeld &= !m_IsReleased;
        (m_IsPressed, m_IsReleased) = (false, false);
    }
}
