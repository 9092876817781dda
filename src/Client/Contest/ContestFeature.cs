using System.Text.RegularExpressions;
using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Contest;

/// <summary>Contests: how the player did, told wherever he is.</summary>
internal sealed partial class ContestFeature : IFeature
{
    /// <summary>In the place of a place: he has none.</summary>
    private const uint NoPlace = uint.MaxValue;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        news.Hear<tagMonthEndEvent>(e => ShowResult(windows, e));
        news.Hear<tagMatchContiueGoldEvent>(_ => windows.Tip("Match_ContinueGold_Success", 1));
    }

    private static void ShowResult(GlobalHallUIMgr windows, tagMonthEndEvent e)
    {
        if (e.MonthIndex == NoPlace)
            return;
        var hasReward = e.MonthIndex <= byte.MaxValue
            && FishConfig.Instance.m_MatchInfo.m_MonthMap.GetValueOrDefault(e.MonthID)?.m_MonthReward.ContainsKey((byte)e.MonthIndex) == true;
        var text = StringTable.Instance.GetString(hasReward ? "Match_End_Warning" : "Match_End_Warning2");
        if (e.VipScores == 0)
            text = VipClause().Replace(text, "");
        windows.ShowMatchMsgBox(
            StringTable.Format(text, e.MonthScores, e.VipScores, e.MonthIndex), e.MonthID, hasReward ? MatchMsgBoxType.Match_Good : MatchMsgBoxType.Match_End);
    }

    /// <summary>The words in brackets about the points that VIP adds.</summary>
    [GeneratedRegex(@"\s*\([^()]*\{1\}[^()]*\)")]
    private static partial Regex VipClause();
}
