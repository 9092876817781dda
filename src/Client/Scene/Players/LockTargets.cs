namespace Dorvane.Client.Scene;

/// <summary>
/// The fish that each cannon follows, by client seat. While a seat's lock is on, its cannon automatically targets the
/// best fish within reach.
/// </summary>
internal sealed class LockTargets
{
    private readonly bool[] m_IsLocked = new bool[ConstValue.PLAYER_MAX_NUM];
    private readonly ushort[] m_FishID = new ushort[ConstValue.PLAYER_MAX_NUM];

    public bool IsLocked(byte seat) => m_IsLocked[seat];

    public void SetLocked(byte seat, bool isOn) => m_IsLocked[seat] = isOn;

    /// <summary>Returns the ID of the fish that the seat's cannon follows; 0 for none.</summary>
    public ushort FishOf(byte seat) => m_FishID[seat];

    public void SetFish(byte seat, ushort fishID) => m_FishID[seat] = fishID;

    public void Clear(byte seat)
    {
        m_IsLocked[seat] = false;
        m_FishID[seat] = 0;
    }

    /// <summary>Moves lock and target along when a player changes his seat.</summary>
    public void Move(byte from, byte to)
    {
        var isLocked = m_IsLocked[from];
        var fishID = m_FishID[from];
        Clear(from);
        m_IsLocked[to] = isLocked;
        m_FishID[to] = fishID;
    }

    /// <summary>
    /// Drops targets that can't be aimed at any more, and finds new ones for cannons whose lock is on.
    /// </summary>
    public void Update(SceneFishMgr fish)
    {
        for (byte seat = 0; seat < m_FishID.Length; seat++)
        {
            if (m_FishID[seat] == 0 && !m_IsLocked[seat])
                continue;

            var muzzle = SceneRuntime.GetLauncherScrStartPos(seat);
            var muzzleInView = SceneRuntime.GetLauncherViewStartPos(seat);
            if (m_FishID[seat] == 0)
            {
                m_FishID[seat] = fish.GetFishBySortGold(muzzle, muzzleInView);
                continue;
            }

            var target = fish.FindFishByID(m_FishID[seat]);
            if (target is null || !SceneFishMgr.IsInSight(target, muzzle, muzzleInView))
                m_FishID[seat] = 0;
        }
    }
}
