using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Shop;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// Main window of the gem game, which has three levels with 15 locks each. The hall holds what the player wins there
/// until he leaves with it, or until all locks are open and the bonus ball decides what percentage of it is paid out.
/// </summary>
[Layout("QuibRes/Prefab/UI/", "Quib")]
public sealed partial class GameQuibUI : BaseWnd, ISubGame
{
    private const int MostLines = 5;
    private const int LocksOfLevel = 15;
    private const int Locks = 3 * LocksOfLevel;

    /// <summary>Seconds that automatic play waits for the hall's reply.</summary>
    private const float AutoPatience = 5;

    private readonly BetSteps m_Lines = new();
    private readonly BetSteps m_Bet = new();
    private readonly Request m_Reply = new();
    private readonly HeldNotices m_Notices = new();
    private readonly MiniGame_Settting m_Setting = new();
    private readonly QuibHelp m_Help = new();
    private readonly QuibRank m_Rank = new();
    private readonly QuibExit m_Exit = new();
    private readonly QuibFinalGet m_FinalGet = new();

    [At("Center/LevleTtileSprite")] private readonly Label m_Level = null!;
    [At("Center/Box")] private readonly Node m_Boxes = null!;
    [At("Center/Frames")] private readonly Node m_Frames = null!;
    [At("Center/Keys")] private readonly Label m_Keys = null!;
    [At("Center/DiamondParents")] private readonly Node m_Cave = null!;
    [At("Center/DiamondParents/EndSprite")] private readonly Node m_End = null!;
    [At("Center/DiamondParents/EndSpriteNoneMoney")] private readonly Node m_EndNoneMoney = null!;
    [At("Left/TotalRewardLabel")] private readonly Label m_TotalLabel = null!;
    [At("Right/BtnStart")] private readonly PushButton m_StartBtn = null!;
    [At("Right/BtnHosting")] private readonly PushButton m_HostingBtn = null!;
    [At("Right/BtnHosting/Label")] private readonly Label m_HostingText = null!;
    [At("Right/LineAdd")] private readonly PushButton m_LineAdd = null!;
    [At("Right/LineDelete")] private readonly PushButton m_LineDelete = null!;
    [At("Right/MoneyAdd")] private readonly PushButton m_MoneyAdd = null!;
    [At("Right/MoneyDelete")] private readonly PushButton m_MoneyDelete = null!;
    [At("Right/LineKeyList")] private readonly Node m_LineKeys = null!;
    [At("Right/AllMoneyLabel")] private readonly Label m_AllMoney = null!;
    [At("Right/CurGameLabel")] private readonly Label m_CurGame = null!;
    [At("Right/OneLineMoneyLable")] private readonly Label m_OneLineMoney = null!;

    /// <summary>True from a bet until its round has been shown to the end.</summary>
    private bool m_IsBusy;

    /// <summary>Automatic play is on.</summary>
    private bool m_IsAutoPlay;

    /// <summary>The hall has been sent a bet, and its reply may still be shown.</summary>
    private bool m_IsReplyWanted;

    /// <summary>Seconds since the last bet was sent.</summary>
    private float m_SecondsSinceBet;

    /// <summary>Number of open locks, in all levels.</summary>
    private int m_Opened;

    /// <summary>Gold that the hall holds for the player in this game.</summary>
    private long m_Held;

    /// <summary>Gold that all players together have won in this game, as it is shown.</summary>
    private long m_Total;

    /// <summary>Gold per line and number of lines of the last bet.</summary>
    private (uint Bet, int Lines) m_LastBet;

    public GameKind Kind => GameKind.GameKind_QuibVault;

    public string NewsBar => "SystyemNoticeQuib";

    public uint PayPosition => 202;

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static RoleQuib Table => RoleQuib.Instance;

    private static long Gold => PlayerRole.Instance.RoleMe.GetGlobel();

    private uint LineBet => RoleQuib.Config.EveryLineBetMap.GetValueOrDefault((byte)m_Bet.Step);

    public bool Join() => Table.OnJoinRoom();

    /// <summary>Leaves the table. The 1 makes the hall save the game for the player's next visit.</summary>
    public void LeaveTable() => Table.OnLeaveCarTable(bsave: 1);

    public void Rejoin() => Table.OnJoinRoom();

    public void Announce(NoticeInfo win) => m_Notices.Tell(win.userName, win);

    public void ForgetLastBet()
    {
        m_Lines.Forget();
        m_Bet.Forget();
    }

    public void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        m_Gems.Update(delta);
        m_FinalGet.Update(delta);
        m_SecondsSinceBet += delta;
        var isReplyOverdue = m_Reply.IsOpen && m_SecondsSinceBet >= AutoPatience;
        if (m_IsAutoPlay && isReplyOverdue)
            GiveUp();
    }

    public override void ShutDown()
    {
        if (m_BaseWndObject is not null)
        {
            m_Reply.End();
            BaseWnd[] windows = [m_FinalGet, m_Help, m_Setting, m_Exit, m_Rank];
            foreach (var window in windows)
                window.ShutDown();
            m_Notices.Release();
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
        }
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        m_IsBusy = false;
        m_IsAutoPlay = false;
        m_IsReplyWanted = false;
        m_Round = null;
        m_StageToApply = null;
        m_Held = 0;
        m_Total = 0;
        m_Gems = new(m_Cave, new Random((int)GlobalTimer.Instance.Ticks));
        m_Wins = new(m_Item, m_Hint);
        m_Lines.Begin(MostLines, usual: MostLines);
        m_Bet.Begin(RoleQuib.Config.EveryLineBetMap.Count);
        BindButtons();
        Hear<CL_QuibGameInfo>(GetServerDiamondInfo);
        Hear<LC_Cmd_GetStageAndBrickLeft>(stage =>
        {
            m_StageToApply = stage;
            ApplyStage();
        });
        Hear<LC_Cmd_SetRoomCurrentGobel>(total => ShowTotal(total.iCurretnGobel));
        ShowLevel(1);
        ShowOpenLocks(0);
        ShowIdleGems();
        Follow<tagRoleChangeEvent>(ShowMoney);
        Hear<GoldBought>(_ => CoinFlight.To(Stage.PlaceOf(m_AllMoney.Node)));
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound10);
    }

    protected override void OnClose()
    {
        if (m_IsAutoPlay)
            Tip("UOM_Quib_ExitFailInHosting", 2);
        else
            m_Exit.Ask(Gold + m_Held, m_Held, Leave);
    }

    private void BindButtons()
    {
        Bind("Help", () => m_Help.OpenUI(OpenUIStyle.ScaleFade));
        Bind("Pay", ShowShop);
        Bind("Exit", OnClose);
        Bind("GoldRank", () => m_Rank.OpenUI(OpenUIStyle.ScaleFade));
        Bind("Setting", () => m_Setting.OpenUI(OpenUIStyle.ScaleFade));
        m_HostingBtn.Clicked += OnHosting;
        m_StartBtn.Clicked += OnStart;
        m_LineAdd.Clicked += () => Change(m_Lines, 1);
        m_LineDelete.Clicked += () => Change(m_Lines, -1);
        m_MoneyAdd.Clicked += () => Change(m_Bet, 1);
        m_MoneyDelete.Clicked += () => Change(m_Bet, -1);
    }

    private static void ShowShop()
    {
        var layout = ResManager.Instance.LoadObject<Node>("UI_Quib_Shop", "QuibRes/Prefab/UI/", ResType.QuibRes);
        Windows.ShowPayWnd(PayType.Gold, layout);
    }

    /// <param name="save">1 to save the game for the next visit, 0 to have its gold paid out.</param>
    private void Leave(byte save)
    {
        if (save == 0)
            ForgetLastBet();
        Table.OnLeaveCarTable(save);
        ShutDown();
    }

    private void Bind(string button, Action action) => m_BaseWndObject!.OnClick($"Right/{button}", action);

    private void Change(BetSteps steps, int by)
    {
        steps.Change(by);
        RefreshButtons();
    }

    /// <summary>Updates the buttons, the number of lines and the bet on a line.</summary>
    private void RefreshButtons()
    {
        var mayBet = !m_IsBusy && !m_IsAutoPlay;
        m_StartBtn.Node.Shown = !m_IsAutoPlay;
        m_StartBtn.IsEnabled = !m_IsBusy;
        m_HostingBtn.IsEnabled = !IsFinished;
        var hostingX = m_IsAutoPlay ? -213 : -112;
        m_HostingBtn.Node.Place = new(hostingX, -268.6f, 0);
        m_HostingText.Text = StringTable.Instance.GetString(m_IsAutoPlay ? "Quib_Manual" : "Quib_Auto");
        m_LineAdd.IsEnabled = mayBet && m_Lines.Step < MostLines;
        m_LineDelete.IsEnabled = mayBet && m_Lines.Step > 1;
        m_MoneyAdd.IsEnabled = mayBet && m_Bet.Step < RoleQuib.Config.EveryLineBetMap.Count;
        m_MoneyDelete.IsEnabled = mayBet && m_Bet.Step > 1;
        for (var line = 0; line < MostLines; line++)
            m_LineKeys[line].Shown = line < m_Lines.Step;
        m_OneLineMoney.Text = Utility.NumberToStr(LineBet);
    }

    private void ShowMoney()
    {
        m_AllMoney.Text = Utility.NumberToStr(Gold + m_Held);
        m_CurGame.Text = Utility.NumberToStr(m_Held);
        RefreshButtons();
    }

    private void ShowTotal(long total)
    {
        m_Total = total;
        m_TotalLabel.Text = Utility.NumberToStr(total);
    }

    private void OnHosting()
    {
        if (m_IsAutoPlay)
            m_IsAutoPlay = false;
        else if (!IsFinished)
            m_IsAutoPlay = IsHaveEnoughMoney();
        if (m_IsAutoPlay && !m_IsBusy)
            BeginRound();
        RefreshButtons();
    }

    private void OnStart()
    {
        if (IsFinished)
        {
            if (m_Held != 0)
                m_FinalGet.Show(Gold + m_Held, m_Held, OnBallClosed);
            NewGame();
        }
        else if (IsHaveEnoughMoney())
        {
            BeginRound();
        }
    }

    private void OnBallClosed()
    {
        // OnStart has already done this. But after a reconnect in the meantime, this window shows the finished game
        // again.
        NewGame();
        m_Notices.Release();
    }

    /// <summary>
    /// True if the player's gold and what the hall holds for him in this game together cover the next bet. Otherwise
    /// automatic play ends and the shop opens.
    /// </summary>
    private bool IsHaveEnoughMoney()
    {
        if (Gold + m_Held >= (long)LineBet * m_Lines.Step)
            return true;
        m_IsAutoPlay = false;
        RefreshButtons();
        Windows.ShowGiftShopUI();
        return false;
    }
}
