/*
 * Passes progress and reward events on to the lobby, the windows and the listeners of Bus. Both
 * sign-in events share ShowSignIn, which opens up to two reward boxes one from the other. A rank
 * reward event carries only the rank's ID, so ShowRankReward combines the player's weekly place
 * with the configured rewards to find what to show.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

/// <summary>Signing in, tasks, achievements, activities and ranks.</summary>
public static partial class MsgEventHandle
{
    private static Row[] Goals =>
    [
        On(MET_Check_Change, static () => Bus.Call_UpdateSignInDataHandle()),
        On<tagCheckCheckNowDayEvent>(MET_Check_CheckNowDay, static e => ShowSignIn(e.DayReawrdID, e.MonthRewardID, e.bMultiple)),
        On<tagCheckCheckOtherDayEvent>(MET_Check_CheckOtherDay, static e => ShowSignIn(e.DayReawrdID, e.MonthRewardID, e.bMultiple)),
        On<tagOnlineRewardOnceChangeEvent>(MET_OnlineReward_Once, static e => Lobby?.UpdateMainWindTimeBox(e.RewardID)),

        On(MET_Task_Change, static () =>
        {
            Lobby?.UpdateInfomationTaskContent();
            // The lobby's task list is updated wherever it exists, but the task window only while
            // a table scene is there.
            if (Scene is not null)
                Windows.UpdateTaskDate();
        }),
        On<tagOnceTaskChangeEvent>(MET_Task_OnceChange, static e =>
        {
            Lobby?.UpdateTaskProgress(e.pTaskID);
            Windows.UpdateTaskProgress(e.pTaskID);
        }),
        On(MET_Task_EventFinish, static () => Lobby?.UpdateInfomationTaskContent()),
        On<tagOnceAchievementChangeEvent>(MET_Achievement_OnceChange, static e => Lobby?.UpdateOnlyAchievementData(e.pAchievement)),
        On(MET_Achievement_Change, static () => Lobby?.UpdateAchievementDate()),
        On(MET_Achievement_FinihStates, static () => Lobby?.UpdateWarningState(4)),

        On(MET_Rank_Change, static () => Bus.Call_UpdateMyRankContentHandle()),
        On<tagRankGetRewardEvent>(MET_Rank_GetReward, static e =>
        {
            ShowRankReward(e.RankID);
            Bus.Call_UpdateMyRankContentHandle();
        }),
        On(MET_Rank_XmlChange, static () => Lobby?.UpdateInfomationTaskContent()),
        On(MET_Rank_ExistsReward, static () =>
        {
            Lobby?.UpdateWarningState(2);
            SceneLogic?.BtnsMgr?.UpdateWarningState();
        }),
    ];

    /// <summary>The day's reward, and then the month's.</summary>
    private static void ShowSignIn(ushort day, ushort month, byte multiple)
    {
        // An ID of 0 means no reward; with neither reward there is no box.
        if (day == 0 && month == 0)
            return;
        // The multiple applies to the day's reward only, and 0 counts as 1. With day 5, month 9
        // and multiple 0, the first box shows reward 5 with factor 1, and its callback then opens
        // a box for reward 9.
        Windows.ShowTipBox_0(TipBox_0_ZiTi.Sign, 2, day, 0, Math.Max((byte)1, multiple), () =>
        {
            if (month != 0)
                Windows.ShowTipBox_0(TipBox_0_ZiTi.Sign, 2, month, 0, 1, null);
        });
    }

    private static void ShowRankReward(byte rankID)
    {
        // Three lookups must succeed: the rank in the weekly places, the rank in the
        // configuration, and the place among that rank's rewards. If one gives nothing, for
        // example because the weekly places are null, no box opens and the rank's ID is reported
        // to StrayIds.
        if (Player.RankManager.GetWeekRankInfo()?.GetValueOrDefault(rankID) is { } place
            && FishConfig.Instance.m_RankInfo.m_RankMap.GetValueOrDefault(rankID)?.RewardMap.GetValueOrDefault(place.RankIndex) is { } reward)
            Windows.ShowTipBox_0(TipBox_0_ZiTi.Rank, 1, reward.RewardID, 0, 1, null);
        else
            StrayIds.Instance.Tell("reward of rank", rankID);
    }
}
