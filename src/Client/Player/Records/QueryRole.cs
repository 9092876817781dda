/*
 * Wraps one search result and answers RoleBase's questions straight from the server's record. It
 * adds no setters of its own, and because gold, medals and seat aren't overridden, those getters
 * stay at 0.
 */
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>A player found by a search.</summary>
public sealed class QueryRole(tagQueryRoleInfoClient roleInfo) : RoleBase
{
    public tagQueryRoleInfoClient RoleInfo { get; } = roleInfo;

    public override uint GetUserID() => RoleInfo.dwUserID;

    public override string GetNickName() => RoleInfo.NickName;

    public override ushort GetLevel() => RoleInfo.wLevel;

    public override uint GetFaceID() => RoleInfo.dwFaceID;

    public override bool GetGender() => RoleInfo.bGender;

    public override uint GetAchievementPoint() => RoleInfo.dwAchievementPoint;

    public override byte GetTitleID() => RoleInfo.TitleID;

    public override uint[] GetCharmInfo() => RoleInfo.CharmArray;

    /// <summary>
    /// The record holds the online state as a flag here, whereas RelationRole derives it from a
    /// count of days.
    /// </summary>
    public override bool IsOnline() => RoleInfo.bIsOnline;

    public override string GetIPAddress() => RoleInfo.IPAddress;

    public override byte GetVipLevel() => RoleInfo.VipLevel;

    public override uint GetGameID() => RoleInfo.GameID;
}
