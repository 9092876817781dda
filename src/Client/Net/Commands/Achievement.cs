/*
 * Messages about the player's achievements: CL_ types carry what the client asks, LC_ types what
 * the server answers or reports. The whole list may arrive in several parts, while a single entry
 * is asked for by its ID. The TypeInfo numbers fix the order in which fields are sent, so both
 * ends must agree on them.
 */
namespace Dorvane.Client.Net.Commands;

// Achievements.

public sealed class CL_Cmd_GetRoleAchievementInfo : NetCmdBase;

public sealed class tagRoleAchievementInfo
{
    [TypeInfo(0)] public byte AchievementID;
    [TypeInfo(1)] public uint AchievementValue;
}

public sealed class LC_Cmd_GetRoleAchievementInfo : NetCmdBase
{
    /// <summary>
    /// Both flags can be set at once: a list that fits into one command is its first and its last
    /// part.
    /// </summary>
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagRoleAchievementInfo[]? Array;
}

public sealed class LC_Cmd_AchievementAllEventFinish : NetCmdBase
{
    [TypeInfo(0)] public byte AchievementID;
}

public sealed class CL_Cmd_GetAchievementReward : NetCmdBase
{
    [TypeInfo(0)] public byte AchievementID;
}

/// <summary>
/// Carries no result flag, only the ID of the achievement.
/// </summary>
public sealed class LC_Cmd_GetAchievementReward : NetCmdBase
{
    [TypeInfo(0)] public byte AchievementID;
}

public sealed class CL_Cmd_GetOnceAchievementInfo : NetCmdBase
{
    [TypeInfo(0)] public byte AchievementID;
}

public sealed class LC_Cmd_GetOnceAchievementInfo : NetCmdBase
{
    [TypeInfo(0)] public tagRoleAchievementInfo AchievementInfo = new();
}

public sealed class LC_Cmd_JoinAchievement : NetCmdBase
{
    [TypeInfo(0)] public byte AchievementID;
}

public sealed class LC_Cmd_DelAchievement : NetCmdBase
{
    [TypeInfo(0)] public byte AchievementID;
}
