/*
 * Wraps the server's record of another player at the table and changes it in place. Unlike the
 * roles for searches and relations, it overrides both gold accessors, so ChangeGlobel and the
 * purse's debt work for it. Its setters only store the value; gains aren't reported as they are in
 * RoleMe.
 */
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Another player at the fish table.</summary>
public sealed class TableRole(tagRemoteRoleInfo roleInfo) : RoleBase
{
    public tagRemoteRoleInfo RoleInfo { get; private set; } = roleInfo;

    public override uint GetUserID() => RoleInfo.dwUserID;

    public override string GetNickName() => RoleInfo.NickName;

    public void SetNickName(string value) => RoleInfo.NickName = value;

    public override ushort GetLevel() => RoleInfo.wLevel;

    public void SetLevel(ushort value) => RoleInfo.wLevel = value;

    public override uint GetFaceID() => RoleInfo.dwFaceID;

    public void SetFaceID(uint value) => RoleInfo.dwFaceID = value;

    public override bool GetGender() => RoleInfo.bGender;

    public void SetGender(bool value) => RoleInfo.bGender = value;

    public override uint GetGlobel() => RoleInfo.dwGlobeNum;

    /// <summary>
    /// ChangeGlobel clamps the sum before it calls this. With 100 shown, a cost of 150 stores 0 and
    /// leaves a debt of 50; a gain of 80 then stores 30. Storing a total from the server doesn't
    /// clear the debt, so SettleGlobel must be called as well.
    /// </summary>
    public override void SetGlobel(uint value) => RoleInfo.dwGlobeNum = value;

    public override uint GetAchievementPoint() => RoleInfo.dwAchievementPoint;

    public void SetAchievementPoint(uint value) => RoleInfo.dwAchievementPoint = value;

    public override byte GetTitleID() => RoleInfo.TitleID;

    public void SetTitleID(byte value) => RoleInfo.TitleID = value;

    public override uint[] GetCharmInfo() => RoleInfo.CharmArray;

    public void SetCharmInfo(uint[] value) => RoleInfo.CharmArray = value;

    public override bool IsOnline() => true;

    public override byte GetSeat() => RoleInfo.SeatID;

    public override string GetIPAddress() => RoleInfo.IPAddress;

    public void SetIPAddress(string value) => RoleInfo.IPAddress = value;

    public override byte GetVipLevel() => RoleInfo.VipLevel;

    public void SetVipLevel(byte value) => RoleInfo.VipLevel = value;

    public void SetIsInMonthCard(bool value) => RoleInfo.IsInMonthCard = value;

    public override uint GetGameID() => RoleInfo.GameID;
}
