using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Contests;

/// <summary>The contests that the player can sign up for, and those that he has signed up for, the nearest first.</summary>
[Layout("HallRes/", "ContestWind")]
public sealed class HallLoginUI_Contest : HallLoginUI_BaseWind
{
    [At("Clock/Label")] private readonly Label m_TopMatchSysTimeLabel = null!;
    [At("List/Grid")] private readonly Grid m_Grid = null!;
    [At("None")] private readonly Node m_None = null!;
    private readonly MatchDetail m_MatchDetail = new();

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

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
        m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, Tick());
    }

    /// <summary>Prizes of a place, and the pictures of the things.</summary>
    private static tagItemOnce FirstPrizeOf(tagMonthConfig contest) =>
        contest.m_MonthReward.TryGetValue(1, out var place) && FishConfig.Instance.GetRewardOnceByID(place.RewardID) is { RewardItemVec: [var first, ..] } ? first : default;

    private static (string Icon, string Text) FeeOf(tagMonthConfig contest) => contest switch
    {
        { SignGlobel: > 0 } => ("100", Utility.NumberToStr(contest.SignGlobel)),
        { SignCurrey: > 0 } => ("500", Utility.NumberToStr(contest.SignCurrey)),
        { SignMadel: > 0 } => ("200", Utility.NumberToStr(contest.SignMadel)),
        { SignItem.ItemSum: > 0 } when IconOf(contest.SignItem.ItemID) is { } icon => (icon, Utility.NumberToStr(contest.SignItem.ItemSum)),
        _ => ("100", StringTable.Instance.GetString("Free")),
    };

    private static string? IconOf(uint item) => FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(item)?.ItemIcon;

    private static string DayOf(DateTime begin) =>
        StringTable.Instance.GetString(begin.Date == Now.Date ? "Match_Today" : $"Match_Day{(int)begin.DayOfWeek}");

    private IEnumerable<Wait> Tick()
    {
        for (var second = -1; ;)
        {
            // The contests open and close by the clock alone.
            if (Now.Second != second)
            {
                second = Now.Second;
                m_TopMatchSysTimeLabel.Text = Now.ToString("HH:mm:ss", CultureInfo.InvariantCulture);
                UpdateMatchData();
            }
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>Rows stay where they are and are written anew, so that nobody's touch or place in the list is lost.</summary>
    private void UpdateMatchData()
    {
        if (Contests.GetSignUpList() is null)
            return;
        tagMonthConfig[] shown =
        [
            .. FishConfig.Instance.m_MatchInfo.m_MonthMap.Values
                .Where(static contest => Contests.MonthIsInSignUp(contest.MonthID) || Contests.IsSignedUp(contest.MonthID))
                .OrderBy(static contest => Contests.GetMonthNowOrNextStarTime(contest.MonthID).Begin),
        ];
        m_None.Shown = shown.Length == 0;
        m_Grid.Fill(shown, SetMatchInfo);
    }

    private void SetMatchInfo(Node row, tagMonthConfig contest)
    {
        var id = contest.MonthID;
        row.OnClick(() => m_MatchDetail.Show(id));
        if (FishConfig.Instance.m_MatchInfo.m_MonthStr.TryGetValue(id, out var texts))
        {
            row.SetText("About/Name", texts.MonthName);
            row.SetSprite("Icon", texts.MonthIcon);
        }
        row.SetText("About/Players/Label", $"{Contests.GetMonthSigUpPlayerSum(id)}");
        var begin = Contests.GetMonthNowOrNextStarTime(id).Begin;
        row.SetText("Start/Day", DayOf(begin));
        row.SetText("Start/Time", begin.ToString("HH:mm", CultureInfo.InvariantCulture));

        var fee = FeeOf(contest);
        row.SetSprite("Fee/Sum/Icon", fee.Icon);
        row.SetText("Fee/Sum/Label", fee.Text);
        if (FirstPrizeOf(contest) is { ItemID: not 0 } prize && IconOf(prize.ItemID) is { } icon)
        {
            row.SetSprite("Award/Sum/Icon", icon);
            row.SetText("Award/Sum/Label", Utility.NumberToStr(prize.ItemSum));
        }
        UpdateMatchStatus(row.At("Entry").Need<PushButton>(), id);
    }

    private static void UpdateMatchStatus(PushButton button, byte id)
    {
        var (isSignedUp, isOpen) = (Contests.IsSignedUp(id), Contests.MonthIsInStar(id));
        button.Look = isSignedUp ? "button-orange" : "button-green";
        button.IsEnabled = !isSignedUp || isOpen;
        button.Node.SetText("Label", StringTable.Instance.GetString(!isSignedUp ? "Match_SignUp" : isOpen ? "Match_Enter" : "Match_Waits"));
        button.OnClick(() =>
        {
            if (!isSignedUp)
                Contests.SignUpMonth(id);
            else
                HallRunTimeInfo.Instance.Login?.JoinMonth(id);
        });
    }
}
