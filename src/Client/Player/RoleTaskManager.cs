/*
 * Keeps the player's task list in step with the server. The constructor subscribes to the server's
 * commands, and their handlers change the one shared GoalList and raise events for the windows.
 * Requests only go out: taking a reward or asking for a task changes nothing here until the answer
 * comes back through a handler.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The player's daily tasks.</summary>
public sealed class RoleTaskManager : RoleManager
{
    /// <summary>
    /// The lambdas are static because a field initializer can't use the instance. An ID that the
    /// configuration lacks gives null event info instead of an exception.
    /// </summary>
    private readonly GoalList m_TaskMap = new(
        "task",
        static id => FishConfig.Instance.m_TaskInfo.m_TaskMap.GetValueOrDefault(id)?.TaskEventInfo,
        static () => Send(CMD_CL_GetRoleTaskInfo, new CL_Cmd_GetRoleTaskInfo()),
        static id => Raise(new tagOnceTaskChangeEvent(id))
    );

    public RoleTaskManager()
    {
        On<LC_Cmd_GetRoleTaskInfo>(CMD_LC_GetRoleTaskInfo, HandleTasks);
        On<LC_Cmd_TaskAllEventFinish>(CMD_LC_TaskAllEventFinish, HandleFinished);
        On<LC_Cmd_GetTaskReward>(CMD_LC_GetTaskReward, HandleReward);
        On<LC_Cmd_GetOnceTaskInfo>(CMD_LC_GetOnceTaskInfo, cmd =>
            m_TaskMap.SetValue(cmd.TaskInfo.TaskID, cmd.TaskInfo.TaskValue)
        );
        On<LC_Cmd_JoinTask>(CMD_LC_JoinTask, cmd => m_TaskMap.AddNew(cmd.TaskID));
        On<LC_Cmd_DelTask>(CMD_LC_DelTask, cmd => m_TaskMap.Remove(cmd.TaskID));
        On<LC_Cmd_ClearTask>(CMD_LC_ClearTask, HandleClear);
    }

    /// <summary>Returns the tasks. Null until the server has sent all of them; the first call asks for them.</summary>
    public IReadOnlyDictionary<byte, Goal>? GetTaskArray() => m_TaskMap.Get();

    public Goal? GetTask(byte id) => m_TaskMap.Find(id);

    /// <summary>Whether the player has taken the task's reward today.</summary>
    public bool GetTaskIsFinish(byte id) => int256Function.GetBitStates(Me.GetTaskStates(), id);

    /// <summary>
    /// Checks the list before it sends anything: an unknown task and an unfinished one each fail
    /// with their own message. The task stays in the list until HandleReward gets the answer.
    /// </summary>
    public bool GetTaskReward(byte id) =>
        GetTask(id) switch
        {
            null => Fail(UOM_Task_GetReward_Failed_1),
            { IsFinished: false } => Fail(UOM_Task_GetReward_Failed_2),
            _ => Send(CMD_CL_GetTaskReward, new CL_Cmd_GetTaskReward { TaskID = id }),
        };

    public void SendGetTaskInfoByServer(byte id) =>
        Send(CMD_CL_GetOnceTaskInfo, new CL_Cmd_GetOnceTaskInfo { TaskID = id });

    public void OnHandleEvent(EventTargetType eventID, uint bindParam, uint param) =>
        m_TaskMap.CountEvent(eventID, bindParam, param);

    public override void OnClear() => m_TaskMap.Clear();

    /// <summary>
    /// Clears first, so that a listener that reads the tasks during the event doesn't get the old
    /// ones. OnClear alone raises no event.
    /// </summary>
    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagTaskChangeEvent());
    }

    /// <summary>Stores a page of the tasks.</summary>
    private void HandleTasks(LC_Cmd_GetRoleTaskInfo cmd)
    {
        // Only the first Sum records count: with Sum 3 and an array of 5, the last two are
        // ignored. A null array counts as an empty page, which still goes to AddPage because its
        // states may end the list.
        var records = (cmd.Array ?? []).Take(cmd.Sum);
        var page = records.Select(static record => (record.TaskID, record.TaskValue));
        var isLastPage = m_TaskMap.AddPage(cmd.States, page);
        if (isLastPage)
            Raise(new tagTaskChangeEvent());
    }

    private void HandleFinished(LC_Cmd_TaskAllEventFinish cmd)
    {
        var isKnown = m_TaskMap.Finish(cmd.TaskID);
        // A task that isn't in the list is requested singly; its answer arrives in the
        // CMD_LC_GetOnceTaskInfo handler.
        if (isKnown)
            Raise(new tagOnceTaskEventFinishEvent(cmd.TaskID));
        else
            SendGetTaskInfoByServer(cmd.TaskID);
    }

    private void HandleReward(LC_Cmd_GetTaskReward cmd)
    {
        if (GetTask(cmd.TaskID) is not null)
            m_TaskMap.Remove(cmd.TaskID);
    }

    private void HandleClear(LC_Cmd_ClearTask _)
    {
        // An empty first page removes all tasks.
        m_TaskMap.AddPage(FishDataInfo.MsgBegin, []);
        Raise(new tagTaskChangeEvent());
    }
}
