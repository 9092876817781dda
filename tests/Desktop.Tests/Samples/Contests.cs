/*
 * Registers scenes of the contest windows: the sign-up list, the details of a contest, its ranking
 * and its message boxes. SignUp puts the player in the lobby with contests he has signed up for,
 * and Race puts him into a running one with a ranking. Both start with Play and then pass their
 * messages through Tell, which goes straight to the MonthManager. Windows are opened only after
 * that data is in place.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Contest;
using Dorvane.Client.Lobby.Contests;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Contests : Sample
{
    private const byte Harbour = 1;
    private const byte Gate = 2;
    private const byte Palace = 3;

    public Contests()
    {
        Prepare<HallLoginUI_Contest>(_ => SignUp());
        Scene("ContestsOneOpen", () => ShowAt(minute: 3));
        Scene("ContestsNoneOpen", () => ShowAt(minute: 25));
        Prepare<MatchDetail>(_ => SignUp());
        Scene("ContestPrizes", () => ShowDetail(0));
        Scene("ContestRanking", () => ShowDetail(2));
        Prepare<SceneMatchRank>(_ => Race());
        Fill<ScenePriceGame>(window =>
        {
            window.m_BaseWndObject!.At("Normal").Shown = true;
            window.m_BaseWndObject!.SetText("Normal/RewardPool", "7,087,501");
            window.m_BaseWndObject!.SetText("Normal/TimeTips", "00:39:59 left");
        });
        // A new value of the enum gets a scene without a change here. The name is built from the
        // value, so Match_Start becomes "ContestMatch_Start".
        foreach (var kind in Enum.GetValues<MatchMsgBoxType>().Except([MatchMsgBoxType.Match_ProtectNew]))
            Scene($"Contest{kind}", () =>
            {
                Race();
                new GlobalMatchMsgBox().ShowMatchMsgBox(TextOf(kind), Gate, kind);
            });
    }

    /// <summary>
    /// The last arm takes each kind not named above it, so a new kind shows the Match_End_Warning2
    /// text until it gets an arm of its own.
    /// </summary>
    private static string TextOf(MatchMsgBoxType kind) =>
        kind switch
        {
            MatchMsgBoxType.Match_Start => StringTable.Instance.GetString("Match_Start_Warning"),
            MatchMsgBoxType.Match_Leave => StringTable.Instance.GetString("Match_Leave_Warning"),
            MatchMsgBoxType.Match_Good => StringTable.Instance.GetString("Match_End_Warning", 128_650, 12_865, 2),
            _ => StringTable.Instance.GetString("Match_End_Warning2", 128_650, 12_865, 2),
        };

    private static void SignUp()
    {
        Play();
        Tell(CMD_LC_LoadRoleSignUpInfo, new LC_Cmd_LoadRoleSignUpInfo
        {
            States = 3,
            Sum = 3,
            Array = [Harbour, Gate, Palace],
        });
        Tell(CMD_LC_GetMonthRoleSum, new LC_Cmd_GetMonthRoleSum
        {
            States = 3,
            Sum = 1,
            Array = [new() { MonthID = Harbour, MonthUserSum = 27 }],
        });
    }

    /// <summary>
    /// The clock is set before the window opens, and the minute is the only difference between the
    /// two scenes: 12:03 and 12:25.
    /// </summary>
    private static void ShowAt(byte minute)
    {
        Play();
        Tell(CMD_LC_LoadRoleSignUpInfo, new LC_Cmd_LoadRoleSignUpInfo { States = 3 });
        SystemTime.Instance.SetSystemTime(26, 7, 1, 12, minute, 0);
        new HallLoginUI_Contest().OpenUI(OpenUIStyle.None);
    }

    /// <summary>
    /// The player has index 11, outside the four listed places. Scores come from integer division
    /// by the place: 1,286,500, 643,250, 428,833 and 321,625. Odd places get the Chinese name and
    /// even ones the Latin name, so both scripts appear in the list.
    /// </summary>
    private static void Race()
    {
        Play();
        PlayerRole.Instance.RoleMe.SetMonthInfo(new() { bMonthID = Gate, dwIndex = 11, dwMonthScore = 28_650 });
        Tell(CMD_LC_MonthList, new LC_Cmd_MonthList
        {
            MonthID = Gate,
            MonthInfo =
            [
                .. Enumerable
                    .Range(1, 4)
                    .Select(static place => new tagMonthRoleInfo
                    {
                        dwUserID = (uint)place,
                        Index = (uint)place,
                        NickName = place % 2 == 0 ? "Captain Joe" : "大海捞金的老船长",
                        Score = 1_286_500u / (uint)place,
                        FaceID = 6 + (uint)place,
                    }),
            ],
        });
    }

    private static void ShowDetail(int tab)
    {
        SignUp();
        var detail = new MatchDetail();
        detail.Show(Gate);
        detail.Choose(tab);
    }

    private static void Tell<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        // HandleCmd gets no separate ID, so the command must carry its type before it is passed
        // on.
        cmd.SetCmdType(id);
        PlayerRole.Instance.MonthManager.HandleCmd(cmd);
    }
}
