using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.SignIn;

/// <summary>
/// The sign-in calendar: a gift for each day of the month, and chests for players who sign in on enough days.
/// </summary>
[Layout("HallRes/UI/", "SignInWind")]
public sealed class HallLoinUI_SignIn : HallLoginUI_BaseWind
{
    private const int Chests = 5;
    private const int FirstChest = 5;
    private const int DaysInRow = 6;
    private const float RepeatPauseSeconds = 2;
    private const float ScrollPerRow = 0.26f;

    /// <summary>SliderNum of a full progress bar.</summary>
    private const float FullBar = 1000;

    [At("{0}", FirstChest + Chests)] private readonly Node[] m_SignInChestsInfo = null!;
    [At("10/0/1")] private readonly Grid m_Days = null!;
    [At("10/1")] private readonly ScrollBar m_ScrollBar = null!;
    [At("11")] private readonly Label m_SignedDays = null!;
    [At("12")] private readonly Label m_MissedDays = null!;
    [At("13")] private readonly PushButton m_RepeatBtn = null!;
    [At("13/0")] private readonly Label m_RetroactivePrice = null!;
    [At("13/2")] private readonly Node m_NothingMissed = null!;
    [At("14")] private readonly PushButton m_SignInBtn = null!;
    [At("Slider")] private readonly Sprite m_Slider = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd;

    private static RoleCheck Month => PlayerRole.Instance.CheckManager;

    private static RoleCheckConfig Config => FishConfig.Instance.m_CheckInfo;

    /// <summary>
    /// One of the pop-ups after log-on. Opens if the player hasn't signed in today and the server hasn't switched off
    /// the calendar; otherwise goes on to the next pop-up.
    /// </summary>
    public void IsCanCheck()
    {
        if (Month.IsCanCheckNowDay() && ServerSetting.Instance.IsShowSystem(GameSystem.Sign))
            InitGameObj();
        else
            HallRunTimeInfo.Instance.Login_UI?.CheckNext();
    }

    public void InitGameObj() => OpenUI(OpenUIStyle.None);

    protected override void InitAndBindEvent()
    {
        m_SignInBtn.Clicked += SignIn;
        m_RepeatBtn.Clicked += OnClickRepeatSignIn;
        Follow<tagCheckChangeEvent>(UpdateSignInData);
        // Updates the window after a reconnect, since the reply to a sign-in may have been lost. A player who has paid
        // to make up for a missed day, and doesn't see that it worked, would pay again, and for another day.
        Hear<LinkBack>(_ => UpdateSignInData());
    }

    protected override void OnClose()
    {
        ShutDown();
        HallRunTimeInfo.Instance.Login_UI?.CheckNext();
    }

    private void UpdateSignInData()
    {
        m_SignedDays.Text = StringTable.Instance.GetString("SignInWind_Tag1", Month.GetMonthCheckDaySum());
        m_MissedDays.Text = StringTable.Instance.GetString("SignInWind_RemainTimes", Month.GetCanCheckOtherSum());
        m_RetroactivePrice.Text = $"{Config.CheckOtherUser}";
        UpdateRepeatBtn();
        m_SignInBtn.IsEnabled = Month.IsCanCheckNowDay();
        UpdateSignInPropState();
        UpdateSignInChestsState();
    }

    private void UpdateRepeatBtn()
    {
        var hasMissedDays = Month.GetCanCheckOtherSum() > 0;
        m_RetroactivePrice.Node.Shown = hasMissedDays;
        m_NothingMissed.Shown = !hasMissedDays;
        m_RepeatBtn.IsEnabled = hasMissedDays;
    }

    private void UpdateSignInPropState()
    {
        var today = Month.GetNowDay();
        var signedDays = Month.GetMonthCheckDaySum();
        if (signedDays == 0)
            m_Slider.Fill = 0;
        else if (Config.CheckDayReward.TryGetValue(signedDays, out var reached))
            m_Slider.Fill = reached.SliderNum / FullBar;
        m_Days.Fill([.. Config.CheckDayReward], (row, day) => SetPropInfo(row, day.Key, day.Value, today));
        var rowOfToday = (today - 1) / DaysInRow;
        m_ScrollBar.Value = rowOfToday * ScrollPerRow;
    }

    private void SetPropInfo(Node row, byte day, CheckDay gift, byte today)
    {
        var isSigned = Month.IsCheckByDay(day);
        var isToday = day == today;
        var isDue = isToday && !isSigned;
        var isMissed = day < today && !isSigned;
        row.At("Got").Shown = isSigned;
        row.At("Light").Shown = isDue;
        row.At("Sparks").Shown = isDue;
        row.At("HaveNerverSign").Shown = isMissed;
        row.At("Vip").Shown = gift.VipLevel != 0;
        row.SetSprite("Vip", $"V{gift.VipLevel}");
        row.SetText("Day", StringTable.Instance.GetString("Day_Show", day));
        // The item is null if the reward has none that the client knows.
        var (item, amount) = Grants.Of(gift.RewardID).FirstOrDefault();
        row.SetSprite("Gift", item?.ItemIcon ?? "");
        row.SetText("Sum", amount ?? "");
        var isOver = isSigned || isMissed;
        row.At("Gift").Need<Sprite>().IsGrey = isOver;
        row.Need<Sprite>().IsGrey = isOver;
        row.OnClick(() =>
        {
            if (isToday)
                m_SignInBtn.Click();
        });
    }

    /// <summary>Shows the chests. A click only previews a chest: the hall hands out the contents by itself.</summary>
    private void UpdateSignInChestsState()
    {
        var chests = Config.MonthCheckReward.Take(Chests);
        foreach (var (index, (days, reward)) in chests.Index())
        {
            var label = m_SignInChestsInfo[index];
            var chest = m_SignInChestsInfo[FirstChest + index];
            var isReached = Month.GetMonthCheckDaySum() >= days;
            label.Need<Label>().Text = days + StringTable.Instance.GetString("Day");
            chest[0].Shown = isReached;
            chest.At("Closed").Shown = !isReached;
            chest.Need<PushButton>().IsOn = !isReached;
            chest.OnClick(() => Windows.PreviewRewardWnd(reward));
        }
    }

    private void SignIn()
    {
        var isSent = Month.CheckNowDay();
        m_SignInBtn.Await<LC_Cmd_CheckNowDay>(isSent);
    }

    private void OnClickRepeatSignIn()
    {
        if (PlayerRole.Instance.RoleMe.GetCurrency() < Config.CheckOtherUser)
        {
            Windows.ShowPayWnd(PayType.Diamond);
            return;
        }
        var isSent = Month.CheckOtherDay();
        m_RepeatBtn.Await<LC_Cmd_CheckOtherDay>(isSent, ButtonVerbs.Moment);
        m_RepeatBtn.IsEnabled = false;
        m_RepeatBtn.Node.Stage!.Schedule.After(RepeatPauseSeconds, m_RepeatBtn.Node, UpdateRepeatBtn);
    }
}
