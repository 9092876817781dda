using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Contest;

/// <summary>
/// The message box of the contests. It calls the player to a game, asks whether he wants to leave one, shows his
/// result, or sells him more gold for the game.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "Match_MsgBox")]
public sealed class GlobalMatchMsgBox : BaseWnd
{
    private const string RewardTitle = "ranks";

    [At("Title")] private readonly Label m_Title = null!;
    [At("Message")] private readonly Label m_MsgDecLabel = null!;
    [At("Result")] private readonly Node m_Result = null!;
    [At("Result/Picture")] private readonly Sprite m_MsgTitleSprite = null!;
    [At("Picture")] private readonly Node m_FishSprite = null!;
    [At("Warning")] private readonly Label m_WarningTipsLabel = null!;
    [At("Enter")] private readonly PushButton m_Enter = null!;
    [At("Leave")] private readonly PushButton m_Leave = null!;
    [At("Stay")] private readonly PushButton m_Stay = null!;
    [At("Buy")] private readonly PushButton m_Buy = null!;
    [At("Fine")] private readonly PushButton m_Fine = null!;
    private byte m_MatchID;
    private DateTime m_GameEnd;
    private Action? m_OnAnswered;

    /// <summary>
    /// The contest that the box calls the player to; null if the box is closed or shows something else.
    /// </summary>
    public byte? CalledContest => IsShow() && m_Enter.Node.Shown ? m_MatchID : null;

    /// <summary>Whether the box calls the player to a game that has ended in the meantime.</summary>
    public bool IsLate => CalledContest is not null && SystemTime.Instance.GetSystemDateTime >= m_GameEnd;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    /// <param name="strDec">The text; ignored for <see cref="MatchMsgBoxType.Match_BuyGold"/>, which has its
    /// own.</param>
    /// <param name="matchID">The contest that the box is about.</param>
    /// <param name="type">Decides which buttons and pictures are shown.</param>
    /// <param name="answered">Called when the player presses a button of the box, but not if the box closes by itself,
    /// for example because the screen changes.</param>
    public void ShowMatchMsgBox(string strDec, byte matchID, MatchMsgBoxType type, Action? answered = null)
    {
        m_MatchID = matchID;
        m_GameEnd = Contests.GetMonthNowOrNextStarTime(matchID).End;
        m_OnAnswered = answered;
        OpenUI(OpenUIStyle.ScaleFade);
        m_MsgDecLabel.Text = strDec;
        if (FishConfig.Instance.m_MatchInfo.m_MonthStr.TryGetValue(matchID, out var texts))
            m_Title.Text = texts.MonthName;
        switch (type)
        {
            case MatchMsgBoxType.Match_Start:
                ShowButtons(m_Enter);
                break;
            case MatchMsgBoxType.Match_Leave:
                ShowButtons(m_Leave, m_Stay);
                break;
            case MatchMsgBoxType.Match_End or MatchMsgBoxType.Match_Good:
                ShowResult(hasReward: type == MatchMsgBoxType.Match_Good);
                break;
            case MatchMsgBoxType.Match_BuyGold:
                OfferGold();
                break;
        }
    }

    protected override void InitAndBindEvent()
    {
        CloseOn(m_Enter, JoinGame);
        CloseOn(m_Leave, static () => GlobalHallUIMgr.Instance.LeaveRoom());
        CloseOn(m_Stay);
        CloseOn(m_Fine);
        CloseOn(m_Buy, BuyGold);
    }

    protected override void OnClose()
    {
        m_OnAnswered?.Invoke();
        base.OnClose();
    }

    /// <summary>Returns the price of more gold, the name of the currency, and how much of it the player has.</summary>
    private static (string Price, string Name, string Held) PriceOf(tagMonthConvert step) =>
        step switch
        {
            { LostCurrey: not 0 } => (
                Utility.NumberToStr(step.LostCurrey),
                StringTable.Instance.GetString("Diamond"),
                Utility.NumberToStr(Me.GetCurrency())
            ),
            { LostGlobel: not 0 } => (
                Utility.NumberToStr(step.LostGlobel),
                StringTable.Instance.GetString("Coin"),
                Utility.NumberToStr(Me.GetGlobel())
            ),
            _ => (
                Utility.GetMedalNumShow(step.LostMedal),
                StringTable.Instance.GetString("Match_Medals"),
                Utility.GetMedalNumShow(Me.GetMedal())
            ),
        };

    private static void ShowButtons(params ReadOnlySpan<PushButton> buttons)
    {
        foreach (var button in buttons)
            button.Node.Shown = true;
    }

    /// <summary>Makes a button close the box.</summary>
    /// <param name="act">What the button does before that; null if it only closes the box.</param>
    private void CloseOn(PushButton button, Action? act = null) =>
        button.Clicked += () =>
        {
            m_OnAnswered?.Invoke();
            act?.Invoke();
            ShutDown();
        };

    private void JoinGame()
    {
        // An open game may ask the player first. Until he answers, the box can come up for another contest.
        var match = m_MatchID;
        GlobalHallUIMgr.Instance.GameLogicMgr.CallAway(() => Contests.JoinMonth(match));
    }

    /// <summary>Buys more gold for the game, or opens the shop if the player can't pay for it.</summary>
    private void BuyGold()
    {
        var lacksMoney = m_WarningTipsLabel.Node.Shown;
        if (lacksMoney)
            GlobalHallUIMgr.Instance.ShowGiftShopUI();
        else
            Contests.AddMonthGlobel();
    }

    private void ShowResult(bool hasReward)
    {
        ShowButtons(m_Fine);
        m_Result.Shown = true;
        m_FishSprite.Shown = false;
        if (!hasReward)
            return;
        m_MsgTitleSprite.Name = RewardTitle;
        m_Fine.Node.SetText("Label", StringTable.Instance.GetString("Match_Great"));
    }

    private void OfferGold()
    {
        // Null if the player has already bought as often as the contest allows.
        if (Contests.GetNextConvert() is not { } step)
        {
            m_MsgDecLabel.Text = StringTable.Instance.GetString("Match_BuyGold_Warning2");
            ShowButtons(m_Leave);
            m_Leave.Node.Place = m_Fine.Node.Place;
            return;
        }
        var (price, name, held) = PriceOf(step);
        var contest = FishConfig.Instance.m_MatchInfo.m_MonthMap[Me.GetMonthID()];
        var purchasesLeft = contest.MaxConvertSum - Me.GetMonthAddGlobelNum();
        m_MsgDecLabel.Text = StringTable.Instance.GetString(
            "Match_BuyGold_Warning", purchasesLeft, price, name, step.AddMonthGlobel, held
        );
        ShowButtons(m_Leave, m_Buy);
        if (Me.GetGlobel() < step.LostGlobel)
            WarnOfLack("Coin");
        else if (Me.GetCurrency() < step.LostCurrey)
            WarnOfLack("Diamond");
    }

    /// <param name="currency">Key of the name of the currency that the player lacks.</param>
    private void WarnOfLack(string currency)
    {
        var name = StringTable.Instance.GetString(currency);
        m_WarningTipsLabel.Node.Shown = true;
        m_WarningTipsLabel.Text = StringTable.Instance.GetString("Match_BuyGold_Warning3", name);
    }
}
