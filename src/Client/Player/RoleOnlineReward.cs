using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// Rewards for being online long enough today. The player's record contains the minutes, and one bit for each reward
/// that he has taken.
/// </summary>
public sealed class RoleOnlineReward : RoleManager
{
    private const int Bits = 32;

    public RoleOnlineReward() => On<LC_Cmd_GetOnlineReward>(CMD_LC_GetOnlineReward, OnReward);

    private static OrderedDictionary<byte, tagOnceOnlienReward> All =>
        FishConfig.Instance.m_OnlineRewardConfig.m_OnlineRewardMap;

    /// <summary>
    /// The first reward that the player hasn't taken, even if he can't take it yet; null if he has taken all.
    /// </summary>
    public tagOnceOnlienReward? FindValiedReward() => All.Values.FirstOrDefault(static reward => !IsTaken(reward.ID));

    public bool GetOnlineReward(byte id)
    {
        if (!IsCanGetReward(id))
            return false;
        return Send(CMD_CL_GetOnlineReward, new CL_Cmd_GetOnlineReward { ID = id });
    }

    /// <summary>Whether the player can take this reward. If not, he is told why.</summary>
    public bool IsCanGetReward(byte id)
    {
        if (id is 0 or > Bits)
            return Fail(UOM_OnlineReward_GetReward_Failed_1);
        if (!All.TryGetValue(id, out var reward))
            return Fail(UOM_OnlineReward_GetReward_Failed_2);
        if (Me.GetOnlineMin() < reward.OnlineMin)
            return Fail(UOM_OnlineReward_GetReward_Failed_3);
        if (IsTaken(id))
            return Fail(UOM_OnlineReward_GetReward_Failed_4);
        return true;
    }

    private static void OnReward(LC_Cmd_GetOnlineReward cmd)
    {
        Tell(cmd.Result ? UOM_OnlineReward_GetReward_Sucess : UOM_OnlineReward_GetReward_Failed_5);
        if (!cmd.Result)
            return;
        Me.SetOnlineRewardStates(cmd.States);
        Raise(new tagOnlineRewardOnceChangeEvent(cmd.RewardID));
    }

    private static bool IsTaken(byte id) => ((Me.GetOnlineRewardStates() >> (id - 1)) & 1) != 0;
}
