/*
 * Turns contest events into updates of the windows, the lobby and the table scene. Contests pairs
 * event types with handlers and creates its rows anew whenever it is read. Lobby and scene are
 * called with ?., so an event has no effect on one that isn't there. The end of a contest goes to
 * ShowResult, which chooses text and box by whether the place earns a reward.
 */
using System.Text.RegularExpressions;
using Dorvane.Client.Config;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

public static partial class MsgEventHandle
{
    /// <summary>In the place of a place: he has none.</summary>
    private const uint NoPlace = uint.MaxValue;

    private static Row[] Contests =>
    [
        On<tagMonthAddEvent>(MET_Month_Add, static e =>
        {
            // Other players' entries arrive here too; they refresh the gold and contest displays,
            // but don't switch this player's head display.
            if (e.dwUserID == Me.GetUserID())
            {
                Windows.ShowHead(HeadStatue.Head_Contest);
                SceneUI?.HideLeftBtn();
            }
            Windows.UpdateMyMatchInfoDate();
            SceneUI?.DestroyLottertDraw();
            ScenePlayers?.UpdatePlayerGold(e.dwUserID);
            ScenePlayers?.SetMatchGoldBg(e.dwUserID);
        }),
        On<tagMonthChangeEvent>(MET_Month_Change, static e =>
        {
            if (e.dwUserID == Me.GetUserID())
                Windows.ShowHead(HeadStatue.Head_Contest);
            Windows.UpdateMyMatchInfoDate();
            ScenePlayers?.UpdatePlayerGold(e.dwUserID);
        }),
        On(MET_Match_ScoreAdd, static () => Windows.UpdateMyMatchScoreInfo()),
        On(MET_Month_SignUpChange, static () => Lobby?.UpdateMatchData()),
        On<tagMonthSignUpOnceChangeEvent>(MET_Month_SignOnceUpChange, static e => Lobby?.UpdateMatchSingleData(e.MonthID)),
        On(MET_Month_SignUpSumChange, static () =>
        {
            Lobby?.UpdateMatchPeopleNum();
            Windows.UpdateMyMatchInfoDate();
        }),
        On(MET_Month_RankXmlChange, static () => Lobby?.UpdateMatchRankData()),
        On<tagMonthEndEvent>(MET_Month_End, ShowResult),
        On(MET_Match_ContinueGold, static () => Tip("Match_ContinueGold_Success", 1)),
        On(MET_Match_ListChange, static () => SceneUI?.UpdateCurMatchRank()),
    ];

    private static void ShowResult(tagMonthEndEvent e)
    {
        if (e.MonthIndex == NoPlace)
            return;
        // The rewards are looked up by a byte, so larger places are ruled out before the cast: 257
        // would otherwise become 1 and look like the winner. An unknown contest counts as one
        // without a reward.
        var hasReward = e.MonthIndex <= byte.MaxValue
            && FishConfig.Instance.m_MatchInfo.m_MonthMap.GetValueOrDefault(e.MonthID)?.m_MonthReward.ContainsKey((byte)e.MonthIndex) == true;
        var text = StringTable.Instance.GetString(hasReward ? "Match_End_Warning" : "Match_End_Warning2");
        // Must happen before formatting, while {1} is still in the text. "{0} ({1} from VIP)"
        // becomes "{0}"; the other placeholders keep their numbers, so the arguments stay the
        // same.
        if (e.VipScores == 0)
            text = VipClause().Replace(text, "");
        Windows.ShowMatchMsgBox(
            StringTable.Format(text, e.MonthScores, e.VipScores, e.MonthIndex), e.MonthID, hasReward ? MatchMsgBoxType.Match_Good : MatchMsgBoxType.Match_End);
    }

    /// <summary>The words in brackets about the points that VIP adds.</summary>
    [GeneratedRegex(@"\s*\([^()]*\{1\}[^()]*\)")]
    private static partial Regex VipClause();
}
