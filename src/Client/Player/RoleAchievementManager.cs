/*
 * Keeps the player's achievements in step with the hall and lets him claim their rewards. The
 * constructor registers a handler for each message, and the handlers pass the contents on to one
 * GoalList, which holds the state. Game events reach the same list through OnHandleEvent. A claim
 * only sends a request; the achievement leaves the list when the hall replies.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The achievements that the hall has opened for the player.</summary>
public sealed class RoleAchievementManager : RoleManager
{
    /// <summary>
    /// The lookup gives null for an ID that the configuration doesn't contain.
    /// </summary>
    private readonly GoalList m_AchievementMap = new(
        "achievement",
        static id => FishConfig.Instance.m_AchievementInfo.m_AchievementMap.GetValueOrDefault(id)?.AchievementEventInfo,
        static () => Send(CMD_CL_GetRoleAchievementInfo, new CL_Cmd_GetRoleAchievementInfo()),
        static id => Raise(new tagOnceAchievementChangeEvent(id))
    );

    public RoleAchievementManager()
    {
        On<LC_Cmd_GetRoleAchievementInfo>(CMD_LC_GetRoleAchievementInfo, HandleAchievements);
        On<LC_Cmd_AchievementAllEventFinish>(CMD_LC_AchievementAllEventFinish, HandleFinished);
        On<LC_Cmd_GetAchievementReward>(CMD_LC_GetAchievementReward, HandleReward);
        On<LC_Cmd_GetOnceAchievementInfo>(CMD_LC_GetOnceAchievementInfo, cmd =>
            m_AchievementMap.SetValue(cmd.AchievementInfo.AchievementID, cmd.AchievementInfo.AchievementValue)
        );
        On<LC_Cmd_JoinAchievement>(CMD_LC_JoinAchievement, cmd => m_AchievementMap.AddNew(cmd.AchievementID));
        On<LC_Cmd_DelAchievement>(CMD_LC_DelAchievement, cmd => m_AchievementMap.Remove(cmd.AchievementID));
    }

    /// <summary>All achievements by ID; null until they have arrived. Requests them if necessary.</summary>
    public IReadOnlyDictionary<byte, Goal>? GetAchievementArray() => m_AchievementMap.Get();

    public Goal? GetAchievement(byte id) => m_AchievementMap.Find(id);

    /// <summary>
    /// Checks locally before asking the hall. The null case must stand before the last arm, which
    /// would otherwise send a request for an unknown achievement.
    /// </summary>
    public bool GetAchievementReward(byte id) =>
        GetAchievement(id) switch
        {
            null => Fail(UOM_Achievement_GetReward_Failed_1),
            { IsFinished: false } => Fail(UOM_Achievement_GetReward_Failed_2),
            _ => Send(CMD_CL_GetAchievementReward, new CL_Cmd_GetAchievementReward { AchievementID = id }),
        };

    public void SendGetAchievementInfoByServer(byte id) =>
        Send(CMD_CL_GetOnceAchievementInfo, new CL_Cmd_GetOnceAchievementInfo { AchievementID = id });

    public void OnHandleEvent(EventTargetType eventID, uint bindParam, uint param) =>
        m_AchievementMap.CountEvent(eventID, bindParam, param);

    public override void OnClear() => m_AchievementMap.Clear();

    public override void ResetInfo()
    {
        // Clears first, so that listeners to the event no longer find the old achievements.
        OnClear();
        Raise(new tagAchievementChangeEvent());
    }

    /// <summary>Stores a page of the achievements.</summary>
    private void HandleAchievements(LC_Cmd_GetRoleAchievementInfo cmd)
    {
        // A missing array counts as an empty page, so its States still reach AddPage.
        var page = (cmd.Array ?? []).Select(static record => (record.AchievementID, record.AchievementValue));
        var isLastPage = m_AchievementMap.AddPage(cmd.States, page);
        // Listeners are told only after the last page, so that they don't read a partial list.
        if (isLastPage)
            Raise(new tagAchievementChangeEvent());
    }

    /// <summary>
    /// If the list doesn't know the achievement, no finish event is raised. Its record is requested
    /// instead, and the reply goes to SetValue.
    /// </summary>
    private void HandleFinished(LC_Cmd_AchievementAllEventFinish cmd)
    {
        var isKnown = m_AchievementMap.Finish(cmd.AchievementID);
        if (isKnown)
            Raise(new tagAchievementEventFinishEvent(cmd.AchievementID));
        else
            SendGetAchievementInfoByServer(cmd.AchievementID);
    }

    private void HandleReward(LC_Cmd_GetAchievementReward cmd)
    {
        Tell(UOM_Achievement_GetReward_Sucess);
        // Once removed, the achievement can't be claimed again unless the hall adds it anew.
        m_AchievementMap.Remove(cmd.AchievementID);
    }
}
