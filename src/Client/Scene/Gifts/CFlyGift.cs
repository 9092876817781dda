using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>A gift in flight: it spins from one player to another and bursts there.</summary>
internal sealed class CFlyGift
{
    private const float FlySeconds = 0.8f;
    private const float LifeSeconds = 3.5f;
    private const float BombSeconds = 1.25f;

    private readonly CLineMove m_Path;
    private readonly Node m_Fly;
    private readonly Node m_Effect;
    private float m_Time;
    private float m_Turn;

    /// <summary>True if the gift is a bomb that hasn't exploded yet.</summary>
    private bool m_IsBomb;

    /// <param name="destSeat">Client seat of the receiver, to mirror the effect for his side of the table; null in a
    /// game with its own seat positions.</param>
    /// <param name="layer">Window layer in which the gift is shown.</param>
    public CFlyGift(
        Node fly,
        Node effect,
        string icon,
        Vector2 from,
        Vector2 to,
        byte? destSeat,
        bool isBomb,
        PanleLayer layer
    )
    {
        var parent = SceneObjMgr.Instance.m_UIPanelTransform;
        m_IsBomb = isBomb;
        m_Effect = effect.CopyUnder(parent);
        m_Effect.Place = new(to, 0);
        m_Effect.Shown = false;

        // The effect is drawn for the seat at the bottom right: mirror its offset for the others.
        var effectPicture = m_Effect[0];
        var isAtLeft = destSeat is 0 or 3;
        var isAtTop = destSeat is 2 or 3;
        var mirroring = new Vector3(isAtLeft ? -1 : 1, isAtTop ? -1 : 1, 1);
        effectPicture.Place *= mirroring;
        m_Path = new(from, to + effectPicture.Place.AsVector2(), delaySeconds: 0, FlySeconds);
        m_Fly = fly.CopyUnder(parent);
        m_Fly[0].Need<Sprite>().Name = icon;
        m_Fly.Place = new(from, 0);
        Utility.SetPanelLayer(m_Fly, layer);
        Utility.SetPanelLayer(m_Effect, layer);
    }

    /// <returns>True when the gift's effect has ended.</returns>
    public bool Update(float delta)
    {
        m_Time += delta;
        if (m_IsBomb && m_Time > BombSeconds)
        {
            m_IsBomb = false;
            SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_BOMB);
        }

        var isFlying = m_Fly.Shown;
        if (isFlying)
        {
            m_Fly.Place = new(m_Path.Update(delta), 0);
            m_Turn -= MathF.Tau * delta;
            m_Fly.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, m_Turn);
            m_Fly.Shown = !m_Path.IsEnd;
            m_Effect.Shown = m_Path.IsEnd;
        }

        return m_Time > LifeSeconds;
    }

    public void Destroy()
    {
        m_Fly.Drop();
        m_Effect.Drop();
    }
}
