/*
 * Supplies the shared goal logic in Goals with what is particular to daily tasks: rules from the
 * configuration, progress values, reward flags and the messages to send. Client requests for the
 * list, for one task or for a reward go to SendAll, SendProgress and Reward. Progress lives in
 * state that belongs to the current day, while the flags of taken rewards are read from the
 * player's role record.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Daily goals.</summary>
internal sealed class Tasks : Goals
{
    private Dictionary<byte, Rule>? m_Rules;

    public Tasks(Hall hall)
        : base(hall, RoleMessageType.RMT_Task)
    {
        OnPlayer<CL_Cmd_GetRoleTaskInfo>(CMD_CL_GetRoleTaskInfo, (player, _) => SendAll(player));
        OnPlayer<CL_Cmd_GetOnceTaskInfo>(CMD_CL_GetOnceTaskInfo, (player, cmd) => SendProgress(player, cmd.TaskID));
        OnPlayer<CL_Cmd_GetTaskReward>(CMD_CL_GetTaskReward, (player, cmd) => Reward(player, cmd.TaskID));
    }

    /// <summary>
    /// Built from the configuration on first use and then kept, so later changes to the task map
    /// don't show here. ToDictionary throws if two tasks share a TaskID.
    /// </summary>
    protected override IReadOnlyDictionary<byte, Rule> Rules =>
        m_Rules ??= Hall.Config.m_TaskInfo.m_TaskMap.Values.ToDictionary(static task => task.TaskID, RuleOf);

    protected override int MostAtOnce => Hall.Config.m_TaskInfo.m_MaxJoinTaskSum;

    protected override Dictionary<byte, uint> ProgressOf(Player player) => player.Today<Progress>().Values;

    protected override int256 TakenRewardsOf(Player player) => player.Role.TaskStates;

    protected override void SendNew(Player player, byte id) =>
        player.Send(CMD_LC_JoinTask, new LC_Cmd_JoinTask { TaskID = id });

    protected override void SendProgress(Player player, byte id, uint value) =>
        player.Send(CMD_LC_GetOnceTaskInfo, new LC_Cmd_GetOnceTaskInfo
        {
            TaskInfo = new() { TaskID = id, TaskValue = value },
        });

    protected override void SendFinished(Player player, byte id) =>
        player.Send(CMD_LC_TaskAllEventFinish, new LC_Cmd_TaskAllEventFinish { TaskID = id });

    protected override void SendTaken(Player player, byte id) =>
        player.Send(CMD_LC_ChangeRoleTaskStates, new LC_Cmd_ChangeRoleTaskStates { Index = id, States = true });

    protected override void SendRewardReply(Player player, byte id) =>
        player.Send(CMD_LC_GetTaskReward, new LC_Cmd_GetTaskReward { TaskID = id });

    /// <summary>
    /// Gives the player his open tasks. If a new day has begun while he is online, sends the whole list, which replaces
    /// yesterday's on the client.
    /// </summary>
    protected override void GiveOpenGoals(Player player, bool isTold = true)
    {
        var today = player.Today<Progress>();
        // On the day's first call HasBegun is still false, so the base is told to stay silent and
        // SendAll below sends one complete list instead. On later calls the base gets isTold
        // unchanged and no list follows. The base runs first so that the list is read after the
        // open tasks have been given.
        base.GiveOpenGoals(player, isTold && today.HasBegun);
        if (isTold && !today.HasBegun)
            SendAll(player);
        // Set even when isTold is false: a silent first call also uses up the day's full list.
        today.HasBegun = true;
    }

    private static Rule RuleOf(tagTaskConfig task) =>
        new(task.TaskID, task.TaskEventInfo, Before: task.UpperTaskID, task.JoinLevel, task.RewardID);

    private void SendAll(Player player)
    {
        var tasks = UnrewardedGoals(player).Select(static task =>
            new tagRoleTaskInfo { TaskID = task.ID, TaskValue = task.Value }
        );
        // Sum counts the tasks in this page, not in the whole list.
        player.SendList(CMD_LC_GetRoleTaskInfo, [.. tasks], static (states, page) => new LC_Cmd_GetRoleTaskInfo
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    private sealed class Progress
    {
        public bool HasBegun { get; set; }

        public Dictionary<byte, uint> Values { get; } = [];
    }
}
