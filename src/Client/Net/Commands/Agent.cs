/*
 * Messages that tie a player to a promoter or to the friend who invited him, and that list and pay
 * out the rewards for invitations. Players appear under two kinds of number, user ID and game ID,
 * which must not be mixed up: the bind requests name the sender by the first and the other person
 * by the second.
 */
namespace Dorvane.Client.Net.Commands;

// Promoters (agents), and rewards for inviting friends.

public sealed class CL_Pkt_BindAgent : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public int GameID;
}

/// <summary>
/// Result is a byte and not a bool, so it can tell more than two outcomes apart.
/// </summary>
public sealed class LC_Pkt_BindAgent : NetCmdBase
{
    [TypeInfo(0)] public byte Result;
}

public sealed class CL_Pkt_ConsumeRewardUse : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_ConsumeRewardUse : NetCmdBase
{
    [TypeInfo(0)] public byte byResult;
}

public sealed class LC_Pkt_LoadAgentRelation : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwAgentUserID;
    [TypeInfo(2)] public byte bySelfAgentType;
}

public sealed class CL_Pkt_LoadAgentRelation : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class CL_Pkt_BindInviteRelation : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwGameID_Inviter;
}

public sealed class LC_Pkt_BindInviteRelation : NetCmdBase
{
    [TypeInfo(0)] public byte byResult;
}

public sealed class CL_Pkt_LoadInviteReward : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class tagInviteeInfo
{
    [TypeInfo(0, 17)] public string szNickName = "";

    /// <summary>
    /// Also the index into byTaskSum of LC_Pkt_LoadInviteReward.
    /// </summary>
    [TypeInfo(1)]
    public byte byTaskType; // 0: the invited friend joined; 1, 2: he reached level 10, 30; 3: he bought something

    [TypeInfo(2)]
    public long nTimeCreate; // seconds since 1970
}

public sealed class LC_Pkt_LoadInviteReward : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;

    /// <summary>
    /// Four entries for the task types 0 to 3: byTaskSum[2] == 3 means three rewards to take for
    /// friends who reached level 30.
    /// </summary>
    [TypeInfo(1, 4)]
    public byte[] byTaskSum = []; // for each value of byTaskType, the number of rewards that the player can still take
    [TypeInfo(2)] public ushort wNum;
    [TypeInfo(3, bVarType: true)] public tagInviteeInfo[]? Array;
}

/// <summary>
/// Names no task type, so a client can't ask for one kind of reward alone.
/// </summary>
public sealed class CL_Pkt_TakeInviteReward : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_TakeInviteReward : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 4)] public byte[] Array = [];
}
