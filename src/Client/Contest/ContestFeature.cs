using System.Text.RegularExpressions;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Contest;

/// <summary>Contests: the player is called when his begins, and told how he did, wherever he is.</summary>
internal sealed partial class ContestFeature : IFeature
{
    /// <summary>In the place of a place: he has none.</summary>
    private const uint NoPlace = uint.MaxValue;

    private const float SecondsBetweenLooks = 0.5f;

    private readonly GlobalMatchMsgBox m_MatchMsgBox = new();
    private readonly Dictionary<byte, DateTime> m_Called = [];

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowMatchMsgBox = m_MatchMsgBox.ShowMatchMsgBox;
        RunningClient.Current.StartInnerCoroutine(Watch(windows));
        news.Hear<tagMonthEndEvent>(e => ShowResult(windows, e));
        news.Hear<tagMatchContiueGoldEvent>(_ => windows.Tip("Match_ContinueGold_Success", 1));
    }

    private static void ShowResult(GlobalHallUIMgr windows, tagMonthEndEvent e)
    {
        if (e.MonthIndex == NoPlace)
            return;
        var hasReward = RoleMonth.HasReward(e.MonthID, e.MonthIndex);
        var text = StringTable.Instance.GetString(hasReward ? "Match_End_Warning" : "Match_End_Warning2");
        if (e.VipScores == 0)
            text = VipClause().Replace(text, "");
        windows.ShowMatchMsgBox(
            StringTable.Format(text, e.MonthScores, e.VipScores, e.MonthIndex), e.MonthID, hasReward ? MatchMsgBoxType.Match_Good : MatchMsgBoxType.Match_End);
    }

    private IEnumerable<Wait> Watch(GlobalHallUIMgr windows)
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            // On his way into a room he would lose the box with the place.
            if (ServerSetting.Instance.ShowMatchGuide && LogicManager.Instance.ActiveLogicType is (LogicType.LOGIC_HALL or LogicType.LOGIC_SCENE)
                && !GlobalEffectMgr.Instance.Message.MessageLoading)
                CallToStart(windows);
        }
    }

    /// <summary>Once for each game, in its first minute. Whoever plays another one is left alone.</summary>
    private void CallToStart(GlobalHallUIMgr windows)
    {
        foreach (var month in Contests.GetSignUpList() ?? [])
        {
            if (!Contests.MonthIsBeginStar(month) || PlayerRole.Instance.RoleMe.GetMonthID() != 0)
                continue;
            var begin = Contests.GetMonthNowOrNextStarTime(month).Begin;
            if (m_Called.TryGetValue(month, out var last) && last == begin)
                continue;
            m_Called[month] = begin;
            windows.ShowMatchMsgBox(StringTable.Instance.GetString("Match_Start_Warning"), month, MatchMsgBoxType.Match_Start);
        }
    }

    /// <summary>The words in brackets about the points that VIP adds.</summary>
    [GeneratedRegex(@"\s*\([^()]*\{1:N0\}[^()]*\)")]
    private static partial Regex VipClause();
}
