using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Contests;

/// <summary>Lists the contests that the player can sign up for or has signed up for, the earliest first.</summary>
[Layout("HallRes/", "ContestWind")]
public sealed class HallLoginUI_Contest : HallLoginUI_BaseWind
{
    /// <summary>
    /// Top edge and height of the whole area, and row heights of the open contests and of the later ones.
    /// </summary>
    private const float Top = 222;
    private const float Height = 452;
    private const float OpenRowHeight = 156;
    private const float LaterRowHeight = 68;

    /// <summary>Space around the open contests, and height of the heading above the later ones.</summary>
    private const float Padding = 12;
    private const float HeadingHeight = 56;

    [At("Clock/Label")] private readonly Label m_TopMatchSysTimeLabel = null!;
    [At("Pane")] private readonly Widget m_Pane = null!;
    [At("List/Grid")] private readonly Grid m_Grid = null!;
    [At("Next")] private readonly Node m_Next = null!;
    [At("Next/Title")] private readonly Label m_NextTitle = null!;
    [At("Next/Grid")] private readonly Grid m_NextGrid = null!;
    private readonly MatchDetail m_MatchDetail = new();

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    private static IEnumerable<tagMonthConfig> AllContests => FishConfig.Instance.m_MatchInfo.m_MonthMap.Values;

    private static DateTime Now => SystemTime.Instance.GetSystemDateTime;

    public override void ShutDown()
    {
        m_MatchDetail.ShutDown();
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        Hear<tagMonthSignUpChangeEvent>(_ => UpdateMatchData());
        Hear<tagMonthSignUpOnceChangeEvent>(_ => UpdateMatchData());
        Hear<tagMonthSignUpSumChangeEvent>(_ => UpdateMatchData());
        m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, UpdateEverySecond());
    }

    private static (string Icon, string Text) FeeOf(tagMonthConfig contest)
    {
        if (contest.SignGlobel > 0)
            return ("100", Utility.NumberToStr(contest.SignGlobel));
        if (contest.SignCurrey > 0)
            return ("500", Utility.NumberToStr(contest.SignCurrey));
        if (contest.SignMadel > 0)
            return ("200", Utility.GetMedalNumShow(contest.SignMadel));
        var item = contest.SignItem;
        var icon = IconOf(item.ItemID);
        if (item.ItemSum > 0 && icon is not null)
            return (icon, Utility.NumberToStr(item.ItemSum));
        return ("100", StringTable.Instance.GetString("Free"));
    }

    private static string? IconOf(uint item) =>
        FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(item)?.ItemIcon;

    private static string DayOf(DateTime begin)
    {
        var isToday = begin.Date == Now.Date;
        var key = isToday ? "Match_Today" : $"Match_Day{(int)begin.DayOfWeek}";
        return StringTable.Instance.GetString(key);
    }

    private IEnumerable<Wait> UpdateEverySecond()
    {
        var shownSecond = -1;
        while (true)
        {
            // Updates the list every second: contests open and close by the clock, without an event.
            if (Now.Second != shownSecond)
            {
                shownSecond = Now.Second;
                m_TopMatchSysTimeLabel.Text = Now.ToString("HH:mm:ss", CultureInfo.InvariantCulture);
                UpdateMatchData();
            }
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>
    /// Updates the rows in place, so that no touch and no scroll position is lost. The contests that open next are
    /// shown below them.
    /// </summary>
    private void UpdateMatchData()
    {
        if (Contests.GetSignUpList() is null)
            return;
        var open = AllContests.Where(static contest => IsOpen(contest.MonthID))
            .OrderBy(static contest => Contests.GetMonthNowOrNextStarTime(contest.MonthID).Begin);
        tagMonthConfig[] shown = [.. open];
        m_Grid.Fill(shown, SetMatchInfo);
        var height = 0f;
        if (shown.Length > 0)
        {
            var heightOfAll = shown.Length * OpenRowHeight + Padding;
            height = Math.Min(heightOfAll, Height);
        }
        m_Pane.Node.Shown = height > 0;
        m_Pane.Size = m_Pane.Size with { Y = height };
        // Keeps the upper edge where it is: the position is that of the pane's middle, and Y points up.
        m_Pane.Node.Place = new(0, Top - height / 2, 0);
        ShowNext(shown, Top - height);
    }

    private static bool IsOpen(byte contest) => Contests.MonthIsInSignUp(contest) || Contests.IsSignedUp(contest);

    /// <summary>Shows the contests that open next, as many as fit.</summary>
    /// <param name="open">The contests that are already shown.</param>
    /// <param name="headingTop">Upper edge of the heading, which is the lower edge of the open contests.</param>
    private void ShowNext(tagMonthConfig[] open, float headingTop)
    {
        const float bottom = Top - Height;
        var freeHeight = headingTop - bottom - HeadingHeight;
        var freeRows = (int)Math.Max(0, freeHeight / LaterRowHeight);
        var later = AllContests.Except(open)
            .OrderBy(static contest => Contests.GetMonthNowOrNextSignTime(contest.MonthID).Begin);
        tagMonthConfig[] next = [.. later.Take(freeRows)];
        m_Next.Shown = next.Length > 0;
        m_Next.Place = new(0, headingTop, 0);
        m_NextTitle.Text = StringTable.Instance.GetString(open.Length == 0 ? "Match_None" : "Match_Next");
        m_NextGrid.Fill(next, static (row, contest) =>
        {
            ShowName(row, "Name", contest.MonthID);
            ShowTime(row, Contests.GetMonthNowOrNextSignTime(contest.MonthID).Begin);
        });
    }

    private static void ShowName(Node row, string label, byte id)
    {
        if (!FishConfig.Instance.m_MatchInfo.m_MonthStr.TryGetValue(id, out var texts))
            return;
        row.SetText(label, texts.MonthName);
        row.SetSprite("Icon", texts.MonthIcon);
    }

    private static void ShowTime(Node row, DateTime begin)
    {
        row.SetText("Start/Day", DayOf(begin));
        row.SetText("Start/Time", begin.ToString("HH:mm", CultureInfo.InvariantCulture));
    }

    private void SetMatchInfo(Node row, tagMonthConfig contest)
    {
        var id = contest.MonthID;
        row.OnClick(() => m_MatchDetail.Show(id));
        ShowName(row, "About/Name", id);
        row.SetText("About/Players/Label", $"{Contests.GetMonthSigUpPlayerSum(id)}");
        ShowTime(row, Contests.GetMonthNowOrNextStarTime(id).Begin);

        var fee = FeeOf(contest);
        row.SetSprite("Fee/Sum/Icon", fee.Icon);
        row.SetText("Fee/Sum/Label", fee.Text);
        if (contest.m_MonthReward.TryGetValue(1, out var firstPlace))
            ShowPrize(row, firstPlace.RewardID);
        UpdateMatchStatus(row.At("Entry").Need<PushButton>(), id);
    }

    /// <summary>Shows the first item of a reward.</summary>
    private static void ShowPrize(Node row, ushort reward)
    {
        var prizes = Grants.Of(reward);
        if (prizes.Count == 0)
            return;
        var prize = prizes[0];
        row.SetSprite("Award/Sum/Icon", prize.Item.ItemIcon);
        row.SetText("Award/Sum/Label", prize.Amount);
    }

    private static void UpdateMatchStatus(PushButton button, byte id)
    {
        var isSignedUp = Contests.IsSignedUp(id);
        var hasBegun = Contests.MonthIsInStar(id);
        var text = "Match_SignUp";
        if (isSignedUp)
            text = hasBegun ? "Match_Enter" : "Match_Waits";
        button.Look = isSignedUp ? "button-orange" : "button-green";
        button.IsEnabled = !isSignedUp || hasBegun;
        button.Node.SetText("Label", StringTable.Instance.GetString(text));
        button.OnClick(() =>
        {
            if (isSignedUp)
            {
                Contests.JoinMonth(id);
                return;
            }
            var isSent = Contests.SignUpMonth(id);
            button.Await<LC_Cmd_SignUpMonthSucess, LC_Cmd_SignUpMonthFiled>(isSent, ButtonVerbs.Moment);
        });
    }
}
