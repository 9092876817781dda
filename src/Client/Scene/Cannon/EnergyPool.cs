using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>
/// The energy that one kind of cannon has collected. Firing its laser uses all of it and starts a cooldown.
/// </summary>
public sealed class EnergyPool(LauncherData kind)
{
    private float m_CoolDownLeft;

    public int CurEnergy { get; private set; }

    /// <summary>How full the pool is, from 0 to 1.</summary>
    public float FillAmount { get; private set; }

    public bool Full => FillAmount >= 1;

    public bool LaserCDState => m_CoolDownLeft > 0;

    /// <param name="rate">The current bullet rate: the higher it is, the more energy a full pool needs.</param>
    public void UpdateEnergyPool(int energy, ushort rate)
    {
        var full = kind.Energy * rate;
        CurEnergy = energy;
        // A cannon that needs no energy always has a full pool.
        FillAmount = full > 0 ? Math.Clamp((float)energy / full, 0, 1) : 1;
    }

    public void UseLaser()
    {
        m_CoolDownLeft = kind.LaserCDTime;
        CurEnergy = 0;
        FillAmount = 0;
    }

    public void Update(float delta) => m_CoolDownLeft = Math.Max(0, m_CoolDownLeft - delta);
}
