using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The achievements that the hall has opened for the player. He counts by himself; the hall has the last word.</summary>
public sealed class RoleAchievementManager : RoleManager
{
    private readonly ServerList<byte, Goal> m_AchievementMap =
        new(static goal => goal.ID, static () => Send(CMD_CL_GetRoleAchievementInfo, new CL_Cmd_GetRoleAchievementInfo()));

    public RoleAchievementManager()
    {
        On<LC_Cmd_GetRoleAchievementInfo>(CMD_LC_GetRoleAchievementInfo, cmd =>
        {
            if (m_AchievementMap.Take(cmd.States, [.. (cmd.Array ?? []).Select(Make).OfType<Goal>()]))
                Raise(new tagAchievementChangeEvent());
        });
        On<LC_Cmd_AchievementAllEventFinish>(CMD_LC_AchievementAllEventFinish, cmd =>
        {
            if (GetAchievement(cmd.AchievementID) is not { } goal)
            {
                SendGetAchievementInfoByServer(cmd.AchievementID);
                return;
            }
            goal.Value = goal.Finish;
            Raise(new tagOnceAchievementChangeEvent(goal.ID));
            Raise(new tagAchievementEventFinishEvent(goal.ID));
        });
        On<LC_Cmd_GetAchievementReward>(CMD_LC_GetAchievementReward, cmd =>
        {
            m_AchievementMap.Remove(cmd.AchievementID);
            Tell(UOM_Achievement_GetReward_Sucess);
            Raise(new tagOnceAchievementChangeEvent(cmd.AchievementID));
        });
        On<LC_Cmd_GetOnceAchievementInfo>(CMD_LC_GetOnceAchievementInfo, cmd => Put(cmd.AchievementInfo));
        On<LC_Cmd_JoinAchievement>(CMD_LC_JoinAchievement, cmd => Put(new() { AchievementID = cmd.AchievementID }));
        On<LC_Cmd_DelAchievement>(CMD_LC_DelAchievement, cmd =>
        {
            m_AchievementMap.Remove(cmd.AchievementID);
            Raise(new tagOnceAchievementChangeEvent(cmd.AchievementID));
        });
    }

    /// <summary>Null until all of them have come; then they are on their way.</summary>
    public IReadOnlyDictionary<byte, Goal>? GetAchievementArray() => m_AchievementMap.Get();

    public Goal? GetAchievement(byte id) => m_AchievementMap.Entries.GetValueOrDefault(id);

    public bool GetAchievementReward(byte id) => GetAchievement(id) switch
    {
        null => Fail(UOM_Achievement_GetReward_Failed_1),
        { IsFinished: false } => Fail(UOM_Achievement_GetReward_Failed_2),
        _ => Send(CMD_CL_GetAchievementReward, new CL_Cmd_GetAchievementReward { AchievementID = id }),
    };

    public void SendGetAchievementInfoByServer(byte id) => Send(CMD_CL_GetOnceAchievementInfo, new CL_Cmd_GetOnceAchievementInfo { AchievementID = id });

    public void OnHandleEvent(EventTargetType eventID, uint bindParam, uint param)
    {
        foreach (var goal in m_AchievementMap.Entries.Values.Where(goal => goal.Count(eventID, bindParam, param)).ToArray())
            Raise(new tagOnceAchievementChangeEvent(goal.ID));
    }

    public override void OnClear() => m_AchievementMap.Clear();

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagAchievementChangeEvent());
    }

    /// <summary>Null for what our tables lack.</summary>
    private static Goal? Make(tagRoleAchievementInfo info)
    {
        if (FishConfig.Instance.m_AchievementInfo.m_AchievementMap.GetValueOrDefault(info.AchievementID) is not { AchievementEventInfo: var counted } || !Goal.Knows(counted.EventID))
        {
            StrayIds.Instance.Tell("achievement", info.AchievementID);
            return null;
        }
        var goal = new Goal(info.AchievementID, counted.EventID, counted.BindParam, counted.FinishValue, info.AchievementValue);
        goal.Join();
        return goal;
    }

    private void Put(tagRoleAchievementInfo info)
    {
        if (Make(info) is not { } goal)
            return;
        m_AchievementMap.Remove(goal.ID);
        m_AchievementMap.Add(goal);
        Raise(new tagOnceAchievementChangeEvent(goal.ID));
    }
}
