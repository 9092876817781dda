using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>Which fish each seat's cannon follows, by client seat. Those that aim by themselves always find the best fish within their reach.</summary>
internal sealed class LockTargets
{
    private readonly bool[] m_IsLocked = new bool[ConstValue.PLAYER_MAX_NUM];
    private readonly ushort[] m_FishID = new ushort[ConstValue.PLAYER_MAX_NUM];

    public bool IsLocked(byte seat) => m_IsLocked[seat];

    public void SetLocked(byte seat, bool isOn) => m_IsLocked[seat] = isOn;

    /// <summary>0 for none.</summary>
    public ushort FishOf(byte seat) => m_FishID[seat];

    public void SetFish(byte seat, ushort fishID) => m_FishID[seat] = fishID;

    public void Clear(byte seat) => (m_IsLocked[seat], m_FishID[seat]) = (false, 0);

    /// <summary>A player changes his seat, and goes on as he did.</summary>
    public void Move(byte from, byte to)
    {
        var (isLocked, fishID) = (m_IsLocked[from], m_FishID[from]);
        Clear(from);
        (m_IsLocked[to], m_FishID[to]) = (isLocked, fishID);
    }

    /// <summary>Lets go of fish that can't be aimed at any more, and looks for new ones.</summary>
    public void Update(SceneFishMgr fish)
    {
        for (byte seat = 0; seat < m_FishID.Length; seat++)
        {
            if (m_FishID[seat] == 0 && !m_IsLocked[seat])
                continue;
            Vector2 muzzle = SceneRuntime.GetLauncherScrStartPos(seat), muzzleInView = SceneRuntime.GetLauncherViewStartPos(seat);
            if (m_FishID[seat] == 0)
                m_FishID[seat] = fish.GetFishBySortGold(muzzle, muzzleInView);
            else if (fish.FindFishByID(m_FishID[seat]) is not { } target || !SceneFishMgr.IsInSight(target, muzzle, muzzleInView))
                m_FishID[seat] = 0;
        }
    }
}
