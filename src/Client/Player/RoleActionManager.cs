using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The activities that run for the player.</summary>
public sealed class RoleActionManager : RoleManager
{
    private readonly ServerList<byte, RoleAction> m_ActionMap = new(
        static action => action.ID,
        static () => Send(CMD_CL_GetRoleActionInfo, new CL_Cmd_GetRoleActionInfo())
    );

    /// <summary>
    /// The reward that was last requested from each activity, by activity ID. The hall's reply doesn't name it.
    /// </summary>
    private readonly Dictionary<byte, uint> m_Claimed = [];

    public RoleActionManager()
    {
        On<LC_Cmd_GetRoleActionInfo>(CMD_LC_GetRoleActionInfo, OnPage);
        On<LC_Cmd_GetActionReward>(CMD_LC_GetActionReward, OnReward);
        On<LC_Cmd_GetOnceActionInfo>(CMD_LC_GetOnceActionInfo, OnRecord);
        On<LC_Cmd_JoinAction>(CMD_LC_JoinAction, cmd =>
        {
            var isKnownActivity = AddOrReplace(new() { ActionID = cmd.ActionID });
            if (isKnownActivity)
                Player.UpdateRoleEventHandle();
        });
        On<LC_Cmd_DelAction>(CMD_LC_DelAction, cmd => Remove(cmd.ActionID));
    }

    /// <summary>All activities by ID; null until they have arrived. Requests them if necessary.</summary>
    public IReadOnlyDictionary<byte, RoleAction>? GetActionArray() => m_ActionMap.Get();

    public RoleAction? GetAction(byte id) => m_ActionMap.Entries.GetValueOrDefault(id);

    /// <summary>Requests one of an activity's rewards.</summary>
    public bool GetActionReward(byte actionID, uint onceID)
    {
        if (GetAction(actionID) is not { } action)
            return Fail(UOM_Action_GetReward_Failed_1);
        if (!action.Config.EventMap.TryGetValue(onceID, out var step))
            return Fail(UOM_Action_GetReward_Failed_2);
        if (action.Value < step.FinishValue)
            return Fail(UOM_Action_GetReward_Failed_3);
        // The ID of a reward is also its bit in ActionStates.
        var isTaken = (action.ActionStates & onceID) != 0;
        if (isTaken)
            return Fail(UOM_Action_GetReward_Failed_4);
        if (!action.Config.IsInTime())
            return Fail(UOM_Action_GetReward_Failed_5);
        m_Claimed[actionID] = onceID;
        return Send(CMD_CL_GetActionReward, new CL_Cmd_GetActionReward { ActionID = actionID, OnceID = onceID });
    }

    public void OnHandleEvent(EventTargetType eventID, uint bindParam, uint param)
    {
        var raised = new List<RoleAction>();
        foreach (var action in m_ActionMap.Entries.Values)
        {
            var hasRisen = action.Count(eventID, bindParam, param);
            if (hasRisen)
                raised.Add(action);
        }

        foreach (var action in raised)
            Raise(new tagOnceActionChangeEvent(action.ID));
    }

    public override void OnClear()
    {
        m_ActionMap.Clear();
        m_Claimed.Clear();
    }

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagActionChangeEvent());
    }

    /// <summary>
    /// Returns null if the configuration tables don't contain the activity, or if this client doesn't know the kind of
    /// event that it counts.
    /// </summary>
    private static RoleAction? Make(tagRoleActionInfo info)
    {
        var config = FishConfig.Instance.m_ActionInfo.m_ActionMap.GetValueOrDefault(info.ActionID);
        if (config is null || !Goal.Knows(config.EventID))
        {
            StrayIds.Instance.Tell("activity", info.ActionID);
            return null;
        }
        var action = new RoleAction(config, info);
        action.Join();
        return action;
    }

    private void OnPage(LC_Cmd_GetRoleActionInfo cmd)
    {
        var page = (cmd.Array ?? []).Select(Make).OfType<RoleAction>().ToArray();
        var isLastPage = m_ActionMap.Take(cmd.States, page);
        if (isLastPage)
            Raise(new tagActionChangeEvent());
    }

    /// <summary>
    /// Stores the hall's record of an activity. If the player has taken a reward since the last record, shows it.
    /// </summary>
    private void OnRecord(LC_Cmd_GetOnceActionInfo cmd)
    {
        var record = cmd.ActionInfo;
        if (GetAction(record.ActionID) is not { } known)
        {
            AddOrReplace(record);
            return;
        }
        // The ID of each reward is also its bit. If one reward was taken since the last record, this is its ID.
        var takenID = known.ActionStates ^ record.ActionStates;
        known.Value = record.ActionValue;
        known.ActionStates = record.ActionStates;
        Raise(new tagOnceActionChangeEvent(known.ID));
        TellReward(known, takenID);
    }

    /// <summary>
    /// Removes the activity and shows the reward. The activity returns with the next record that the hall sends of it.
    /// </summary>
    private void OnReward(LC_Cmd_GetActionReward cmd)
    {
        var action = GetAction(cmd.ActionID);
        Remove(cmd.ActionID);
        var isClaimed = m_Claimed.Remove(cmd.ActionID, out var rewardID);
        if (action is null)
            return;
        // The reply doesn't name the reward. If this client didn't request one, shows the first that isn't taken yet.
        if (!isClaimed)
            rewardID = action.Config.EventMap.Keys.FirstOrDefault(id => (action.ActionStates & id) == 0);
        TellReward(action, rewardID);
    }

    private static void TellReward(RoleAction action, uint rewardID)
    {
        if (!action.Config.EventMap.TryGetValue(rewardID, out var reward))
            return;
        Raise(new tagActionOnceRewardEvent(action.ID, rewardID, reward.RewardID));
        Tell(UOM_Action_GetReward_Sucess);
    }

    private void Remove(byte id)
    {
        m_ActionMap.Remove(id);
        Raise(new tagOnceActionChangeEvent(id));
    }

    /// <summary>Adds an activity, or replaces it. Returns false if <see cref="Make"/> can't create it.</summary>
    private bool AddOrReplace(tagRoleActionInfo info)
    {
        if (Make(info) is not { } action)
            return false;
        m_ActionMap.Remove(action.ID);
        m_ActionMap.Add(action);
        Raise(new tagOnceActionChangeEvent(action.ID));
        return true;
    }
}
