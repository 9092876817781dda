using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Games.NineLines.Trov_Station;

namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// Main window of the nine-line slot. It has five reels and nine lines; all lines are always played, and runs win from
/// both ends.
/// </summary>
[Layout("TrovRes/Prefab/UI/", "UI_Trov_Main")]
public sealed partial class UI_Trov_Main : SlotWnd
{
    private readonly UI_Trov_Help m_Help = new();
    private readonly UI_Trov_Rank m_Rank = new();
    private readonly UI_Trov_Bet m_Trov_Bet = new();
    private readonly UI_Trov_BonusGamex m_BonusGamex = new();

    [At("Reels")] private readonly Node m_Reels = null!;

    private TrovReels m_ReelsView = null!;
    private NinePays? m_Pays;
    private Trov_Station m_GameStation;

    public override GameKind Kind => GameKind.GameKind_TrovLegend;

    public override uint PayPosition => 204;

    protected override Dictionary<byte, uint> LineBets => RoleTrov.Config.Trov_EveryLineBetMap;

    protected override int LineCount => NineLine.Count;

    protected override byte AutoVipLevle => RoleTrov.Config.AutoVipLevle;

    protected override EffectBGType Music => EffectBGType.EffectBgTrov;

    protected override IEnumerable<BaseWnd> PopUps => [m_Help, m_Rank, m_Trov_Bet, m_BonusGamex];

    protected override bool IsReadyToSpin => m_GameStation == WaitStart;

    protected override bool IsIdle => IsReadyToSpin;

    private static RoleTrov Table => RoleTrov.Instance;

    public override bool MayJoin() => RoleTrov.MayJoin();

    public override bool Join() => Table.OnJoinRoom();

    public override void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        m_Time += delta;
        m_ReelsView.Update(delta);
        m_Trov_Bet.Update(delta);
        m_BonusGamex.Update(delta);
    }

    protected override void TellHallOfLeaving() => Table.OnLeaveCarTable();

    protected override void InitAndBindEvent()
    {
        m_ReelsView = new(m_Reels, new Random((int)GlobalTimer.Instance.Ticks));
        m_Pays = NinePays.Load();
        m_BaseWndObject!.OnClick("TopRight/Help", () => m_Help.OpenUI(OpenUIStyle.ScaleFade));
        m_BaseWndObject!.OnClick("TopLeft/Rank", () => m_Rank.OpenUI(OpenUIStyle.ScaleFade));
        Hear<LC_Trov_Cmd_Line>(OnServer_StartGame);
        // No message here: RoleTrov has already told a player who has too little gold.
        Hear<LC_Trov_Cmd_Line_Flaut>(_ =>
        {
            // While the window waits for the hall's reply, its buttons can't be clicked.
            var isWaiting = m_GameStation == CanNotClick;
            if (TryTakeReply(isWaiting))
                AbandonSpin(reason: null);
        });
        base.InitAndBindEvent();
    }

    protected override void ClearLastSpin()
    {
        m_ReelsView.Clear();
        m_Top_Bet.Shown = false;
        m_Fireworks.Shown = false;
        m_Announcement.Shown = false;
        m_Coins.Shown = false;
        HideLinePay();
        SetBtnType(WaitStart);
    }

    protected override void RefreshBar() => SetBtnType(m_GameStation);

    protected override void OnStart()
    {
        switch (m_GameStation)
        {
            case WaitStart:
                StartGame();
                break;
            case RandomAnim or LineAndCharaterAnim:
                m_IsSkipped = true;
                m_ReelsView.Stop();
                SetBtnType(CanNotClick);
                break;
            case ShowResult:
                m_IsWinTaken = true;
                SetBtnType(CanNotClick);
                break;
        }
    }

    /// <summary>
    /// Starts or ends automatic play. If it is off and a win can be collected, the button opens the double-up instead.
    /// </summary>
    protected override void OnAuto()
    {
        if (m_GameStation == ShowResult && !IsHosting)
        {
            OpenDoubleUp();
            return;
        }
        ToggleAutoPlay();
        RefreshBar();
        if (IsHosting && IsReadyToSpin)
            StartGame();
    }

    protected override void StartGame()
    {
        if (!IsHaveEnoughMoney())
        {
            RefreshBar();
            return;
        }
        SetBtnType(CanNotClick);
        AskForSpin(() => Table.OnSendStartTrovTypeScroll(LineBet));
    }

    private void SetBtnType(Trov_Station station)
    {
        m_GameStation = station;
        var start = station switch
        {
            WaitStart => "StartSpin",
            RandomAnim => "StopSpin",
            LineAndCharaterAnim => "Trov_Skip",
            ShowResult => "Ploom_Take",
            _ => null,
        };
        var auto = station switch
        {
            WaitStart => "AutoSpin",
            ShowResult => "Ploom_Double",
            _ => null,
        };
        ShowBar(start, auto, mayBet: station == WaitStart);
    }

    private void OnServer_StartGame(LC_Trov_Cmd_Line result)
    {
        // The buttons can't be clicked while the hall's reply is awaited. If it comes too late, the player may already
        // start again.
        var canShowSpin = m_GameStation is CanNotClick or WaitStart;
        if (!TryTakeReply(canShowSpin))
            return;
        var unknownCell = Array.FindIndex(result.TypeImgID, static symbol => symbol >= (byte)Trov_CardType.Exit);
        if (unknownCell >= 0)
        {
            LogMgr.Log($"OnServer_StartGame   numbet:   {unknownCell}    {result.TypeImgID[unknownCell]}");
            AbandonSpin("Ploom_WrongGrid");
            return;
        }
        HasBonusGame = result.Result == LeadsToWheel;
        Play(ShowSpin(result));
    }

    /// <summary>Stops showing the winning lines and opens the double-up, with the win as its stake.</summary>
    private void OpenDoubleUp()
    {
        StopShow();
        m_ReelsView.Clear();
        m_Top_Bet.Shown = false;
        SetBtnType(CanNotClick);
        m_Trov_Bet.ShowTrov_Bet(Win, Gold, amount => Play(HandBack(amount)));
    }
}
