using System.Text.RegularExpressions;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Contest;

/// <summary>
/// Tells the player when a contest that he signed up for begins, and how he did in it, whatever screen he is on.
/// </summary>
internal sealed partial class ContestFeature : IFeature
{
    /// <summary>MonthIndex of a player who isn't ranked.</summary>
    private const uint Unranked = uint.MaxValue;

    private const float SecondsBetweenChecks = 0.5f;

    private readonly GlobalMatchMsgBox m_MatchMsgBox = new();

    /// <summary>Results that the player hasn't read yet, oldest first.</summary>
    private readonly List<Result> m_Results = [];

    /// <summary>
    /// Start time of the last game to which the player was called, by player and contest. Stored when he presses a
    /// button of the box, so that he isn't called again.
    /// </summary>
    private readonly Dictionary<(uint UserID, byte Contest), DateTime> m_Called = [];

    private sealed record Result(uint UserID, byte Contest, string Text, MatchMsgBoxType Kind);

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowMatchMsgBox = (text, contest, kind) => m_MatchMsgBox.ShowMatchMsgBox(text, contest, kind);
        RunningClient.Current.StartInnerCoroutine(ShowBoxes());
        news.Hear<tagMonthEndEvent>(KeepResult);
        news.Hear<tagMatchContiueGoldEvent>(_ => windows.Tip("Match_ContinueGold_Success", 1));
    }

    private void KeepResult(tagMonthEndEvent e)
    {
        if (m_MatchMsgBox.CalledContest == e.MonthID)
            m_MatchMsgBox.ShutDown();
        if (e.MonthIndex == Unranked)
            return;
        var hasReward = RoleMonth.HasReward(e.MonthID, e.MonthIndex);
        var text = StringTable.Instance.GetString(hasReward ? "Match_End_Warning" : "Match_End_Warning2");
        if (e.VipScores == 0)
            text = VipClause().Replace(text, "");
        text = StringTable.Format(text, e.MonthScores, e.VipScores, e.MonthIndex);
        var kind = hasReward ? MatchMsgBoxType.Match_Good : MatchMsgBoxType.Match_End;
        m_Results.Add(new(Me.GetUserID(), e.MonthID, text, kind));
        ShowNext();
    }

    private IEnumerable<Wait> ShowBoxes()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenChecks);
            var isLoggedOn = LogicManager.Instance.ActiveLogicType is LogicType.LOGIC_HALL or LogicType.LOGIC_SCENE;
            // Shows nothing while the player enters a room: the box would close when the screen changes.
            if (isLoggedOn && !GlobalEffectMgr.Instance.Message.MessageLoading)
                ShowNext();
        }
    }

    /// <summary>
    /// Shows one box at a time, since several contests may end or begin in the same minute. A box that closed with its
    /// screen, unanswered, is shown again.
    /// </summary>
    private void ShowNext()
    {
        // Closes a call to a game that is over. The client may have missed the end while it was disconnected: for
        // players who aren't ranked, the hall reports it only once.
        if (m_MatchMsgBox.IsLate)
            m_MatchMsgBox.ShutDown();
        if (m_MatchMsgBox.m_BaseWndObject is not null)
            return;

        var unread = m_Results.Find(static result => result.UserID == Me.GetUserID());
        if (unread is not null)
            m_MatchMsgBox.ShowMatchMsgBox(unread.Text, unread.Contest, unread.Kind, () => m_Results.Remove(unread));
        else if (ServerSetting.Instance.ShowMatchGuide)
            CallToStart();
    }

    /// <summary>
    /// Calls the player to a contest that he signed up for, once for each game, in its first minute. A player who is in
    /// a contest isn't called.
    /// </summary>
    private void CallToStart()
    {
        // Also requests the list if it hasn't arrived yet, even while the player is in a contest.
        var signedUp = Contests.GetSignUpList() ?? [];
        var isInContest = Me.GetMonthID() != 0;
        if (isInContest)
            return;
        foreach (var contest in signedUp)
        {
            if (!Contests.MonthIsBeginStar(contest))
                continue;
            var begin = Contests.GetMonthNowOrNextStarTime(contest).Begin;
            var call = (Me.GetUserID(), contest);
            if (m_Called.GetValueOrDefault(call) == begin)
                continue;
            var text = StringTable.Instance.GetString("Match_Start_Warning");
            m_MatchMsgBox.ShowMatchMsgBox(text, contest, MatchMsgBoxType.Match_Start, () => m_Called[call] = begin);
            return;
        }
    }

    /// <summary>Matches the part in brackets about the points that VIP adds. It is removed if there are none.</summary>
    [GeneratedRegex(@"\s*\([^()]*\{1:N0\}[^()]*\)")]
    private static partial Regex VipClause();
}
