using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Windows of a fish room: the skill bar, the treasures, the choice of a cannon and the contest's windows. The room's
/// rules call them through this class.
/// </summary>
public sealed class SceneLogicUI : ILogicUI
{
    private readonly SceneChangeLauncher m_ChangeLauncherUI = new();
    private SceneLogic m_Logic = null!;

    private readonly SceneMatchRank m_MatchRank = new();
    private readonly SceneMatchGuide m_MatchGuide = new();

    public SkillBar GetSkillBar { get; } = new();

    public RoomTreasures Treasures { get; } = new();

    public bool Init(ILogic logic, object? obj)
    {
        m_Logic = (SceneLogic)logic;
        m_ChangeLauncherUI.InitObj();
        return true;
    }

    /// <summary>Sets up the skill bar and the treasures, right before the player is seated.</summary>
    public void InitByScene()
    {
        Treasures.Init();
        GetSkillBar.Init();
    }

    public void Update(float delta)
    {
        if (m_Logic.m_InitStartCount != 0)
            return;
        GetSkillBar.Update(delta);
        Treasures.Update(Utility.Seen(delta));
    }

    /// <summary>Closes the room's windows, and the shops that the player opened from the room.</summary>
    public void Shutdown()
    {
        GetSkillBar.ShutDown();
        Treasures.ShutDown();
        m_ChangeLauncherUI.ShutDown();
        m_MatchRank.ShutDown();
        m_MatchGuide.ShutDown();
        var windows = GlobalHallUIMgr.Instance;
        windows.ShutDownExchangeShop();
        windows.CloseGiftShopUI();
        windows.ShutDownPayWnd();
    }

    /// <summary>
    /// Announces that the fish leave to make room for a formation. Not shown to a player who is in the shop.
    /// </summary>
    public void ShowClearSceneMsg()
    {
        var windows = GlobalHallUIMgr.Instance;
        if (!windows.IsInShop())
            windows.ShowSystemTipsUI(StringTable.Instance.GetString("clearmsg"), ConstValue.CLEAR_TIME, bScale: true);
    }

    /// <summary>
    /// Shows a skill's cooldown in its slot of the skill bar. Lightning, freeze, tornado and disaster share one slot; a
    /// skill without a slot is ignored.
    /// </summary>
    public void PlayCD(float time, SkillType type)
    {
        byte? slot = type switch
        {
            SkillType.SKILL_LIGHTING => 0,
            SkillType.SKILL_FREEZE => 0,
            SkillType.SKILL_TORNADO => 0,
            SkillType.SKILL_DISASTER => 0,
            SkillType.SKILL_AUTOFIRE => 2,
            SkillType.SKILL_CRAZY => 3,
            _ => null,
        };
        if (slot is not null)
            GetSkillBar.PlayCD(time, slot.Value);
    }

    public void ShowMatchRankWnd() => m_MatchRank.OpenUI(OpenUIStyle.ScaleFade);

    public void ShowSceneMatchGuide() => m_MatchGuide.ShowSceneMatchGuide();

    public void ShowChangeLauncherWnd() => m_ChangeLauncherUI.ShowChangeLauncherWnd();

    public void UpateLaunchData() => m_ChangeLauncherUI.UpdateLaunchData();

    public void RevertLockedFish() => GetSkillBar.RevertLockedFish();

    public void ShowUnLockDataInfo() => GetSkillBar.ShowUnLockDataInfo();

    public void UpdateUnLockDataInfo() => GetSkillBar.UpdateUnLockDataInfo();

    public void UpdateUnLockRateReward(uint rewardID) => GetSkillBar.UpdateUnLockRateReward(rewardID);

    public void UpdateLotteryInfo() => GetSkillBar.UpdateLotteryInfo();

    public void UpdateLockedSkillSate() => GetSkillBar.UpdateLockedSkillSate();

    public void UpdateAutoSkillSate() => GetSkillBar.UpdateAutoSkillSate();

    public void UpdateViolentSkillSate() => GetSkillBar.UpdateViolentSkillSate();

    public void UpdateSkillState() => GetSkillBar.UpdateSkillState();

    public void HideLeftBtn() => GetSkillBar.HideLeftBtn();

    public void ShowWonderfulUI(CatchedData cd) => Treasures.Wonderful.ShowWonderfulUI(cd);

    public void MoveCard(Node card, Vector2 end) => Treasures.DropItem.MoveCard(card, end);

    public void ShowLotteryDraw() => Treasures.LotteryDraw.OpenUI(OpenUIStyle.ScaleFade);

    public void DestroyLottertDraw() => Treasures.LotteryDraw.ShutDown();

    public void ShowGiftEff(byte source, byte dest, byte giftIndex) =>
        m_Logic.GiftEff.ShowGiftEff(source, dest, giftIndex);
}
