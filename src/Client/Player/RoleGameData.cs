using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>
/// The player's statistics since his first visit. Once the server has sent them, the client updates them itself while
/// he plays.
/// </summary>
public sealed class RoleGameData : RoleManager
{
    private readonly ServerData m_Record = new(static () => Send(CMD_CL_GetGameData, new CL_Cmd_GetGameData()));
    private tagRoleGameData m_GameData = new();
    private bool m_IsInMonth;
    private uint m_LogJoinTableTime;

    public RoleGameData() => On<LC_Cmd_GendGameData>(CMD_LC_GendGameData, OnRecord);

    /// <summary>Formats a duration in minutes or, from one hour on, in hours.</summary>
    public static string GetTimeStrBySec(uint sec) =>
        sec < 3600
            ? StringTable.Instance.GetString("GameData_Minutes", sec / 60)
            : StringTable.Instance.GetString("GameData_Hours", sec / 3600);

    /// <summary>Null until the server has sent the statistics. Requests them if necessary.</summary>
    public tagRoleGameData? GetRoleGameData() => m_Record.Get() ? m_GameData : null;

    public void OnHandleCatchFish(byte fishType) =>
        Change(data =>
        {
            data.RoleCatchFishTotalSum++;
            // Some kinds of fish are also counted by themselves.
            _ = fishType switch
            {
                1 => data.CatchFishSum_1++,
                3 => data.CatchFishSum_3++,
                9 => data.CatchFishSum_9++,
                18 => data.CatchFishSum_18++,
                19 => data.CatchFishSum_19++,
                20 => data.CatchFishSum_20++,
                _ => 0u,
            };
        });

    public void OnHandleRoleGetGlobel(uint gain) =>
        Change(data => data.RoleGetGlobelSum = (uint)Math.Min((ulong)data.RoleGetGlobelSum + gain, uint.MaxValue));

    public void OnHandleRoleSignUpMonth() => Change(static data => data.RoleMonthSigupSum++);

    /// <param name="place">The player's rank in the contest, from 1.</param>
    public void OnHandleRoleMonthReward(uint place) =>
        Change(data =>
        {
            data.RoleMonthRewardSum++;
            _ = place switch
            {
                1 => data.RoleMonthFirstSum++,
                2 => data.RoleMonthSecondSum++,
                3 => data.RoleMonthThreeSum++,
                _ => 0u,
            };
        });

    public void OnHandleRoleJoinTable()
    {
        m_IsInMonth = false;
        m_LogJoinTableTime = Utility.GetTickCount();
    }

    /// <summary>
    /// Marks the table that the player has joined as a contest, so that its time isn't counted as time outside
    /// contests.
    /// </summary>
    public void SetRoleJoinMonth() => m_IsInMonth = true;

    public void OnHandleRoleLeaveTable() =>
        Change(data =>
        {
            var seconds = unchecked(Utility.GetTickCount() - m_LogJoinTableTime) / 1000;
            data.TotalGameSec += seconds;
            if (!m_IsInMonth)
                data.NonMonthGameSec += seconds;
        });

    /// <summary>Records that the player has taken the reward for the gold that he has spent.</summary>
    public void OnConsumeRewardUsed()
    {
        Change(static data =>
        {
            data.nConsumeRewardUsed = data.nConsumeReward;
            data.tConsumeRewardUsedTime = SystemTime.Instance.GetSystemTimeTotalSecond();
        });
        Raise(new tagGameDataChangeEvent());
    }

    public override void OnClear()
    {
        m_Record.Clear();
        m_GameData = new();
    }

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagGameDataChangeEvent());
    }

    private void OnRecord(LC_Cmd_GendGameData cmd)
    {
        m_GameData = cmd.GameData;
        m_Record.Complete();
        Raise(new tagGameDataChangeEvent());
    }

    /// <summary>Changes the statistics, but only if the server has already sent them.</summary>
    private void Change(Action<tagRoleGameData> change)
    {
        if (m_Record.IsLoaded)
            change(m_GameData);
    }
}
