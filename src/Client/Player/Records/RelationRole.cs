/*
 * Wraps the server's record of one friend or blocked player. The getters read the record and the
 * setters change that same object in place, so anyone else who holds it sees the change. The
 * setters raise no event, so a caller that wants a display refreshed has to arrange that itself.
 * Gold, medals and seat aren't overridden and stay 0.
 */
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A friend or a blocked player.</summary>
public sealed class RelationRole(tagRoleRelationClient roleInfo) : RoleBase
{
    /// <summary>Sent in place of the days since the player was last online, if he is online now.</summary>
    private const byte OnlineNow = 255;

    public tagRoleRelationClient RoleInfo { get; } = roleInfo;

    public override uint GetUserID() => RoleInfo.dwDestRoleID;

    public override string GetNickName() => RoleInfo.DestNickName;

    public void SetNickName(string value) => RoleInfo.DestNickName = value;

    public override ushort GetLevel() => RoleInfo.wLevel;

    public void SetLevel(ushort value) => RoleInfo.wLevel = value;

    public override uint GetFaceID() => RoleInfo.dwFaceID;

    public void SetFaceID(uint value) => RoleInfo.dwFaceID = value;

    public override bool GetGender() => RoleInfo.bGender;

    public void SetGender(bool value) => RoleInfo.bGender = value;

    public override uint GetAchievementPoint() => RoleInfo.dwAchievementPoint;

    public void SetAchievementPoint(uint value) => RoleInfo.dwAchievementPoint = value;

    public override byte GetTitleID() => RoleInfo.TitleID;

    public void SetTitleID(byte value) => RoleInfo.TitleID = value;

    public override uint[] GetCharmInfo() => RoleInfo.CharmArray;

    public void SetCharmInfo(uint[] value) => RoleInfo.CharmArray = value;

    /// <summary>
    /// A count of days only while IsOnline is false; 255 is a mark, not a number of days.
    /// </summary>
    public byte GetLeaveOnlineDay() => RoleInfo.bDiffDay;

    /// <summary>
    /// Also switches the online state, which has no flag of its own: 255 makes IsOnline true, while
    /// 3 makes the player offline and last seen three days ago.
    /// </summary>
    public void SetLeaveOnlineDay(byte value) => RoleInfo.bDiffDay = value;

    public void SetRelationType(byte value) => RoleInfo.bRelationType = value;

    public override bool IsOnline() => RoleInfo.bDiffDay == OnlineNow;

    public override string GetIPAddress() => RoleInfo.IPAddress;

    public void SetIPAddress(string value) => RoleInfo.IPAddress = value;

    public override byte GetVipLevel() => RoleInfo.VipLevel;

    public void SetVipLevel(byte value) => RoleInfo.VipLevel = value;

    public void SetIsInMonthCard(bool value) => RoleInfo.IsInMonthCard = value;

    public override uint GetGameID() => RoleInfo.GameID;
}
