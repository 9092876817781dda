using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Scene.SkillType;

namespace Dorvane.Client.Scene;

/// <summary>
/// The skill bar of a fish room: the skill of the player's cannon, target lock, auto fire and rapid fire.
/// </summary>
[Layout("SceneRes/UI/", "Skill_Bar")]
public sealed partial class SkillBar
{
    private const int OfCannon = 0;
    private const int OfLock = 1;
    private const int OfAuto = 2;
    private const int OfCrazy = 3;
    private const byte NoSkill = 255;

    [At("Skills/{0}", SlotTimes.Slots)] private readonly PushButton[] m_UIButton = null!;
    [At("Skills/{0}/Cover", SlotTimes.Slots)] private readonly Sprite[] m_CDSprite = null!;
    [At("Skills/{0}/Lock", SlotTimes.Slots)] private readonly Node[] m_LockObj = null!;
    [At("Skills/{0}/On", SlotTimes.Slots)] private readonly Node[] m_OnMarks = null!;
    [At("Skills/{0}/Num", SlotTimes.Slots)] private readonly Label[] m_Nums = null!;
    [At("Skills/{0}/Price", SlotTimes.Slots)] private readonly Node[] m_Prices = null!;
    [At("Skills/0/Picture")] private readonly Sprite m_SkillPicture = null!;
    [At("Skills/0/Name")] private readonly Label m_SkillNameLabel = null!;
    [At("ChangeViolent")] private readonly PushButton m_ChangeViolent = null!;
    [At("ChangeViolent/Label")] private readonly Label m_ChangeViolentLabel = null!;
    [At("Delay")] private readonly Sprite m_GameDelayed_Sprite = null!;
    [At("DelayLabel")] private readonly Label m_GameDelayed_Label = null!;
    [At("Waiting/{0}", ConstValue.PLAYER_MAX_NUM)] private readonly Node[] m_WaitJoinIn = null!;

    private readonly SlotTimes m_Slots = new();

    /// <summary>How often the player has used each skill in this room.</summary>
    private readonly ushort[] m_CountRecord = new ushort[(int)SKILL_CRAZY + 1];
    private readonly FireSwitch m_Auto = new(
        card: 905,
        entry: 21,
        name: "AutoCard",
        isAllowed: static (vips, level) => vips.IsCanUseAutoSKill(level),
        neededVip: static vips => vips.GetAutoNeedVip()
    );
    private readonly FireSwitch m_Crazy = new(
        card: 906,
        entry: 22,
        name: "ViolentCard",
        isAllowed: static (vips, level) => vips.IsCanUseCrazySkill(level),
        neededVip: static vips => vips.GetCrazySkillNeedVip()
    );
    private DelaySign m_Delay = null!;
    private Node? m_Root;
    private byte m_CurSkillType;

    /// <summary>False from the player's request for the target lock until he switches the lock off.</summary>
    private bool m_CanLock = true;

    /// <summary>The multiple that the player has chosen for rapid fire: 3 or 5.</summary>
    private byte m_CrazyMul = 3;

    public SkillBar() => m_Slots.Ended += OnCooled;

    private static RoleItem Bag => PlayerRole.Instance.ItemManager;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private static SceneLogic Table => SceneRuntime.SceneLogic!;

    private static ScenePlayerMgr Players => SceneRuntime.PlayerMgr!;

    private static bool IsBankrupt => Players.MySelf?.Launcher.IsBankruptcy() == true;

    public void Init()
    {
        ShutDown();
        m_Root = SceneRuntime.AddPanel(GetType());
        if (m_Root is null)
            return;
        Lookup.Bind(this, m_Root);
        m_Delay = new(m_GameDelayed_Sprite, m_GameDelayed_Label);
        Action[] clicks = [OnClickSkill, OnClickLocked, OnClickAutoLaunch, OnClickViolent];
        for (var slot = 0; slot < clicks.Length; slot++)
        {
            m_UIButton[slot].Clicked += clicks[slot];
            m_UIButton[slot].Pressed += OnPressMsg;
        }
        m_ChangeViolent.Clicked += OnChangeViolent;
        m_Prices[OfAuto].SetText("Label", $"{m_Auto.Price}");
        m_Prices[OfCrazy].SetText("Label", $"{m_Crazy.Price}");
        InitSides();
        News.Instance.Hear<tagItemChangeEvent>(m_Root, _ => RefreshSkillNum());
        UpdateLockedSkillSate();
        UpdateAutoSkillSate();
        UpdateViolentSkillSate();
        RefreshSkillNum();
    }

    public void ShutDown()
    {
        ShutDownSides();
        m_Root?.Drop();
        m_Root = null;
    }

    public void Update(float delta)
    {
        if (m_Root is null)
            return;
        m_Slots.Update(delta);
        for (var slot = 0; slot < m_CDSprite.Length; slot++)
        {
            var remaining = m_Slots.Fill(slot);
            m_CDSprite[slot].Fill = remaining;
            m_CDSprite[slot].Node.Shown = remaining > 0;
        }

        UpdateSides(delta);
        m_Delay.Update();
    }

    /// <summary>Requests the player's items from the hall if the client doesn't have them yet.</summary>
    public void UpdateData() => Bag.GetAllItemMap();

    public void PlayCD(float time, byte slot)
    {
        if (m_Root is not null)
            m_Slots.PlayCD(time, slot);
    }

    /// <summary>Counts how often the player has used a skill in this room: its price depends on that.</summary>
    public void RecordUsed(SkillType skill, byte clientSeat)
    {
        if (clientSeat == SceneRuntime.MyClientSeat)
            m_CountRecord[(int)skill]++;
    }

    public void UpdateLockedSkillSate() => SetOpen(OfLock, true);

    public void UpdateAutoSkillSate() => OpenIfAllowed(m_Auto, OfAuto);

    public void UpdateViolentSkillSate() => OpenIfAllowed(m_Crazy, OfCrazy);

    /// <summary>
    /// Shows the skill that belongs to the player's cannon. The slot is locked if the cannon has none or the player has
    /// no VIP level.
    /// </summary>
    public void UpdateSkillState()
    {
        if (m_Root is null)
            return;
        var cannon = Players.MySelf?.Launcher;
        m_CurSkillType = cannon?.Setting.nSkillBind ?? NoSkill;
        var hasSkill = cannon?.LauncherType > 0 && m_CurSkillType != NoSkill;
        var isOpen = hasSkill && Me.GetVipLevel() > 0;
        SetOpen(OfCannon, isOpen);
        if (isOpen)
        {
            m_SkillPicture.Name = $"Skill_Btn{m_CurSkillType}";
            m_SkillNameLabel.Text = StringTable.Instance.GetString(m_SkillPicture.Name);
        }
        RefreshSkillNum();
    }

    public void RefreshSkillNum()
    {
        if (m_Root is null)
            return;

        var skillCards = 0u;
        if (m_CurSkillType != NoSkill)
            skillCards = Bag.GetItemSum(SkillSetting.Instance.SkillDataList[m_CurSkillType].ItemId, false);
        ShowNum(OfCannon, skillCards);
        ShowCards(OfAuto, m_Auto);
        ShowCards(OfCrazy, m_Crazy);

        void ShowCards(int slot, FireSwitch fire)
        {
            ShowNum(slot, fire.Cards);
            m_Prices[slot].Shown = fire.IsAllowed && fire.Cards == 0;
        }
    }

    public void ShowLocked(bool isOn) => ShowOn(OfLock, isOn);

    public void ShowAutoShot(bool isOn) => ShowOn(OfAuto, isOn);

    public void ShowViolent(bool isOn) => ShowOn(OfCrazy, isOn);

    /// <summary>Shows or hides the sign at a free seat that says it is waiting for a player.</summary>
    public void ShowWaiting(byte clientSeat, bool isShown)
    {
        if (m_Root is not null)
            m_WaitJoinIn[clientSeat].Shown = isShown;
    }

    /// <summary>
    /// Called when the player can shoot again after running out of gold: switches his target lock on again if its slot
    /// is still cooling down. Target lock has no cool-down at present, so this does nothing.
    /// </summary>
    public void RevertLockedFish()
    {
        var isCoolingDown = m_Slots.Fill(OfLock) is > 0.001f and < 0.999f;
        if (isCoolingDown)
            Players.SetLocked(true);
    }

    private void ShowCrazyMul(byte multiple)
    {
        m_CrazyMul = multiple;
        m_ChangeViolentLabel.Text = $"X {multiple}";
    }

    /// <summary>
    /// Called when a slot has cooled down. Auto fire and rapid fire last exactly as long as that, so they end here.
    /// </summary>
    private void OnCooled(int slot)
    {
        if (slot == OfAuto)
        {
            Players.SetAutoShot(false);
            Table.UseUnSkill(SkillUnlockType.SKILL_AUTOFIRE_UNLOCK);
        }
        else if (slot == OfCrazy)
        {
            ShowCrazyMul(3);
            Players.SetViolent(false);
            Table.UseUnSkill(SkillUnlockType.SKILL_CRAZY_UNLOCK);
        }
        RefreshSkillNum();
    }

    private void OpenIfAllowed(FireSwitch fire, int slot)
    {
        if (m_Root is null)
            return;
        m_LockObj[slot].Shown = !fire.IsAllowed;
        if (fire.IsAllowed)
            SetOpen(slot, true);
        RefreshSkillNum();
    }

    private void SetOpen(int slot, bool isOpen)
    {
        if (m_Root is null)
            return;
        m_Slots.SetOpen(slot, isOpen);
        m_LockObj[slot].Shown = !isOpen;
    }

    private void ShowOn(int slot, bool isOn)
    {
        if (m_Root is not null)
            m_OnMarks[slot].Shown = isOn;
    }

    private void ShowNum(int slot, uint sum)
    {
        m_Nums[slot].Node.Shown = sum > 0;
        m_Nums[slot].Write($"{sum}");
    }
}
