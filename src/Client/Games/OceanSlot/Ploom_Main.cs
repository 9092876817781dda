using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Games.OceanSlot.Ploom_Station;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>The ocean slot: five reels, fifteen lines, all of them always played.</summary>
[Layout("PloomRes/Prefab/", "Ploom_Main")]
public sealed partial class Ploom_Main : BaseWnd, ISubGame
{
    private readonly BetSteps m_Bet = new();
    private readonly Request m_Reply = new();
    private readonly HeldNotices m_Notices = new();
    private readonly MiniGame_Settting m_Setting = new();
    private readonly Ploom_Help m_Help = new();
    private readonly Ploom_Rank m_Rank = new();
    private readonly Ploom_Bet m_DoubleUp = new();
    private readonly Ploom_LuckShell m_Shells = new();
    private readonly Ploom_ExitTips m_ExitTips = new();

    [At("Reels")] private readonly Node m_Reels = null!;
    [At("Top/TopCoin")] private readonly Label m_TopCoin = null!;
    [At("FreeSpin")] private readonly Node m_FreeSpin = null!;
    [At("FreeSpin/Label")] private readonly Label m_Spin = null!;
    [At("Bottom/Start")] private readonly PushButton m_StartBtn = null!;
    [At("Bottom/Start/Label")] private readonly Label m_StartText = null!;
    [At("Bottom/Auto")] private readonly PushButton m_AutoBtn = null!;
    [At("Bottom/Auto/Label")] private readonly Label m_AutoText = null!;
    [At("Bottom/Bet")] private readonly PushButton m_BetBtn = null!;
    [At("Bottom/BetAdd")] private readonly PushButton m_BetAdd = null!;
    [At("Bottom/BetDelete")] private readonly PushButton m_BetDelete = null!;
    [At("Bottom/OneLineBet")] private readonly Label m_OneLineBet = null!;
    [At("Bottom/AllBet")] private readonly Label m_AllBet = null!;
    [At("Bottom/Coin")] private readonly Label m_Coin = null!;
    [At("Bottom/WinScroe")] private readonly Label m_WinScroe = null!;

    private OceanWindow m_Window = null!;
    private Ploom_Station m_GameStation;
    private bool m_IsHosting;
    private bool m_IsExpected;
    private bool m_IsFree;
    private int m_FreeSpinCount;
    private long m_Gold;
    private long m_Win;
    private long m_PoolValue;

    public GameKind Kind => GameKind.GameKind_PloomReels;

    public uint PayPosition => 206;

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private static RolePloom Table => RolePloom.Instance;

    private uint LineBet => RolePloom.Config.Ploom_EveryLineBetMap.GetValueOrDefault((byte)m_Bet.Step);

    private bool IsIdle => m_GameStation is WaitStart or ShowResult;

    public bool Join() => Table.OnJoinRoom();

    public void Announce(NoticeInfo win) => m_Notices.Tell(win.userName, win);

    public void ForgetLastBet() => m_Bet.Forget();

    public void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        m_Rolled += delta;
        m_Window.Update(delta);
    }

    public override void ShutDown()
    {
        if (m_BaseWndObject is not null)
        {
            m_Reply.End();
            foreach (var window in (BaseWnd[])[m_Help, m_DoubleUp, m_Shells, m_Rank, m_Setting, m_ExitTips])
                window.ShutDown();
            Table.OnLeavePloomTable();
            m_Notices.Release();
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
        }
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        (m_IsHosting, m_IsExpected, m_FreeSpinCount, m_Win, m_PoolValue) = (false, false, 0, 0, Table.RewardPool);
        m_Window = new(m_Reels, new Random((int)GlobalTimer.Instance.Ticks));
        m_Bet.Begin(RolePloom.Config.Ploom_EveryLineBetMap.Count);
        m_TopCoin.Text = Utility.NumberToStr(m_PoolValue);
        m_BaseWndObject!.SetText("Bottom/NickName", Me.GetNickName());
        Faces.Show(m_BaseWndObject!.At("Bottom/HeadTextrue").Need<Photo>(), Me.GetFaceID(), Me.GetUserID());
        Bind("TopRight/Help", () => m_Help.OpenUI(OpenUIStyle.ScaleFade));
        Bind("TopRight/Options", () => m_Setting.OpenUI(OpenUIStyle.ScaleFade));
        Bind("TopLeft/Rank", () => m_Rank.OpenUI(OpenUIStyle.ScaleFade));
        Bind("TopLeft/Shop", static () => Windows.ShowPayWnd(PayType.Gold));
        Bind("Result", () => m_IsTapped = true);
        m_StartBtn.Clicked += OnStart;
        m_AutoBtn.Clicked += OnAuto;
        m_BetBtn.Clicked += GoToBet;
        m_BetAdd.Clicked += () => ChangeBet(1);
        m_BetDelete.Clicked += () => ChangeBet(-1);
        Hear<MC_Pkt_PloomSpin>(OnServer_StartGame);
        SetBtnType(WaitStart);
        Follow<tagRoleChangeEvent>(() =>
        {
            if (m_GameStation == WaitStart)
                ShowGold(Me.GetGlobel());
        });
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBgPloom);
    }

    protected override void OnClose()
    {
        if (m_IsHosting || !IsIdle)
            Tip(m_IsHosting ? "UOM_Trov_ExitFailInHosting" : "UOM_Trov_ExitFailInHosting2", 2);
        else if (m_FreeSpinCount > 0)
            m_ExitTips.Ask(ShutDown);
        else
            CloseUI(null, CloseUIStyle.None);
    }

    private void Bind(string path, Action action) => m_BaseWndObject!.OnClick(path, action);

    private void SetBtnType(Ploom_Station station)
    {
        m_GameStation = station;
        m_StartText.Text = StringTable.Instance.GetString(station == RandomAnim && !m_IsHosting ? "StopSpin" : "StartSpin");
        m_AutoText.Text = StringTable.Instance.GetString(m_IsHosting ? "MaunalSpin" : "AutoSpin");
        m_StartBtn.IsEnabled = !m_IsHosting && (IsIdle || station == RandomAnim);
        m_AutoBtn.IsEnabled = m_IsHosting || IsIdle;
        m_BetBtn.Node.Shown = station == ShowResult && !m_IsHosting && m_Win > 0;
        var mayBet = IsIdle && !m_IsHosting && m_FreeSpinCount == 0;
        m_BetAdd.IsEnabled = mayBet && m_Bet.Step < RolePloom.Config.Ploom_EveryLineBetMap.Count;
        m_BetDelete.IsEnabled = mayBet && m_Bet.Step > 1;
        m_OneLineBet.Text = Utility.NumberToStr(LineBet);
        m_AllBet.Text = Utility.NumberToStr(LineBet * OceanLine.Count);
        m_WinScroe.Text = Utility.NumberToStr(m_Win);
        m_FreeSpin.Shown = m_FreeSpinCount > 0;
        m_Spin.Text = StringTable.Instance.GetString("FreeSpins", m_FreeSpinCount);
    }

    private void ChangeBet(int by)
    {
        m_Bet.Change(by);
        SetBtnType(m_GameStation);
    }

    private void OnStart()
    {
        switch (m_GameStation)
        {
            case RandomAnim:
                m_IsStopped = true;
                m_Window.Stop();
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

    /// <summary>Off it goes at any time, and nothing else happens. On, it takes a rank and enough gold.</summary>
    private void OnAuto()
    {
        if (m_IsHosting)
            m_IsHosting = false;
        else if (Me.GetVipLevel() < RolePloom.Config.AutoVipLevle)
            Tip("PloomVipLess", 2, RolePloom.Config.AutoVipLevle);
        else
            m_IsHosting = IsHaveEnoughMoney();
        var wasWaiting = m_GameStation == WaitStart;
        SetBtnType(m_GameStation);
        if (!m_IsHosting)
            return;
        if (wasWaiting)
            StartGame();
        else
            EndGame();
    }

    private bool IsHaveEnoughMoney()
    {
        if (Me.GetGlobel() >= (ulong)LineBet * (ulong)OceanLine.Count)
            return true;
        Windows.ShowGiftShopUI();
        m_IsHosting = false;
        return false;
    }

    /// <summary>Free spins are played by the poorest, too.</summary>
    private void StartGame()
    {
        var isRich = IsHaveEnoughMoney();
        m_IsFree = m_FreeSpinCount > 0;
        if (!isRich && !m_IsFree)
        {
            SetBtnType(WaitStart);
            return;
        }
        m_FreeSpinCount -= m_IsFree ? 1 : 0;
        m_IsExpected = true;
        SetBtnType(CanNotClick);
        Table.OnSendStartPloomSpin(LineBet);
        m_Reply.Begin(m_BaseWndObject!, () => GiveUp("MiniGame_NoAnswer"));
    }

    private void GiveUp(string reason)
    {
        m_IsHosting = false;
        Tip(reason, 2);
        SetBtnType(WaitStart);
        ShowGold(Me.GetGlobel());
    }

    /// <summary>The first answer to a spin plays, however late, unless something else is going on.</summary>
    private void OnServer_StartGame(MC_Pkt_PloomSpin spin)
    {
        if (!m_IsExpected || m_GameStation is not (CanNotClick or WaitStart))
            return;
        m_IsExpected = false;
        m_Reply.End();
        if (!RolePloom.IsSuccess(spin))
        {
            m_FreeSpinCount += m_IsFree ? 1 : 0;
            GiveUp("PloomStartGameWrong");
            return;
        }
        if (spin.byGrid.Any(static symbol => symbol is 0 or > (byte)OceanSymbol.BONUS))
        {
            GiveUp("Ploom_WrongGrid");
            return;
        }
        m_Show = RunningClient.Current.Stage.Schedule.Run(m_BaseWndObject!, Play(spin));
    }

    private void EndGame()
    {
        m_Show?.Stop();
        m_Notices.Release();
        m_Window.Clear();
        m_Result.Shown = m_Wave.Shown = false;
        m_Win = 0;
        SetBtnType(WaitStart);
        ShowGold(Me.GetGlobel());
        if (m_IsHosting)
            RunningClient.Current.Stage.Schedule.After(0.5f, m_BaseWndObject!, () =>
            {
                if (m_IsHosting && m_GameStation == WaitStart)
                    StartGame();
            });
    }

    /// <summary>What was won is put on a card. The lines don't go on below.</summary>
    private void GoToBet()
    {
        if (m_GameStation != ShowResult || m_Win <= 0)
            return;
        m_Show?.Stop();
        m_Result.Shown = false;
        m_Window.Clear();
        SetBtnType(CanNotClick);
        m_DoubleUp.ShowPloom_Bet(m_Win, EndGame);
    }

    private void ShowGold(long gold)
    {
        m_Gold = gold;
        m_Coin.Text = Utility.NumberToStr(gold);
    }
}
