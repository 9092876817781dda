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

    /// <summary>What he hasn't read yet, the oldest first.</summary>
    private readonly List<Result> m_Results = [];

    /// <summary>The game that each player was called to last, in each contest.</summary>
    private readonly Dictionary<(uint UserID, byte Contest), DateTime> m_Called = [];

    private sealed record Result(uint UserID, byte Contest, string Text, MatchMsgBoxType Kind);

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowMatchMsgBox = (text, contest, kind) => m_MatchMsgBox.ShowMatchMsgBox(text, contest, kind);
        RunningClient.Current.StartInnerCoroutine(Watch());
        news.Hear<tagMonthEndEvent>(KeepResult);
        news.Hear<tagMatchContiueGoldEvent>(_ => windows.Tip("Match_ContinueGold_Success", 1));
    }

    private void KeepResult(tagMonthEndEvent e)
    {
        if (m_MatchMsgBox.Call == e.MonthID)
            m_MatchMsgBox.ShutDown();
        if (e.MonthIndex == NoPlace)
            return;
        var hasReward = RoleMonth.HasReward(e.MonthID, e.MonthIndex);
        var text = StringTable.Instance.GetString(hasReward ? "Match_End_Warning" : "Match_End_Warning2");
        if (e.VipScores == 0)
            text = VipClause().Replace(text, "");
        m_Results.Add(new(Me.GetUserID(), e.MonthID, StringTable.Format(text, e.MonthScores, e.VipScores, e.MonthIndex),
            hasReward ? MatchMsgBoxType.Match_Good : MatchMsgBoxType.Match_End));
        ShowNext();
    }

    private IEnumerable<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            // On his way into a room he would lose the box with the place.
            if (LogicManager.Instance.ActiveLogicType is LogicType.LOGIC_HALL or LogicType.LOGIC_SCENE && !GlobalEffectMgr.Instance.Message.MessageLoading)
                ShowNext();
        }
    }

    /// <summary>One box after the other: two contests may end, and others begin, at the same minute. One that went with the place, unanswered, comes again.</summary>
    private void ShowNext()
    {
        // The hall says once that a contest is over in which he has no place, and his link may have been away.
        if (m_MatchMsgBox.IsLate)
            m_MatchMsgBox.ShutDown();
        if (m_MatchMsgBox.m_BaseWndObject is not null)
            return;
        if (m_Results.Find(static result => result.UserID == Me.GetUserID()) is { } next)
            m_MatchMsgBox.ShowMatchMsgBox(next.Text, next.Contest, next.Kind, () => m_Results.Remove(next));
        else if (ServerSetting.Instance.ShowMatchGuide)
            CallToStart();
    }

    /// <summary>Once for each game, in its first minute. Whoever plays another one is left alone.</summary>
    private void CallToStart()
    {
        foreach (var month in Contests.GetSignUpList() ?? [])
        {
            if (!Contests.MonthIsBeginStar(month) || Me.GetMonthID() != 0)
                continue;
            var (begin, call) = (Contests.GetMonthNowOrNextStarTime(month).Begin, (Me.GetUserID(), month));
            if (m_Called.GetValueOrDefault(call) == begin)
                continue;
            m_MatchMsgBox.ShowMatchMsgBox(StringTable.Instance.GetString("Match_Start_Warning"), month, MatchMsgBoxType.Match_Start, () => m_Called[call] = begin);
            return;
        }
    }

    /// <summary>The words in brackets about the points that VIP adds.</summary>
    [GeneratedRegex(@"\s*\([^()]*\{1:N0\}[^()]*\)")]
    private static partial Regex VipClause();
}
