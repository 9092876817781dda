using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Somebody whom a search found.</summary>
public sealed class QueryRole(tagQueryRoleInfoClient roleInfo) : RoleBase
{
    public tagQueryRoleInfoClient RoleInfo { get; } = roleInfo;

    public override uint GetUserID() => RoleInfo.dwUserID;
    public override void SetUserID(uint value) => RoleInfo.dwUserID = value;
    public override string GetNickName() => RoleInfo.NickName;
    public override void SetNickName(string value) => RoleInfo.NickName = value;
    public override ushort GetLevel() => RoleInfo.wLevel;
    public override void SetLevel(ushort value) => RoleInfo.wLevel = value;
    public override uint GetFaceID() => RoleInfo.dwFaceID;
    public override void SetFaceID(uint value) => RoleInfo.dwFaceID = value;
    public override bool GetGender() => RoleInfo.bGender;
    public override void SetGender(bool value) => RoleInfo.bGender = value;
    public override uint GetAchievementPoint() => RoleInfo.dwAchievementPoint;
    public override void SetAchievementPoint(uint value) => RoleInfo.dwAchievementPoint = value;
    public override byte GetTitleID() => RoleInfo.TitleID;
    public override void SetTitleID(byte value) => RoleInfo.TitleID = value;
    public override uint[] GetCharmInfo() => RoleInfo.CharmArray;
    public override void SetCharmInfo(uint[] value) => RoleInfo.CharmArray = value;
    public override bool IsOnline() => RoleInfo.bIsOnline;
    public override void SetIsOnline(bool value) => RoleInfo.bIsOnline = value;
    public override string GetIPAddress() => RoleInfo.IPAddress;
    public override void SetIPAddress(string value) => RoleInfo.IPAddress = value;
    public override byte GetVipLevel() => RoleInfo.VipLevel;
    public override void SetVipLevel(byte value) => RoleInfo.VipLevel = value;
    public override bool GetIsInMonthCard() => RoleInfo.IsInMonthCard;
    public override void SetIsInMonthCard(bool value) => RoleInfo.IsInMonthCard = value;
    public override uint GetGameID() => RoleInfo.GameID;
}
