using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>
/// A player, with what the server has sent about him. Values that it didn't send are 0, false or empty, and can't be
/// set.
/// </summary>
public abstract class RoleBase
{
    private uint m_MonthUpperSocre;

    /// <summary>The player's current purse. A new one begins each time the server sends his total gold.</summary>
    public Purse Purse { get; private set; } = new();

    /// <summary>The player's state in the running contest; null if he is in none.</summary>
    public tagRoleMonthInfo? RoleMonthInfo { get; private set; }

    public virtual uint GetUserID() => 0;

    public virtual string GetNickName() => "";

    public virtual ushort GetLevel() => 0;

    public virtual uint GetFaceID() => 0;

    public virtual bool GetGender() => false;

    public virtual uint GetGlobel() => 0;

    public virtual void SetGlobel(uint value) { }

    public virtual uint GetMedal() => 0;

    public virtual uint GetAchievementPoint() => 0;

    public virtual byte GetTitleID() => 0;

    public virtual uint[] GetCharmInfo() => [];

    public virtual bool IsOnline() => false;

    public virtual byte GetSeat() => 0;

    public virtual string GetIPAddress() => "";

    public virtual byte GetVipLevel() => 0;

    public virtual uint GetGameID() => 0;

    /// <summary>
    /// Adds a change to the player's gold. The server already counts wins whose coins are still flying on this screen,
    /// and lets the player shoot with them. If the shown gold can't cover a cost, the rest becomes
    /// <see cref="Purse.Debt"/> and is deducted from the next gains.
    /// </summary>
    public void ChangeGlobel(long change)
    {
        var sum = GetGlobel() - Purse.Debt + change;
        Purse.Debt = Math.Max(-sum, 0);
        SetGlobel((uint)Math.Clamp(sum, 0, uint.MaxValue));
    }

    /// <summary>
    /// Starts a new purse when the server has sent the player's total gold. The total includes all earlier wins and
    /// costs, so nothing is owed any more.
    /// </summary>
    public void SettleGlobel() => Purse = new();

    public void SetMonthInfo(tagRoleMonthInfo? value) => RoleMonthInfo = value;

    public byte GetMonthID() => RoleMonthInfo?.bMonthID ?? 0;

    public uint GetMonthIndex() => RoleMonthInfo?.dwIndex ?? 0;

    public void SetMonthIndex(uint value) => RoleMonthInfo?.dwIndex = value;

    public uint GetMonthGlobel() => RoleMonthInfo?.dwMonthGlobel ?? 0;

    public void SetMonthGlobel(uint value) => RoleMonthInfo?.dwMonthGlobel = value;

    public uint GetMonthScore() => RoleMonthInfo?.dwMonthScore ?? 0;

    public void SetMonthScore(uint value) => RoleMonthInfo?.dwMonthScore = value;

    public byte GetMonthAddGlobelNum() => RoleMonthInfo?.wUserAddGlobelNum ?? 0;

    public void SetMonthAddGlobelNum(byte value) => RoleMonthInfo?.wUserAddGlobelNum = value;

    /// <summary>
    /// The contest score of the player who is one rank higher; 0 for the first rank and outside a contest.
    /// </summary>
    public uint GetMonthUpperSocre() => GetMonthID() == 0 ? 0 : m_MonthUpperSocre;

    public void SetMonthUpperSocre(uint value) => m_MonthUpperSocre = value;
}
