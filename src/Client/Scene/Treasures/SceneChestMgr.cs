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
public sealed class SceneChestMgr
{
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
    private tagChestConfig? m_Type;
    private byte m_ChestOnlyID;
    private byte m_StoreBoxs;
    private float m_MessageDelay;
    private float m_DealTime;
    private float m_DelayMove;
    private float m_Idle;
    private int m_Coming;

    public SceneChestMgr()
    {
        m_FlyBoxs = new(m_Glitter);
        m_Packages = new(MoveBox, static card =>
        {
            card.MoveUnder(SceneObjMgr.Instance.m_UIPanelTransform);
            SceneRuntime.LogicUI!.MoveCard(card, DropItemManager.OwnCannon);
        });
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
        if (
            ResManager.Instance.LoadLayout(GetType())?.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform)
            is not { } window
        )
            return;
        m_Window = window;
        Lookup.Bind(this, window);
        Speakers.Instance.Join(Speaker.Chest, m_Panel);
        m_BtnInfo =
        [
            .. m_Slots.Select((slot, number) => new ItemInfo(slot, m_Glitter, () => OnClickBtn((byte)number))),
        ];
        m_Cancel.Clicked += () =>
        {
            if (IsOpenNow())
                Chests.CloseNowChest();
        };
        Hide();
    }

    public void Update(float delta)
    {
        m_DealTime -= delta;
        delta = Utility.Seen(delta);
        m_Packages.Update();
        m_FlyBoxs.Update(delta);
        m_Glitter.Update(delta);
        if (m_Window is null)
            return;
        LetComeIn(delta);
        foreach (var box in m_BtnInfo)
            if (box.Update(delta))
            {
                SetCostInfo();
                SceneRuntime.PlayerMgr?.UpdatePlayerGold(PlayerRole.Instance.RoleMe.GetUserID());
            }
        Play(delta);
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
    /// <param name="at">Where its fish was, in window units.</param>
    public void MoveBox(Vector2 at)
    {
        if (
            ResManager
                .Instance.LoadObject<Node>("ChestBox", "SceneRes/UI/", ResType.SceneRes)
                ?.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform)
            is not { } box
        )
            return;
        ShowBg();
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.DiamondGet);
        box.Place = new(at, 0);
        m_FlyBoxs.Fly(box, m_BtnInfo[0].Place, RestSeconds, endScale: 1, Arrive);
    }

    /// <summary>
    /// Shows the chest that the hall has opened. If the hall repeats an earlier chest, it is shown at once, with the
    /// boxes that are already open.
    /// </summary>
    public void ShowChestWindow(tagChestActionEvent action)
    {
        var chest = action.ActionChest;
        if (!action.IsReset)
        {
            m_MessageList.Enqueue(() => DoShow(chest, isAtOnce: false));
            return;
        }
        OnReset();
        m_StoreBoxs = Math.Max((byte)1, action.ChestSum);
        DoShow(chest, isAtOnce: true);
        foreach (var box in chest.ChestArray)
            OnOpenBox(true, box.Index, box.RewardID, box.RewardOnlyID, true);
        SetCostInfo();
    }

    /// <summary>
    /// Ends the chest: opens the remaining boxes with random prizes that the player could have won, then hides the
    /// window.
    /// </summary>
    public void HideChestWindow() =>
        m_MessageList.Enqueue(() =>
        {
            if (!AreBoxesIn)
                return false;
            m_LabelTime.Text = "";
            if (m_RewardIDs.Count > 0 && Array.FindIndex(m_BtnInfo, static box => !box.IsChecked) is var next and >= 0)
            {
                var kind = m_RewardIDs[0];
                var prizes = m_Type!.RewardInfo.RewardMap[m_RewardIDs[0]].RewardLog;
                OnOpenBox(false, (byte)next, kind, prizes.GetAt(m_Glitter.Chance.Next(prizes.Count)).Key, false);
                return false;
            }
            m_StoreBoxs--;
            Hide();
            return true;
        });

    /// <param name="isManual">True if the player has chosen the box.</param>
    public void OnOpenBox(bool isImmediate, byte index, byte rewardId, byte onceId, bool isManual)
    {
        if (
            m_Type is null
            || m_BtnInfo.ElementAtOrDefault(index) is not { IsChecked: false } box
            || !m_RewardIDs.Contains(rewardId)
        )
            return;
        if (!m_Type.RewardInfo.RewardMap[rewardId].RewardLog.TryGetValue(onceId, out var prize))
        {
            StrayIds.Instance.Tell("chest reward", onceId);
            return;
        }
        m_RewardIDs.Remove(rewardId);
        box.Rock(Prize.Of(prize.RewardID), isManual, isImmediate);
        m_MessageDelay =
            m_BtnInfo.Count(static one => one.IsChecked) > m_Type.CostInfo.MaxCostNum ? LongSeconds : ShortSeconds;
    }

    public void OnReset()
    {
        m_FlyBoxs.ShutDown();
        m_MessageList.Clear();
        m_StoreBoxs = 0;
        m_MessageDelay = 0;
        Hide();
    }

    /// <summary>Plays the hall's messages: at most one in each frame, and none before its chest has arrived.</summary>
    private void Play(float delta)
    {
        m_MessageDelay -= delta;
        if (m_MessageList.Count == 0)
        {
            GiveUp(delta);
            return;
        }
        m_Idle = 0;
        // No chest will come if the fish had already left the sea when the client learned of the catch. Play the
        // messages without it.
        if (m_StoreBoxs == 0 && m_FlyBoxs.IsEmpty && !m_Packages.IsAnyDying())
            m_StoreBoxs = 1;
        if (m_StoreBoxs > 0 && m_MessageDelay <= 0 && m_MessageList.Peek()())
            m_MessageList.Dequeue();
    }

    /// <summary>Closes the window if a chest has arrived but the hall doesn't open it.</summary>
    private void GiveUp(float delta)
    {
        m_Idle = m_StoreBoxs == 0 || m_Type is not null || !m_FlyBoxs.IsEmpty ? 0 : m_Idle + delta;
        if (m_Idle > Patience)
            OnReset();
    }

    private void Arrive()
    {
        if (m_StoreBoxs++ == 0)
        {
            m_BtnInfo[0].ComeIn(isAtOnce: true);
            BeginToCome(0);
        }
        SetBoxCount();
    }

    private bool DoShow(tagChestInfo chest, bool isAtOnce)
    {
        if (FishConfig.Instance.m_ChestInfo.ChestMap.GetValueOrDefault(chest.ChestTypeID) is not { } type)
            return true;
        ShowBg();
        SetBoxCount();
        m_Type = type;
        m_ChestOnlyID = chest.ChestOnlyID;
        m_RewardIDs.Clear();
        m_RewardIDs.AddRange(type.RewardInfo.RewardMap.Keys);
        // Negative if the chest is older than its lifetime. No time is shown then.
        m_DealTime = type.ExisteSec - unchecked((int)(Utility.GetTickCount() - chest.ActionTime)) / 1000;
        if (isAtOnce)
            Array.ForEach(m_BtnInfo, static box => box.ComeIn(isAtOnce: true));
        else if (!m_BtnInfo[0].IsIn)
            BeginToCome(ShowSeconds);
        if (AreBoxesIn)
            SetCostInfo();
        return true;
    }

    private void BeginToCome(float delay)
    {
        m_Coming = 0;
        m_DelayMove = delay;
    }

    private void LetComeIn(float delta)
    {
        if (m_Coming == m_BtnInfo.Length || (m_DelayMove -= delta) > 0)
            return;
        if (!m_BtnInfo[m_Coming].IsIn)
        {
            GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_lottery2);
            m_BtnInfo[m_Coming].ComeIn(isAtOnce: false);
        }
        m_DelayMove = BetweenBoxes;
        if (++m_Coming == m_BtnInfo.Length)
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
        var price = m_Type.CostInfo.PriceOfNext(m_BtnInfo.Count(static box => box.IsChecked));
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
        (m_LabelTime.Text, m_Title.Text) = ("", StringTable.Instance.GetString("Chest_Coming"));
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
        m_BoxNum.Shown = m_StoreBoxs > 1;
        m_LabelBoxNum.Text = StringTable.Instance.GetString("Chest_Waiting", m_StoreBoxs - 1);
    }

    private bool IsOpenNow() =>
        m_Type is not null && AreBoxesIn && Chests.GetNowActionChest()?.ChestOnlyID == m_ChestOnlyID;

    private void OnClickBtn(byte slot)
    {
        if (!IsOpenNow() || m_BtnInfo[slot].IsChecked)
            return;
        if (m_Type!.CostInfo.PriceOfNext(Chests.ActionChestInfo!.OpenSum) > PlayerRole.Instance.RoleMe.GetCurrency())
            GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Diamond);
        else
            Chests.GetChestRewardByIndex(slot);
    }
}
