/*
 * Runs the pool window from loading to closing. Join asks RoleTamsel for the player's own pool,
 * and ShowWnd opens the window if needed and redraws it for the pool that he has come to.
 * RoleTamsel holds the pool's data; the steal and clean buttons send requests to it, and the
 * TamselChanged and TamselActed events lead to RefreshTamsel and DoAction. Update drives the fish,
 * the rubbish, the waiting time on the buttons and the periodic reload, and does nothing while the
 * window is closed.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>A pool with its fish: the player's own, or one that he visits.</summary>
[Layout("TamselRes/Prefab/", "TamselMainUI")]
public sealed partial class TamselMainUI : BaseWnd, ISubGame
{
    private const int RubbishCount = 9;
    private const float RefreshSeconds = 5;

    private readonly TamselRank m_TamselRank = new();
    private readonly TamselSearch m_TamselSearch = new();
    private readonly TamselShop m_TamselShop = new();
    private readonly TamselSell m_TamselSell = new();
    private readonly TamselLogPanel m_TamselLogPanel = new();
    private readonly TamselHelp m_TamselHelp = new();

    [At("TopRight/BtnBg/CloseBtn")] private readonly PushButton m_CloseBtn = null!;
    [At("Bottom/BtnBg/SellBtn")] private readonly Node m_SellBtn = null!;
    [At("Bottom/BtnBg/FeedBtn")] private readonly Node m_FeedBtn = null!;
    [At("Bottom/BtnBg/StealingFishBtn")] private readonly PushButton m_StealBtn = null!;
    [At("Bottom/BtnBg/CleanBtn")] private readonly PushButton m_CleanBtn = null!;
    [At("Bottom/BtnBg/UseCount")] private readonly Label m_BtnUseCount = null!;
    [At("Bottom/BtnBg/UseCount1")] private readonly Label m_BtnUseCount1 = null!;
    [At("Bottom/BtnBg/StealingFishBtn/Sprite")] private readonly Sprite m_BtnDelayTime = null!;
    [At("Bottom/BtnBg/CleanBtn/Sprite")] private readonly Sprite m_BtnDelayTime2 = null!;
    [At("TopLeft/Head_Tamsel/HeadTexture")] private readonly Photo m_HeadTextrue = null!;
    [At("TopLeft/Head_Tamsel/NameLabel")] private readonly Label m_NickName = null!;
    [At("TopLeft/Head_Tamsel/GameID")] private readonly Label m_GameID = null!;
    [At("TopLeft/Head_Tamsel/vip")] private readonly Label m_VipLabel = null!;
    [At("BottomLeft")] private readonly Node m_CoinPanel = null!;
    [At("BottomLeft/CoinNum")] private readonly Label m_CoinNum = null!;
    [At("BottomLeft/Diamod")] private readonly Label m_Diamod = null!;
    [At("Center/Weight")] private readonly Label m_Weight = null!;

    private TamselMove m_FishMove = null!;
    private FishMoveCollier m_FishMoveCollier = null!;
    private float m_SecondsToRefresh;

    public GameKind Kind => GameKind.End;

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    private static RoleTamsel Pool => RoleTamsel.Instance;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    /// <summary>
    /// The fish models must be ready before the window opens: TamselMove takes them once, in its
    /// constructor, and leaves out for good each one that it can't get then.
    /// </summary>
    public Task Prepare() =>
        Task.WhenAll([
            ResManager.Instance.Prepare(GetType()),
            .. TamselMove.Bodies.Select(FishResManager.Instance.Prepare),
        ]);

    public bool Join() => Pool.OnLoadTamsel(Me.GetUserID(), EnterTamselType.Hall);

    /// <summary>Only the client forgets the pool: the hall doesn't keep track of visitors.</summary>
    public void LeaveTable() => Pool.Close();

    /// <summary>Shows the pool that the player has come to, and opens the window if necessary.</summary>
    public void ShowWnd()
    {
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
        // Comes after OpenUI, because LoadSence uses the fish and the rubbish that
        // InitAndBindEvent creates.
        LoadSence();
    }

    public void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        m_SecondsToRefresh -= delta;
        if (m_SecondsToRefresh < 0)
        {
            m_SecondsToRefresh = RefreshSeconds;
            // Despite its name, this loads the pool again if its data are old.
            Pool.IsNeedRefreshPool();
        }
        var waitingTimeLeft = Pool.GetCountDownRate();
        m_BtnDelayTime.Fill = waitingTimeLeft;
        m_BtnDelayTime2.Fill = waitingTimeLeft;
        // New rubbish appears when the player may clean again.
        if (waitingTimeLeft == 0)
            m_FishMoveCollier.CreaterRubbish(RubbishCount);
        m_FishMoveCollier.Update(delta);
        m_FishMove.Update(delta);
        // Comes after the fish has moved, so that glow and shadow take this frame's position and
        // don't lag behind.
        FollowFish();
    }

    public override void ShutDown()
    {
        // On a closed window this part is skipped, so that a further call neither closes the pool
        // nor changes the music.
        if (m_BaseWndObject is not null)
        {
            BaseWnd[] windows =
            [m_TamselHelp, m_TamselLogPanel, m_TamselSell, m_TamselShop, m_TamselSearch, m_TamselRank];
            foreach (var window in windows)
                window.ShutDown();
            Pool.Close();
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
        }
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        var chance = new Random((int)GlobalTimer.Instance.Ticks);
        m_FishMove = new(m_Vista, chance);
        m_FishMoveCollier = new(m_Wave, m_Rubbish, m_Piece, chance);
        m_FishMoveCollier.Ended += EndClean;
        // This object outlives its window, so the state of the last opening is reset. A leftover
        // m_IsCleanEffect, for example, would make RefreshTamsel hold back the weight.
        m_SecondsToRefresh = RefreshSeconds;
        m_IsCleanEffect = false;
        m_Stealing = null;
        m_CloseBtn.Clicked += OnClose;
        Bind("TopRight/BtnBg/HelpBtn", () => m_TamselHelp.OpenUI(OpenUIStyle.ScaleFade));
        Bind("Left/BtnBg/LogBtn", () => m_TamselLogPanel.OpenUI(OpenUIStyle.ScaleFade));
        Bind("Left/BtnBg/RankBtn", () => m_TamselRank.OpenUI(OpenUIStyle.ScaleFade));
        m_BaseWndObject!.At("Left/BtnBg/RankBtn").Shown = ServerSetting.Instance.IsShowSystem(GameSystem.Tamsel_Rank);
        Bind("Bottom/BtnBg/SellBtn", Sell);
        Bind("Bottom/BtnBg/FeedBtn", Feed);
        m_StealBtn.Clicked += Steal;
        m_CleanBtn.Clicked += Clean;
        Hear<TamselChanged>(e => RefreshTamsel(e.WeightDelay));
        Hear<TamselActed>(e => DoAction(e.Action, e.Gold));
        Follow<tagRoleChangeEvent>(ShowSelf);
        Hear<tagRoleVipChangeEvent>(_ =>
        {
            ShowSelf();
            ShowVip();
        });
        m_TamselSearch.OpenUI(OpenUIStyle.None);
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBgTamsel);
    }

    /// <summary>Closes the player's own pool. From somebody else's pool, he returns to his own first.</summary>
    protected override void OnClose()
    {
        if (Pool.IsMine())
            CloseUI(null, CloseUIStyle.None);
        else
            Pool.OnLoadTamsel(Me.GetUserID(), EnterTamselType.Hall);
    }

    private void Bind(string path, Action action) => m_BaseWndObject!.OnClick(path, action);

    private void LoadSence()
    {
        // Help and search aren't in this list and so stay open when the pool changes; ShutDown
        // closes them.
        BaseWnd[] windows = [m_TamselRank, m_TamselLogPanel, m_TamselShop, m_TamselSell];
        foreach (var window in windows)
            window.ShutDown();
        var isMine = Pool.IsMine();
        // The picture tells what OnClose will do: close the window, or go back to the player's own
        // pool.
        m_CloseBtn.Node[0].Need<Sprite>().Name = isMine ? "mark-close" : "mark-back";
        m_SellBtn.Shown = isMine;
        m_Weight.Node.Shown = isMine;
        m_CoinPanel.Shown = isMine;
        m_FeedBtn.Shown = !isMine;
        m_FishMoveCollier.ClearAllRubbish();
        // The order matters: EndMove clears the path and puts the fish elsewhere, RefreshTamsel
        // dresses it for the new owner, and StartMove then builds a path from its new place. With
        // EndMove last, the path would be empty and the fish wouldn't swim.
        m_FishMove.EndMove();
        RefreshTamsel(weightDelay: 0);
        m_FishMove.StartMove();
    }

    /// <summary>
    /// A delay holds back the weight alone. With weightDelay 2, name, actions left and fish change
    /// at once, and the weight 2 seconds later, even if a cleaning is still being shown. Without
    /// pool data, nothing changes.
    /// </summary>
    private void RefreshTamsel(float weightDelay)
    {
        var owner = Pool.curTamsel;
        if (owner is null)
            return;
        Faces.Show(m_HeadTextrue, owner.dwFaceID, owner.dwOtherUserID);
        var actionsLeft = $"{Pool.ActionsLeft()}";
        m_BtnUseCount.Text = actionsLeft;
        m_BtnUseCount1.Text = actionsLeft;
        m_NickName.Text = owner.szNickName;
        m_GameID.Text = $"(ID:{owner.dwGameID})";
        ShowVip();
        // Without a delay, the weight stays as it is while a cleaning is being shown.
        if (weightDelay > 0)
            RunningClient.Current.Stage.Schedule.After(weightDelay, m_BaseWndObject!, ShowWeight);
        else if (!m_IsCleanEffect)
            ShowWeight();
        var look = Pool.GetFishWeight();
        if (look is null)
            return;
        m_FishMove.Dress(look.FishMesh, look.FishScale, look.IsShowCrown);
        m_Glow.Shown = look.IsShowEffect;
    }

    /// <summary>
    /// Shows the VIP level of the pool's owner. The player's own may have risen since the pool was loaded.
    /// </summary>
    private void ShowVip()
    {
        // In another player's pool, curTamsel must not be null here. Level 0 hides the label.
        var level = Pool.IsMine() ? Me.GetVipLevel() : Pool.curTamsel!.byVipLevel;
        m_VipLabel.Text = $"v{level}";
        m_VipLabel.Node.Shown = level != 0;
    }

    private void ShowWeight() => m_Weight.Text = Pool.GetWeightStr(isMine: true, goldNum: 0);

    /// <summary>
    /// Fills the panel even while it is hidden in another player's pool, so that it is up to date
    /// on return.
    /// </summary>
    private void ShowSelf()
    {
        m_CoinNum.Text = Utility.NumberToStr(Me.GetGlobel());
        m_Diamod.Text = Utility.NumberToStr(Me.GetCurrency());
        var face = m_BaseWndObject!.At("BottomLeft/Face");
        var vipLevel = Me.GetVipLevel();
        face.SetText("VipLevel", vipLevel == 0 ? "" : $"v{vipLevel}");
        Faces.Show(face.At("HeadTexture").Need<Photo>(), Me.GetFaceID(), Me.GetUserID());
    }

    /// <summary>
    /// Opens the sale only if the sellable part reaches the minimum. With a minimum of 1000 and 700
    /// sellable, a pool of 1200 gives the first tip and one of 900 the second. Without pool data,
    /// the comparison with null is false, which also gives the second.
    /// </summary>
    private void Sell()
    {
        var rules = RoleTamsel.Config;
        if (Pool.Sellable >= rules.SellMiniNum)
        {
            m_TamselSell.OpenUI(OpenUIStyle.ScaleFade);
            return;
        }
        var least = Pool.GetWeightStr(isMine: false, rules.SellMiniNum);
        // The fish is heavy enough, but a part of it can't be sold.
        if (Pool.curTamsel?.nSafeBoxGlobel >= rules.SellMiniNum)
            Tip("Tamsel_KeptAndLeast", 2, Pool.GetWeightStr(isMine: false, rules.FirstGold), least);
        else
            Tip("Tamsel_SellFailur2", 2, least);
    }

    private void Feed()
    {
        // A VIP level that is too low is reported first. After that, only a pool reached by search
        // can be fed; one opened from the log gets the last tip.
        if (Me.GetVipLevel() < RoleTamsel.Config.JoinVip)
            Tip("GoldBeanIsNotVipLockeD", 2, RoleTamsel.Config.JoinVip);
        else if (Pool.curEnterType == EnterTamselType.Search)
            m_TamselShop.OpenUI(OpenUIStyle.ScaleFade);
        else
            Tip("Tamsel_FeedFaiure", 2);
    }

    private void Steal()
    {
        if (Pool.IsMine())
        {
            Tip("Tamsel_ShopTips7", 2);
            return;
        }
        if (!Pool.IsCanUseAction())
            return;
        // The button waits for the reply only if OnStealFish returns true. A theft that succeeds
        // is shown later, by DoAction.
        if (Pool.OnStealFish())
            m_StealBtn.Await(Pool.Reply);
    }

    private void Clean()
    {
        // A click while a cleaning runs is ignored. Unlike Steal, this has no test for the
        // player's own pool, so the request can be made there too.
        if (m_FishMoveCollier.IsStart)
            return;
        if (!Pool.IsCanUseAction())
            return;
        if (Pool.OnCleanTamsel())
            m_CleanBtn.Await(Pool.Reply);
    }
}
