using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The picture of a cannon at its seat. It turns, recoils and flashes with each shot, and its lights blink while it
/// rests.
/// </summary>
public sealed class GunBarrel
{
    private const float LightDotInterval = 0.2f;

    /// <summary>
    /// After each shot, the ball in the muzzle is hidden for BallDelay seconds. Then it rises from BallDepth units
    /// below, at BallSpeed units per second.
    /// </summary>
    private const float BallDelay = 0.1f;
    private const float BallDepth = 20;
    private const float BallSpeed = 150;

    private const float Kick = 24;
    private const float FlashSeconds = 0.1f;

    [At("Base")] private readonly Sprite m_Base = null!;
    [At("Barrel")] private readonly Node m_BaseTransform = null!;
    [At("Barrel/Handle")] private readonly Node m_HandleObj = null!;
    [At("Barrel/Handle/Body")] private readonly Sprite m_Body = null!;
    [At("Barrel/Handle/Lightdot{0}", 3)] private readonly Node[] m_BarrelLightdot = null!;
    [At("Barrel/Handle/Muzzle/MuzzleEft")] private readonly Node m_MuzzleEftTrans = null!;
    [At("Barrel/Fire")] private readonly Sprite m_Effect = null!;
    [At("Barrel/BulletDirAndPos")] private readonly Node m_Muzzle = null!;
    [At("Barrel/BulletDirAndCnter")] private readonly Node m_Center = null!;

    /// <summary>Length of a recoil in seconds, and seconds since the last one began.</summary>
    private float m_AnimInterval;
    private float m_AnimTimes;

    /// <summary>Seconds since another light was switched on, and the index of the light that is on.</summary>
    private float m_LightDotDelay;
    private int m_LightDotFlag;
    private float m_BallHeight;

    public GunBarrel(Node gun) => Lookup.Bind(this, gun);

    /// <summary>True while the recoil is shown.</summary>
    public bool IsPlayAnim => m_AnimTimes < m_AnimInterval;

    /// <summary>The point around which the cannon turns, in window units.</summary>
    public Vector2 GunPivot => Stage.PlaceOf(m_Center);

    /// <summary>Current position of the muzzle, in window units.</summary>
    public Vector2 Muzzle => Stage.PlaceOf(m_Muzzle);

    public void Reset(byte kind)
    {
        m_Base.Name = $"Table/cannon_{kind}_base";
        m_Body.Name = $"Table/cannon_{kind}_barrel";
        m_Effect.Name = $"Glow/flash_{kind}";
        m_AnimInterval = LauncherSetting.Instance.LauncherDataList[kind].Interval / 2;
        m_AnimTimes = m_AnimInterval;
        ShowKick();
    }

    public void UpdateAngle(float degrees) =>
        m_BaseTransform.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, degrees * MathF.PI / 180);

    /// <summary>Starts the recoil of a shot. A recoil that is still being shown starts again.</summary>
    public void PlayAnimation()
    {
        m_AnimTimes = 0;
        m_BallHeight = -BallDepth;
    }

    public void Update(float delta)
    {
        if (IsPlayAnim)
        {
            m_AnimTimes += delta;
            ShowKick();
        }

        UpdateBall(delta);
        UpdateLights(delta);
    }

    /// <summary>Lets the ball in the muzzle rise to its place, some time after a shot.</summary>
    private void UpdateBall(float delta)
    {
        var isShown = !IsPlayAnim || m_AnimTimes >= BallDelay;
        if (isShown)
            m_BallHeight = Math.Min(0, m_BallHeight + BallSpeed * delta);
        m_MuzzleEftTrans.Shown = isShown;
        m_MuzzleEftTrans.Place = new(0, m_BallHeight, 0);
    }

    /// <summary>Switches the lights on the barrel on, one after the other. During the recoil all are off.</summary>
    private void UpdateLights(float delta)
    {
        m_LightDotDelay += delta;
        if (m_LightDotDelay >= LightDotInterval)
        {
            m_LightDotDelay = 0;
            m_LightDotFlag = (m_LightDotFlag + 1) % m_BarrelLightdot.Length;
        }
        for (var i = 0; i < m_BarrelLightdot.Length; i++)
            m_BarrelLightdot[i].Shown = i == m_LightDotFlag && !IsPlayAnim;
    }

    /// <summary>Shows the recoil and the flash: the barrel jumps back at once, and slides forward slowly.</summary>
    private void ShowKick()
    {
        // The fraction of the recoil that is still to be shown.
        var remaining = IsPlayAnim ? 1 - m_AnimTimes / m_AnimInterval : 0;
        var back = remaining * remaining;
        m_HandleObj.Place = new(0, -Kick * back, 0);
        m_HandleObj.Scale = new(1 + 0.08f * back, 1 - 0.1f * back, 1);

        var flash = m_AnimTimes / FlashSeconds;
        m_Effect.Node.Shown = IsPlayAnim && flash < 1;
        m_Effect.Node.Scale = new(0.75f + 0.4f * flash);
        m_Effect.Node.Alpha = Math.Clamp(1 - flash * flash, 0, 1);
    }
}
