/*
 * Registers scenes of the player's goals and profile: daily tasks, achievements, titles, contest
 * records, invitations and the promoter. Strive sets up a player with progress in all of these and
 * ends with Know, which sends his game statistics. ShowTab and ShowPanel run Strive, open their
 * window and press one button, so a scene is mostly the path of a tab. Scenes for an empty or
 * simple state call Play instead and send only what they need.
 */
using Dorvane.Client.Lobby.Goals;
using Dorvane.Client.Lobby.Invite;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Goals : Sample
{
    private const byte All = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd;

    /// <summary>
    /// The steps cover 0 to 3, each once, and are sent as byTaskType.
    /// </summary>
    private static readonly (string Name, byte Step)[] m_Invited =
    [("大海捞金的小鱼干儿", 2), ("CaptainJoe_1987", 1), ("Sophie", 0), ("海边的风", 3)];
    /// <summary>
    /// Pairs of task ID and progress. The last has no progress yet; the IDs have to exist in the
    /// client's task table to show up with a text.
    /// </summary>
    private static readonly (byte ID, uint Value)[] m_Tasks =
    [(1, 20), (4, 20_000), (6, 1_250_000), (7, 15), (9, 2), (12, 0)];
    private static readonly (byte ID, uint Value)[] m_Achievements =
    [(3, 6200), (6, 20), (12, 1_286_500), (14, 50), (17, 0), (20, 100)];

    public Goals()
    {
        Prepare<HallLogicUI_ShareDay>(_ => Strive());
        Scene("ShareDayPayback", () => ShowTab("Btns/ConsumeReward"));
        Scene("ShareDayShare", () => ShowTab("Btns/EveryDayShare"));
        Prepare<HallLoginUI_Infomation>(_ => Strive());
        Scene("InformationTitles", () => ShowPanel("Title/Open"));
        // Uses Play rather than Strive, so neither the title nor the list of five titles is set.
        // The empty list is still marked complete.
        Scene("InformationNoTitles", () =>
        {
            Play();
            Hear(CMD_LC_LoadRoleTitle, new LC_Cmd_LoadRoleTitle { States = All, Array = [] });
            new HallLoginUI_Infomation().OpenUI(OpenUIStyle.None);
            Tap("Title/Open");
        });
        Scene("InformationContests", () => ShowPanel("Records/Tabs/Match"));
        Scene("InformationAchievements", () => ShowPanel("TopBtn/AchievementBtn"));
        // Builds on the achievement panel, as the tab to press is part of it.
        Scene("InformationReached", () =>
        {
            ShowPanel("TopBtn/AchievementBtn");
            Tap("Tabs/Taken");
        });
        Prepare<ChangeUserHead>(_ => Play());
        Prepare<ChangeUserInfo>(_ => Play());
        Prepare<HallLogicUI_InviteFriend>(_ => Play());
        Fill<HallLogicUI_InviteFriend>(_ =>
            Hear(CMD_LC_LoadInviteReward, new LC_Pkt_LoadInviteReward
            {
                byTaskSum = [2, 1, 1, 0],
                wNum = (ushort)m_Invited.Length,
                Array =
                [
                    .. m_Invited.Select(static friend => new tagInviteeInfo
                    {
                        szNickName = friend.Name,
                        byTaskType = friend.Step,
                        nTimeCreate = 1_760_000_000,
                    }),
                ],
            })
        );
        // The relation names the player's own ID, so Play has to run before the ID is read. The
        // message precedes the window, which finds the promoter already known when it opens.
        Scene("PromoterKnown", () =>
        {
            Play();
            Hear(
                CMD_LC_LoadAgentRelation,
                new LC_Pkt_LoadAgentRelation { dwUserID = PlayerRole.Instance.RoleMe.GetUserID(), dwAgentUserID = 1 }
            );
            new HallLoginUI_Promoter().OpenUI(OpenUIStyle.None);
        });
    }

    private static void ShowTab(string tab)
    {
        Strive();
        new HallLogicUI_ShareDay().OpenUI(OpenUIStyle.None);
        // Strive has already sent the statistics, but before this window existed. Sending them
        // again lets the open window handle them, before the tab is pressed.
        Know();
        Tap(tab);
    }

    private static void ShowPanel(string button)
    {
        Strive();
        new HallLoginUI_Infomation().OpenUI(OpenUIStyle.None);
        Tap(button);
    }

    /// <summary>
    /// A player with goals of all kinds: some still to reach, some reached, and some whose reward he has already taken.
    /// </summary>
    private static void Strive()
    {
        Play();
        var me = PlayerRole.Instance.RoleMe;
        me.SetTitleID(3);
        // Marks achievements 1, 2, 5 and 9 as taken. None of them is in m_Achievements, so no
        // achievement is both taken and still counted.
        foreach (var taken in (byte[])[1, 2, 5, 9])
            int256Function.SetBitStates(me.GetAchievementStates(), taken, true);
        Hear(CMD_LC_GetRoleTaskInfo, new LC_Cmd_GetRoleTaskInfo
        {
            States = All,
            Sum = (ushort)m_Tasks.Length,
            Array =
            [
                .. m_Tasks.Select(static task => new tagRoleTaskInfo { TaskID = task.ID, TaskValue = task.Value }),
            ],
        });
        Hear(CMD_LC_GetRoleAchievementInfo, new LC_Cmd_GetRoleAchievementInfo
        {
            States = All,
            Sum = (ushort)m_Achievements.Length,
            Array =
            [
                .. m_Achievements.Select(static one => new tagRoleAchievementInfo
                {
                    AchievementID = one.ID,
                    AchievementValue = one.Value,
                }),
            ],
        });
        // Title 3, set above as the one in use, is among the five owned. Sum has to match the
        // length of the array.
        Hear(CMD_LC_LoadRoleTitle, new LC_Cmd_LoadRoleTitle { States = All, Sum = 5, Array = [1, 2, 3, 7, 14] });
        Know();
    }

    /// <summary>
    /// The numbers fit together: 1 + 3 + 4 = 8 top places are within 12 rewards, and those within
    /// 62 entries. The three kinds of fish stay below the total catch, and 180,000 seconds make 50
    /// hours. Keep such relations when changing a value, or the profile contradicts itself.
    /// </summary>
    private static void Know() =>
        Hear(CMD_LC_GendGameData, new LC_Cmd_GendGameData
        {
            GameData = new()
            {
                NonMonthGameSec = 180_000,
                RoleCatchFishTotalSum = 1_286_400,
                RoleGetGlobelSum = 3_286_500_000,
                CatchFishSum_1 = 52_300,
                CatchFishSum_3 = 1290,
                CatchFishSum_19 = 36,
                RoleMonthSigupSum = 62,
                RoleMonthRewardSum = 12,
                RoleMonthFirstSum = 1,
                RoleMonthSecondSum = 3,
                RoleMonthThreeSum = 4,
                nConsumeReward = 5200,
                nConsumeRewardUsed = 1100,
            },
        });
}
