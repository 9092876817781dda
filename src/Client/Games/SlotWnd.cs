using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Shop;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games;

/// <summary>
/// Main window of a slot: the bar below the reels, the bet, the request for a spin, and joining and leaving. A derived
/// class says in which state its game is, shows each spin in one routine, and calls <see cref="ShowBar"/> whenever its
/// state changes.
/// </summary>
public abstract partial class SlotWnd : BaseWnd, ISubGame
{
    private readonly BetSteps m_Bet = new();
    private readonly Request m_Reply = new();
    private readonly HeldNotices m_Notices = new();
    private readonly MiniGame_Settting m_Setting = new();

    [At("Bottom/Start")] private readonly PushButton m_StartBtn = null!;
    [At("Bottom/Start/Label")] private readonly Label m_StartText = null!;
    [At("Bottom/Auto")] private readonly PushButton m_AutoBtn = null!;
    [At("Bottom/Auto/Label")] private readonly Label m_AutoText = null!;
    [At("Bottom/BetAdd")] private readonly PushButton m_BetAdd = null!;
    [At("Bottom/BetDelete")] private readonly PushButton m_BetDelete = null!;
    [At("Bottom/OneLineBet")] private readonly Label m_OneLineBet = null!;
    [At("Bottom/AllBet")] private readonly Label m_AllBet = null!;
    [At("Bottom/Coin")] private readonly Label m_Coin = null!;
    [At("Bottom/WinScroe")] private readonly Label m_WinScroe = null!;
    [At("LinePay")] private readonly Label m_LinePay = null!;

    private Routine? m_ShowRoutine;

    /// <summary>A spin has been requested, and its reply would still be shown, even after a timeout.</summary>
    private bool m_IsExpected;

    public abstract GameKind Kind { get; }

    public string NewsBar => "SystyemNoticeReels";

    public abstract uint PayPosition { get; }

    protected static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    protected static RoleMe Me => PlayerRole.Instance.RoleMe;

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    /// <summary>Gold per line, by bet step.</summary>
    protected abstract Dictionary<byte, uint> LineBets { get; }

    protected abstract int LineCount { get; }

    protected abstract byte AutoVipLevle { get; }

    protected abstract EffectBGType Music { get; }

    /// <summary>Windows that open over the reels, and are closed with this one.</summary>
    protected abstract IEnumerable<BaseWnd> PopUps { get; }

    /// <summary>The next spin may begin.</summary>
    protected abstract bool IsReadyToSpin { get; }

    /// <summary>The player may leave, unless automatic spinning is on.</summary>
    protected abstract bool IsIdle { get; }

    /// <summary>The player has won a bonus game and hasn't finished it yet.</summary>
    protected bool HasBonusGame { get; set; }

    /// <summary>
    /// The hall has been asked for a spin, and the client still waits for the reply. False again after a timeout.
    /// </summary>
    protected bool IsAwaiting => m_Reply.IsOpen;

    /// <summary>Automatic spinning is on.</summary>
    protected bool IsHosting { get; set; }

    protected uint LineBet => LineBets.GetValueOrDefault((byte)m_Bet.Step);

    protected uint AllBet => LineBet * (uint)LineCount;

    /// <summary>The player's gold as the bar shows it.</summary>
    protected long Gold { get; private set; }

    /// <summary>The last win, as the bar shows it. It is the stake if the player chooses to double it.</summary>
    protected long Win { get; set; }

    public virtual Task Prepare() => ResManager.Instance.Prepare(GetType());

    public abstract bool MayJoin();

    public abstract bool Join();

    /// <summary>
    /// Tells the hall that the player leaves, but only if the window is closed: an open one does so when it closes.
    /// </summary>
    public void LeaveTable()
    {
        if (m_BaseWndObject is null)
            TellHallOfLeaving();
    }

    public void Announce(NoticeInfo win) => m_Notices.Tell(win.userName, win);

    public void ForgetLastBet() => m_Bet.Forget();

    public virtual void CallAway(Action go)
    {
        if (!HasBonusGame)
        {
            go();
            return;
        }
        Windows.ShowConfirmMessgeWnd(
            new()
            {
                Mode = ConfirmDialogType.ConfirmAndCancel,
                Message = StringTable.Instance.GetString("Slot_BonusIsOn"),
                BtnOkLabel = StringTable.Instance.GetString("Stay"),
                CancelBtnLabel = StringTable.Instance.GetString("Leave"),
                CancelLeaves = true,
                OnClickCancel = _ => go(),
            }
        );
    }

    public abstract void Update(float delta);

    public override void ShutDown()
    {
        if (m_BaseWndObject is not null)
        {
            m_Reply.End();
            ClosePopUps();
            GlobalAudioMgr.Instance.StopLoopAudio();
            TellHallOfLeaving();
            m_Notices.Release();
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
        }
        base.ShutDown();
    }

    protected static void PlaySound(OrdianryMusic sound) => GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);

    /// <summary>Tells the hall that the player leaves.</summary>
    protected abstract void TellHallOfLeaving();

    /// <summary>Clears what the last spin has shown, so that the next one may begin.</summary>
    protected abstract void ClearLastSpin();

    /// <summary>Updates the bar to the game's present state.</summary>
    protected abstract void RefreshBar();

    protected abstract void OnStart();

    protected abstract void OnAuto();

    /// <summary>Asks the hall for a spin, if the player can pay it or has a free one.</summary>
    protected abstract void StartGame();

    protected override void InitAndBindEvent()
    {
        IsHosting = false;
        HasBonusGame = false;
        m_IsExpected = false;
        Win = 0;
        m_Bet.Begin(LineBets.Count);
        m_BaseWndObject!.SetText("Bottom/NickName", Me.GetNickName());
        var photo = m_BaseWndObject!.At("Bottom/HeadTextrue").Need<Photo>();
        Faces.Show(photo, Me.GetFaceID(), Me.GetUserID());
        m_BaseWndObject!.OnClick("TopRight/Options", () => m_Setting.OpenUI(OpenUIStyle.ScaleFade));
        m_BaseWndObject!.OnClick("TopLeft/Shop", static () => Windows.ShowPayWnd(PayType.Gold));
        m_StartBtn.Clicked += OnStart;
        m_AutoBtn.Clicked += OnAuto;
        m_BetAdd.Clicked += () => ChangeBet(1);
        m_BetDelete.Clicked += () => ChangeBet(-1);
        ClearLastSpin();
        Follow<tagRoleChangeEvent>(ShowGoldBetweenSpins);
        Hear<GoldBought>(_ => CoinFlight.To(Stage.PlaceOf(m_Coin.Node)));
        Hear<LinkBack>(_ => m_Reply.Repeat());
        GlobalAudioMgr.Instance.PlayerBGMusic(Music);
    }

    protected override void OnClose()
    {
        if (IsHosting)
            Tip("UOM_Trov_ExitFailInHosting", 2);
        else if (!IsIdle)
            Tip("UOM_Trov_ExitFailInHosting2", 2);
        else
            CloseUI(null, CloseUIStyle.None);
    }

    /// <summary>
    /// Turns automatic spinning off or on. To turn it on, the player needs a certain VIP level and enough gold.
    /// </summary>
    protected void ToggleAutoPlay()
    {
        if (IsHosting)
            IsHosting = false;
        else if (Me.GetVipLevel() < AutoVipLevle)
            Tip("PloomVipLess", 2, AutoVipLevle);
        else
            IsHosting = IsHaveEnoughMoney();
    }

    protected bool IsHaveEnoughMoney()
    {
        if (Me.GetGlobel() >= AllBet)
            return true;
        Windows.ShowGiftShopUI();
        IsHosting = false;
        return false;
    }

    /// <summary>
    /// Asks the hall for a spin and waits for its reply. <paramref name="ask"/> sends the request, and sends it again
    /// after a broken connection.
    /// </summary>
    protected void AskForSpin(Action ask)
    {
        m_IsExpected = true;
        m_Reply.Begin(m_BaseWndObject!, ask, () => AbandonSpin("MiniGame_NoAnswer"));
    }

    /// <summary>
    /// Accepts the hall's reply to a spin, however late: only the first one, and only while nothing else is going on.
    /// False if the reply must be ignored.
    /// </summary>
    /// <param name="isIdle">True if the window isn't showing anything else.</param>
    protected bool TryTakeReply(bool isIdle)
    {
        if (!m_IsExpected || !isIdle)
            return false;
        m_IsExpected = false;
        m_Reply.End();
        return true;
    }

    /// <summary>Ends the spin without a result, and automatic play too.</summary>
    /// <param name="reason">Key of the tip that tells the player why; null for no tip.</param>
    protected void AbandonSpin(string? reason)
    {
        IsHosting = false;
        HasBonusGame = false;
        if (reason is not null)
            Tip(reason, 2);
        ClearLastSpin();
        ShowGold(Me.GetGlobel());
    }

    /// <summary>Runs the routine that shows a spin. <see cref="StopShow"/> ends it at any time.</summary>
    protected void Play(IEnumerable<Wait> show) =>
        m_ShowRoutine = RunningClient.Current.Stage.Schedule.Run(m_BaseWndObject!, show);

    protected void ClosePopUps()
    {
        m_Setting.ShutDown();
        foreach (var window in PopUps)
            window.ShutDown();
    }

    protected void StopShow() => m_ShowRoutine?.Stop();

    /// <summary>Ends the round. If automatic spinning is on, the next one starts by itself.</summary>
    protected void EndGame()
    {
        StopShow();
        m_Notices.Release();
        HasBonusGame = false;
        Win = 0;
        ClearLastSpin();
        ShowGold(Me.GetGlobel());
        if (IsHosting)
            RunningClient.Current.Stage.Schedule.After(0.5f, m_BaseWndObject!, SpinAgain);
    }

    /// <summary>During a spin, the player's new gold would give the result away.</summary>
    private void ShowGoldBetweenSpins()
    {
        if (IsReadyToSpin)
            ShowGold(Me.GetGlobel());
    }

    private void SpinAgain()
    {
        if (IsHosting && IsReadyToSpin)
            StartGame();
    }

    private void ChangeBet(int by)
    {
        m_Bet.Change(by);
        RefreshBar();
    }
}
