using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Games.OceanSlot.Ploom_Station;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Main window of the ocean slot. It has five reels and fifteen lines; all lines are always played.</summary>
[Layout("PloomRes/Prefab/", "Ploom_Main")]
public sealed partial class Ploom_Main : SlotWnd
{
    private readonly Ploom_Help m_Help = new();
    private readonly Ploom_Rank m_Rank = new();
    private readonly Ploom_Bet m_DoubleUp = new();
    private readonly Ploom_LuckShell m_Shells = new();
    private readonly Ploom_Multiple m_Multiple = new();
    private readonly Ploom_ExitTips m_ExitTips = new();

    [At("Reels")] private readonly Node m_Reels = null!;
    [At("Top/TopCoin")] private readonly Label m_TopCoin = null!;
    [At("Top/Part")] private readonly Label m_PoolPart = null!;
    [At("FreeSpin")] private readonly Label m_Spin = null!;
    [At("Bottom/Bet")] private readonly PushButton m_BetBtn = null!;
    [At("Bottom/MulBtn")] private readonly PushButton m_MulBtn = null!;
    [At("Bottom/Multiple")] private readonly Label m_CurMul = null!;

    private OceanReelsView m_ReelsView = null!;
    private OceanPays? m_Pays;
    private Ploom_Station m_GameStation;

    /// <summary>The spin that was last requested is a free one.</summary>
    private bool m_IsFree;
    private int m_FreeSpinCount;

    /// <summary>The jackpot as it is shown.</summary>
    private long m_PoolValue;
    private Routine? m_PoolCount;

    public override GameKind Kind => GameKind.GameKind_PloomReels;

    public override uint PayPosition => 206;

    protected override Dictionary<byte, uint> LineBets => RolePloom.Config.Ploom_EveryLineBetMap;

    protected override int LineCount => OceanLine.Count;

    protected override byte AutoVipLevle => RolePloom.Config.AutoVipLevle;

    protected override EffectBGType Music => EffectBGType.EffectBgPloom;

    protected override IEnumerable<BaseWnd> PopUps => [m_Help, m_DoubleUp, m_Shells, m_Rank, m_Multiple, m_ExitTips];

    protected override bool IsReadyToSpin => m_GameStation == WaitStart;

    protected override bool IsIdle => m_GameStation is WaitStart or ShowResult;

    private static RolePloom Table => RolePloom.Instance;

    /// <summary>
    /// Number of free spins to show. One that the hall has just been asked for is left out; if the hall never replies,
    /// it counts again.
    /// </summary>
    private int FreeSpins => m_FreeSpinCount - (m_IsFree && IsAwaiting ? 1 : 0);

    public override bool MayJoin() => RolePloom.MayJoin();

    public override bool Join() => Table.OnJoinRoom();

    public override Task Prepare() => ResManager.Instance.Prepare(typeof(Ploom_Main), typeof(Ploom_LuckShell));

    public override void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        m_SpinSeconds += delta;
        m_ReelsView.Update(delta);
    }

    protected override void TellHallOfLeaving() => Table.OnLeavePloomTable();

    protected override void InitAndBindEvent()
    {
        m_FreeSpinCount = 0;
        m_PoolValue = Table.RewardPool;
        m_ReelsView = new(m_Reels, new Random((int)GlobalTimer.Instance.Ticks));
        m_Pays = SlotHelpWnd.ReadOdds() is { } odds ? new(odds) : null;
        m_BaseWndObject!.OnClick("TopRight/Help", () => m_Help.OpenUI(OpenUIStyle.ScaleFade));
        m_BaseWndObject!.OnClick("TopLeft/Rank", () => m_Rank.OpenUI(OpenUIStyle.ScaleFade));
        m_BaseWndObject!.OnClick("Result", () => m_IsTapped = true);
        m_BetBtn.Clicked += OpenDoubleUp;
        m_MulBtn.Clicked += OpenMultiple;
        Hear<PloomMultipleChange>(_ => ShowMultiple());
        Hear<MC_Pkt_PloomSpin>(OnServer_StartGame);
        base.InitAndBindEvent();
    }

    protected override void OnClose()
    {
        if (IsIdle && !IsHosting && m_FreeSpinCount > 0)
            m_ExitTips.Ask(ShutDown);
        else
            base.OnClose();
    }

    public override void CallAway(Action go)
    {
        if (m_FreeSpinCount > 0)
            m_ExitTips.Ask(go);
        else
            base.CallAway(go);
    }

    protected override void ClearLastSpin()
    {
        m_ReelsView.Clear();
        HideResult();
        SetBtnType(WaitStart);
    }

    protected override void RefreshBar() => SetBtnType(m_GameStation);

    protected override void OnStart()
    {
        switch (m_GameStation)
        {
            case RandomAnim:
                m_HasPlayerStoppedReels = true;
                m_ReelsView.Stop();
                break;
            case ShowResult:
                EndGame();
                StartGame();
                break;
            case WaitStart:
                StartGame();
                break;
        }
    }

    protected override void OnAuto()
    {
        ToggleAutoPlay();
        var wasWaiting = m_GameStation == WaitStart;
        SetBtnType(m_GameStation);
        if (!IsHosting)
            return;
        // EndGame starts the next spin by itself.
        if (wasWaiting)
            StartGame();
        else
            EndGame();
    }

    /// <summary>Asks the hall for a spin if the player can pay it or has a free one.</summary>
    protected override void StartGame()
    {
        // With too little gold this opens the shop, even before a free spin.
        var isRich = IsHaveEnoughMoney();
        m_IsFree = m_FreeSpinCount > 0;
        if (!isRich && !m_IsFree)
        {
            SetBtnType(WaitStart);
            return;
        }
        AskForSpin(() => Table.OnSendStartPloomSpin(LineBet));
        SetBtnType(CanNotClick);
    }

    private void SetBtnType(Ploom_Station station)
    {
        m_GameStation = station;
        var start = station switch
        {
            RandomAnim => "StopSpin",
            WaitStart or ShowResult => "StartSpin",
            _ => null,
        };
        var auto = IsIdle ? "AutoSpin" : null;
        var mayBet = IsIdle && FreeSpins == 0;
        ShowBar(start, auto, mayBet);
        m_BetBtn.Node.Shown = station == ShowResult && !IsHosting && Win > 0;
        m_Spin.Node.Shown = FreeSpins > 0;
        m_Spin.Text = StringTable.Instance.GetString("FreeSpins", FreeSpins);
        ShowMultiple();
        ShowPool();
    }

    /// <summary>Counts the displayed jackpot up or down to its new value.</summary>
    private void CountPoolTo(long pool)
    {
        m_PoolCount?.Stop();
        m_PoolCount = CountUp.Run(m_BaseWndObject!, m_PoolValue, pool, ShowSum);

        void ShowSum(long sum)
        {
            m_PoolValue = sum;
            ShowPool();
        }
    }

    /// <summary>Shows the whole jackpot, and the part of it that can be won with the current bet.</summary>
    private void ShowPool()
    {
        var part = RolePloom.Config.JackpotOf(m_PoolValue, LineBet);
        m_TopCoin.Text = Utility.NumberToStr(m_PoolValue);
        m_PoolPart.Text = StringTable.Instance.GetString("Ploom_PoolPart", Utility.NumberToStr(part));
    }

    /// <summary>
    /// Shows the current multiplier and the button to choose a card. The button only needs a certain VIP level, but no
    /// cards, since the window that it opens also sells them. During a spin the displayed multiplier stays the one that
    /// the spin began with.
    /// </summary>
    private void ShowMultiple()
    {
        m_MulBtn.Node.Shown = Me.GetVipLevel() >= RolePloom.Config.MulToolsLevel;
        m_MulBtn.IsEnabled = IsIdle;
        if (m_GameStation is RandomAnim or LineAnim)
            return;
        m_CurMul.Node.Shown = Table.MultipleNum > 1 && LineBet <= RolePloom.Config.MulToolsBet;
        m_CurMul.Text = $"x{Table.MultipleNum}";
        // Without a card in use, the button shows the one that doubles.
        var hasCard = OceanCards.ItemOf(Table.MultipleNum) != 0;
        var shownMultiple = hasCard ? Table.MultipleNum : 2;
        m_MulBtn.Node.SetSprite("Card", $"{shownMultiple}");
    }

    private void OnServer_StartGame(MC_Pkt_PloomSpin spin)
    {
        // The buttons can't be clicked while the hall's reply is awaited. If it comes too late, the player may already
        // start again.
        var canShowSpin = m_GameStation is CanNotClick or WaitStart;
        if (!TryTakeReply(canShowSpin))
            return;
        if (!RolePloom.IsSuccess(spin))
        {
            AbandonSpin("PloomStartGameWrong");
            return;
        }
        if (m_IsFree)
            m_FreeSpinCount--;
        var hasUnknownSymbol = spin.byGrid.Any(static symbol => symbol is 0 or > (byte)OceanSymbol.BONUS);
        if (hasUnknownSymbol)
        {
            AbandonSpin("Ploom_WrongGrid");
            return;
        }
        HasBonusGame = spin.iSmallGame > 0;
        Play(ShowSpin(spin));
    }

    /// <summary>Opens the window with the cards. Automatic play ends: it would go on behind the window.</summary>
    private void OpenMultiple()
    {
        IsHosting = false;
        RefreshBar();
        m_Multiple.OpenUI(OpenUIStyle.ScaleFade);
    }

    /// <summary>Stops showing the winning lines and opens the double-up, with the win as its stake.</summary>
    private void OpenDoubleUp()
    {
        if (m_GameStation != ShowResult || Win <= 0)
            return;
        StopShow();
        HideResult();
        m_ReelsView.Clear();
        SetBtnType(CanNotClick);
        m_DoubleUp.ShowPloom_Bet(Win, () => Play(HandBack()));
    }
}
