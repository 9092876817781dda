/*
 * Counts the seconds that each player in the hall is online, in a record of the current day, and
 * adds each full minute to Role.OnlineMin, against which Reward checks a claim.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Rewards for the minutes that a player has been online on one day.</summary>
internal sealed class OnlineRewards : Feature
{
    private const int Minute = 60;

    public OnlineRewards(Hall hall)
        : base(hall)
    {
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                var stay = player.Today<Stay>();
                stay.Seconds++;
                // Seconds was raised just before, so a new record doesn't count as a minute: 59
                // adds nothing, 60 adds the first.
                if (stay.Seconds % Minute == 0)
                    player.Role.OnlineMin++;
            }
        });
        OnPlayer<CL_Cmd_GetOnlineReward>(CMD_CL_GetOnlineReward, Reward);
    }

    private void Reward(Player player, CL_Cmd_GetOnlineReward cmd)
    {
        var role = player.Role;
        // ID 1 has bit 0 and ID 3 has bit 2, so states of 5 mean that both were taken.
        var rewardBit = 1u << (cmd.ID - 1);
        var isTaken = (role.OnlineRewardStates & rewardBit) != 0;
        var reward = Hall.Config.m_OnlineRewardConfig.m_OnlineRewardMap.GetValueOrDefault(cmd.ID);
        var isReached = reward is not null && role.OnlineMin >= reward.OnlineMin;
        var isDue = isReached && !isTaken;
        if (isDue)
        {
            role.OnlineRewardStates |= rewardBit;
            player.GiveReward(reward!.RewardID);
        }
        // A refused claim is answered too, with its states unchanged.
        player.Send(CMD_LC_GetOnlineReward, new LC_Cmd_GetOnlineReward
        {
            RewardID = cmd.ID,
            States = role.OnlineRewardStates,
            Result = isDue,
        });
    }

    private sealed class Stay
    {
        public int Seconds { get; set; }
    }
}
