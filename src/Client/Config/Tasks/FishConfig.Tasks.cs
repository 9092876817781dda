/*
 * Builds the sign-in rewards, tasks and achievements from their sections, each loader filling a
 * fresh object. Tasks and achievements are kept in two maps under the same ID, one for rules and
 * one for texts, and share ReadEvent for the event they count. Both loaders then make a second
 * pass that links entries by their upper ID; it has to wait until all rows are in, because an
 * entry may name one that stands later in the table.
 */
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public RoleCheckConfig m_CheckInfo = new();
    public tagTaskMap m_TaskInfo = new();
    public tagAchievementMap m_AchievementInfo = new();

    public void LoadRoleCheckConfig(XElement section)
    {
        m_CheckInfo = new() { CheckOtherUser = section.U32("CheckOtherUser") };
        // The days of all CheckDay elements share one map, so a day number may occur only once
        // among them, while MaxCheckDaySum is taken from the last element.
        foreach (var cycle in section.Elements("CheckDay"))
        {
            m_CheckInfo.MaxCheckDaySum = cycle.U8("MaxDaySum");
            foreach (var day in cycle.Elements("DaySum"))
            {
                var number = day.U8("Day");
                // The table spells the last attribute SliserNum; it is a whole number from 0 to
                // 65535, stored as a float.
                var reward = new CheckDay(
                    day.U16("RewardID"), day.U16("VipLevel"), day.U16("Multiple"), day.U16("SliserNum")
                );
                m_CheckInfo.CheckDayReward.AddUnique(day, number, reward);
            }
        }
        foreach (var day in section.Elements("MonthCheck").Elements("DaySum"))
            m_CheckInfo.MonthCheckReward.AddUnique(day, day.U8("Day"), day.U16("RewardID"));
    }

    /// <summary>
    /// If task 3 has UpperTaskID 2, the second pass puts 3 into task 2's LowerTaskVec. An
    /// UpperTaskID that no task has, such as 0 when there is no task 0, is skipped.
    /// </summary>
    public void LoadRoleTaskConfig(XElement section)
    {
        m_TaskInfo = new() { m_MaxJoinTaskSum = section.U8("MaxJoinTaskSum") };
        foreach (var task in section.Elements("Task"))
        {
            var id = task.U8("ID");
            var rules = new tagTaskConfig(
                id,
                ReadEvent(task),
                task.U8("UpperTaskID"),
                task.U8("IsDayClear") == 1,
                task.U16("RewardID"),
                task.U8("GroupID"),
                task.U8("JoinLevel")
            );
            // Comes before the texts are added, so a repeated ID fails here with the element's
            // path in the message.
            m_TaskInfo.m_TaskMap.AddUnique(task, id, rules);
            var texts = new tagTaskStrInfo(id, task.Text("TaskName"), task.Text("TaskDec"), task.Text("TaskIcon"));
            m_TaskInfo.m_TaskStr.Add(id, texts);
        }
        // Adds each task to the list of the one that must be completed before it.
        foreach (var task in m_TaskInfo.m_TaskMap.Values)
            if (m_TaskInfo.m_TaskMap.TryGetValue(task.UpperTaskID, out var upper))
                upper.LowerTaskVec.Add(task.TaskID);
    }

    public void LoadRoleAchievementConfig(XElement section)
    {
        m_AchievementInfo = new() { m_MaxJoinAchievementSum = section.U8("MaxJoinAchievementSum") };
        foreach (var entry in section.Elements("Achievement"))
        {
            var id = entry.U8("ID");
            var rules = new tagAchievementConfig(
                id, ReadEvent(entry), entry.U8("UpperFishAchievement"), entry.U16("RewardID"), entry.U8("JoinLevel")
            );
            m_AchievementInfo.m_AchievementMap.AddUnique(entry, id, rules);
            var texts = new tagAchievementStrInfo(
                id,
                entry.Text("AchievementName"),
                entry.Text("AchievementDec"),
                entry.I32("AchievementStar"),
                entry.Text("AchievementIcon")
            );
            // The ID is new here, as AddUnique above would have thrown otherwise.
            m_AchievementInfo.m_AchievementStr.Add(id, texts);
        }
        // Adds each achievement to the list of the next one in its chain.
        foreach (var entry in m_AchievementInfo.m_AchievementMap.Values)
            if (m_AchievementInfo.m_AchievementMap.TryGetValue(entry.UpperAchievementID, out var upper))
                upper.LowerAchievementVec.Add(entry.AchievementID);
    }

    /// <summary>
    /// Reads which event a task or achievement counts. If several are listed, only the first one applies; if there is
    /// none, the task or achievement counts nothing.
    /// </summary>
    private static FishMsgEventInfo ReadEvent(XElement entry) =>
        entry.Element("Event") is { } counted
            ? new(counted.U8("OnlyID"), counted.U8("ID"), counted.U32("BindParam"), counted.U32("FinishParam"))
            : default;
}
