using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A player, whatever the server told of him. What it did not tell is 0, false or empty, and cannot be set.</summary>
public abstract class RoleBase
{
    private uint m_MonthUpperSocre;

    /// <summary>A new one with each true sum that the server tells.</summary>
    public Purse Purse { get; private set; } = new();

    /// <summary>His standing in the running contest, null outside one.</summary>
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
    /// Books a change of the gold at the table. The server knows of wins whose coins still fly here, and lets the player shoot for them already:
    /// what his shown gold can't cover is owed, and taken off what comes next.
    /// </summary>
    public void ChangeGlobel(long change)
    {
        var sum = GetGlobel() - Purse.Debt + change;
        Purse.Debt = Math.Max(-sum, 0);
        SetGlobel((uint)Math.Clamp(sum, 0, uint.MaxValue));
    }

    /// <summary>The server has told the true sum: nothing is owed any more, and all wins before it are in it.</summary>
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

    /// <summary>The score of the place above.</summary>
    public uint GetMonthUpperSocre() => GetMonthID() == 0 ? 0 : m_MonthUpperSocre;
    public void SetMonthUpperSocre(uint value) => m_MonthUpperSocre = value;
}
