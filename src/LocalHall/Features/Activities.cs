using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>The activities of the configuration tables. Every player takes part in them while they run.</summary>
public sealed class Activities : Feature
{
    public Activities(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_GetRoleActionInfo>(CMD_CL_GetRoleActionInfo, SendAll);
        OnPlayer<CL_Cmd_GetOnceActionInfo>(CMD_CL_GetOnceActionInfo, SendOne);
        OnPlayer<CL_Cmd_GetActionReward>(CMD_CL_GetActionReward, Reward);
    }

    private IEnumerable<tagActionConfig> Running =>
        Hall.Config.m_ActionInfo.m_ActionMap.Values.Where(static config => config.IsInTime());

    /// <summary>
    /// Counts a player's action towards the running activities. His client counts by itself, except for payments, which
    /// are made outside the game: after one, the hall sends it the new value.
    /// </summary>
    public void Count(Player player, EventTargetType deed, uint bind, uint amount)
    {
        foreach (var config in Running.Where(config => config.EventID == (byte)deed))
        {
            var record = RecordOf(player, config);
            var action = new RoleAction(config, record);
            var isCounted = action.Count(deed, bind, amount);
            if (!isCounted)
                continue;
            record.ActionValue = action.Value;
            if (deed == EventTargetType.ET_Recharge)
                player.Send(CMD_LC_GetOnceActionInfo, new LC_Cmd_GetOnceActionInfo { ActionInfo = record });
        }
    }

    /// <summary>The player's progress in an activity. Creates the record if there is none.</summary>
    private static tagRoleActionInfo RecordOf(Player player, tagActionConfig config)
    {
        var records = player.State<Records>().All;
        var record = records.Find(record => record.ActionID == config.ActionID);
        if (record is null)
        {
            record = new() { ActionID = config.ActionID };
            records.Add(record);
        }
        return record;
    }

    private void SendAll(Player player, CL_Cmd_GetRoleActionInfo _)
    {
        tagRoleActionInfo[] records = [.. Running.Select(config => RecordOf(player, config))];
        player.SendList(CMD_LC_GetRoleActionInfo, records, static (states, page) => new LC_Cmd_GetRoleActionInfo
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    private void SendOne(Player player, CL_Cmd_GetOnceActionInfo cmd)
    {
        var config = Running.FirstOrDefault(config => config.ActionID == cmd.ActionID);
        if (config is null)
            return;
        var record = RecordOf(player, config);
        player.Send(CMD_LC_GetOnceActionInfo, new LC_Cmd_GetOnceActionInfo { ActionInfo = record });
    }

    /// <summary>Gives the player the reward for one step of an activity.</summary>
    private void Reward(Player player, CL_Cmd_GetActionReward cmd)
    {
        var config = Running.FirstOrDefault(config => config.ActionID == cmd.ActionID);
        if (config is null)
            return;
        if (!config.EventMap.TryGetValue(cmd.OnceID, out var step))
            return;

        var record = RecordOf(player, config);
        // A step's ID is a single bit. In ActionStates it is set once the player has taken the step's reward.
        var stepBit = cmd.OnceID;
        var isTaken = (record.ActionStates & stepBit) != 0;
        if (record.ActionValue >= step.FinishValue && !isTaken)
        {
            record.ActionStates |= stepBit;
            player.GiveReward(step.RewardID);
            player.Send(CMD_LC_GetActionReward, new LC_Cmd_GetActionReward { ActionID = cmd.ActionID });
        }
        // Must follow the reward: in the other order the client would show the reward twice.
        player.Send(CMD_LC_GetOnceActionInfo, new LC_Cmd_GetOnceActionInfo { ActionInfo = record });
    }

    private sealed class Records
    {
        public List<tagRoleActionInfo> All { get; set; } = [];
    }
}
