using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The chest window at the side of a fish room. A chest that the player has caught flies into it, and the hall opens
/// one chest at a time. The hall's messages that a chest is open or over are played in order, and only after the chest
/// has arrived.
/// </summary>
[Layout("SceneRes/UI/", "ChestWind")]
public sealed partial class SceneChestMgr
{
    /// <summary>Seconds that a caught chest rests where its fish was, before it flies into the window.</summary>
    private const float RestSeconds = 1.7f;
    private const float ShowSeconds = 1;
    private const float BetweenBoxes = 0.2f;

    /// <summary>
    /// Seconds to wait after a box begins to open, before the next one opens by itself or the chest ends. LongSeconds
    /// applies once more boxes are open than the player may open himself, so that he can look at the prizes.
    /// </summary>
    private const float ShortSeconds = 0.2f;
    private const float LongSeconds = 3;

    /// <summary>Seconds after which the window closes if the hall doesn't open the chest.</summary>
    private const float Patience = 10;

    [At("Panel")] private readonly Node m_Panel = null!;
    [At("Panel/Slot{0}", RoleChest.Boxes)] private readonly Node[] m_Slots = null!;
    [At("Panel/Title")] private readonly Label m_Title = null!;
    [At("Panel/Time")] private readonly Label m_LabelTime = null!;
    [At("Panel/Waiting")] private readonly Node m_BoxNum = null!;
    [At("Panel/Waiting/Label")] private readonly Label m_LabelBoxNum = null!;
    [At("Panel/Cancel")] private readonly PushButton m_Cancel = null!;

    private readonly Glitter m_Glitter = new(PanleLayer.NormalAdd);
    private readonly DropItemManager m_FlyBoxs;
    private readonly FishPackages m_Packages;

    /// <summary>
    /// Functions that play the hall's messages that a chest is open or over. The first one is called again in later
    /// frames until it returns true.
    /// </summary>
    private readonly Queue<Func<bool>> m_MessageList = [];

    private readonly List<byte> m_RewardIDs = [];
    private ItemInfo[] m_BtnInfo = [];
    private Node? m_Window;

    /// <summary>The type of the chest that the hall has opened; null if none is open.</summary>
    private tagChestConfig? m_Type;
    private byte m_ChestOnlyID;

    /// <summary>Number of chests that have arrived in the window, including the open one.</summary>
    private byte m_ArrivedChests;

    /// <summary>Seconds until the next message may be played.</summary>
    private float m_MessageDelay;

    /// <summary>Seconds until the open chest ends. If it is negative, no time is shown.</summary>
    private float m_DealTime;

    /// <summary>Seconds that the window has waited for the hall to open a chest.</summary>
    private float m_Idle;

    /// <summary>
    /// Index of the box that appears next, after m_DelayMove seconds; the number of boxes if none does.
    /// </summary>
    private int m_Coming;
    private float m_DelayMove;

    public SceneChestMgr()
    {
        m_FlyBoxs = new(m_Glitter);
        m_Packages = new(takeBox: MoveBox, takeCard: MoveCard);
    }

    /// <summary>
    /// True while a chosen box is still closed. Until it opens, the player's gold and diamonds must not show what is in
    /// it.
    /// </summary>
    public bool IsSecret => Array.Exists(m_BtnInfo, static box => box.IsSecret);

    private static RoleChest Chests => PlayerRole.Instance.ChestManager;

    private bool AreBoxesIn => Array.TrueForAll(m_BtnInfo, static box => box.IsIn);

    public void Init()
    {
        m_Glitter.Init();
        m_Packages.Init();
        m_Window = SceneRuntime.AddPanel(GetType());
        if (m_Window is null)
            return;

        Lookup.Bind(this, m_Window);
        Speakers.Instance.Join(Speaker.Chest, m_Panel);
        m_BtnInfo = [.. m_Slots.Select(NewBox)];
        m_Cancel.Clicked += OnCancel;
        Hide();

        ItemInfo NewBox(Node slot, int number) => new(slot, m_Glitter, () => OnClickBtn((byte)number));
    }

    public void Update(float delta)
    {
        m_DealTime -= delta;

        // Unlike the chest's remaining time, the animations don't skip ahead in a slow frame.
        delta = Utility.Seen(delta);
        m_Packages.Update();
        m_FlyBoxs.Update(delta);
        m_Glitter.Update(delta);
        if (m_Window is null)
            return;
        LetComeIn(delta);
        foreach (var box in m_BtnInfo)
        {
            var hasOpened = box.Update(delta);
            if (!hasOpened)
                continue;

            SetCostInfo();
            SceneRuntime.PlayerMgr?.UpdatePlayerGold(PlayerRole.Instance.RoleMe.GetUserID());
        }

        PlayMessages(delta);
        if (m_Type is not null && m_DealTime >= 0)
            m_LabelTime.Write($"{(int)m_DealTime}{StringTable.Instance.GetString("Seconds")}");
    }

    public void Shutdown()
    {
        OnReset();
        m_Packages.Shutdown();
        m_Glitter.ShutDown();
        m_Window?.Drop();
        m_Window = null;
    }

    /// <summary>Lets a caught chest fly into the window.</summary>
    /// <param name="position">Where its fish was, in window units.</param>
    public void MoveBox(Vector2 position)
    {
        var template = ResManager.Instance.LoadObject<Node>("ChestBox", "SceneRes/UI/", ResType.SceneRes);
        if (template is null)
            return;

        var box = template.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        ShowBg();
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.DiamondGet);
        box.Place = new(position, 0);
        var firstSlot = m_BtnInfo[0].Place;
        m_FlyBoxs.Fly(box, firstSlot, RestSeconds, endScale: 1, Arrive);
    }

    public void OnReset()
    {
        m_FlyBoxs.ShutDown();
        m_MessageList.Clear();
        m_ArrivedChests = 0;
        m_MessageDelay = 0;
        Hide();
    }

    /// <summary>Lets a caught card fly to the player's cannon.</summary>
    private static void MoveCard(Node card)
    {
        card.MoveUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        SceneRuntime.LogicUI!.MoveCard(card, DropItemManager.OwnCannon);
    }

    private void Arrive()
    {
        m_ArrivedChests++;
        if (m_ArrivedChests == 1)
        {
            m_BtnInfo[0].ComeIn(isAtOnce: true);
            BeginToCome(0);
        }
        SetBoxCount();
    }

    private void BeginToCome(float delay)
    {
        m_Coming = 0;
        m_DelayMove = delay;
    }

    private void LetComeIn(float delta)
    {
        if (m_Coming == m_BtnInfo.Length)
            return;

        m_DelayMove -= delta;
        if (m_DelayMove > 0)
            return;

        if (!m_BtnInfo[m_Coming].IsIn)
        {
            GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_lottery2);
            m_BtnInfo[m_Coming].ComeIn(isAtOnce: false);
        }
        m_DelayMove = BetweenBoxes;
        m_Coming++;
        if (m_Coming == m_BtnInfo.Length)
            SetCostInfo();
    }

    /// <summary>
    /// Shows the price of the next box on all closed boxes. Does nothing until all boxes have appeared.
    /// </summary>
    private void SetCostInfo()
    {
        if (m_Type is null || !AreBoxesIn)
            return;
        m_Title.Text = StringTable.Instance.GetString("Chest_Title");
        var openCount = m_BtnInfo.Count(static box => box.IsChecked);
        var price = m_Type.CostInfo.PriceOfNext(openCount);
        foreach (var box in m_BtnInfo)
            if (price is { } diamonds)
                box.ShowCost(diamonds);
            else
                box.ShowNoCost();
    }

    /// <summary>Shows the window with empty slots. Does nothing if it is already open.</summary>
    private void ShowBg()
    {
        if (m_Panel.Shown)
            return;
        m_Panel.Shown = true;
        m_LabelTime.Text = "";
        m_Title.Text = StringTable.Instance.GetString("Chest_Coming");
        Array.ForEach(m_BtnInfo, static box => box.Reset());
        m_Panel.Stage!.Motions.Scale(m_Panel, new(0.6f), Vector3.One, 0.3f, new(Ease.Spring));
        SetBoxCount();
    }

    private void Hide()
    {
        m_Type = null;
        m_Coming = m_BtnInfo.Length;
        if (m_Window is null)
            return;
        Array.ForEach(m_BtnInfo, static box => box.Reset());
        m_Panel.Shown = false;
    }

    /// <summary>Shows how many chests are waiting behind the current one.</summary>
    private void SetBoxCount()
    {
        m_BoxNum.Shown = m_ArrivedChests > 1;
        m_LabelBoxNum.Text = StringTable.Instance.GetString("Chest_Waiting", m_ArrivedChests - 1);
    }

    private bool IsOpenNow() =>
        m_Type is not null && AreBoxesIn && Chests.GetNowActionChest()?.ChestOnlyID == m_ChestOnlyID;

    private void OnCancel()
    {
        if (IsOpenNow())
            Chests.CloseNowChest();
    }

    private void OnClickBtn(byte slot)
    {
        if (!IsOpenNow() || m_BtnInfo[slot].IsChecked)
            return;

        var price = m_Type!.CostInfo.PriceOfNext(Chests.ActionChestInfo!.OpenSum);
        if (price > PlayerRole.Instance.RoleMe.GetCurrency())
            GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Diamond);
        else
            Chests.GetChestRewardByIndex(slot);
    }
}
