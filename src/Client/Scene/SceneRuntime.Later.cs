/*
 * Offers the calls through which a change in the player's state reaches the scene: static
 * accessors lead to the windows, players and effects, and the scene logic leads to buttons and
 * chests. The accessors return null and the methods with bodies do nothing, so callers must allow
 * for null. The abstract classes only fix the signatures that a subclass has to implement.
 */
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

// What the player's state tells the fish scene. Its parts are not built yet: whoever builds one puts it in the place of its line here.

public sealed partial class SceneRuntime
{
    /// <summary>
    /// While this is null, a call through ?. is skipped and its arguments aren't evaluated either.
    /// </summary>
    public static SceneLogicUI? LogicUI => null;

    public static ScenePlayerMgr? PlayerMgr => null;

    public static SceneEffectMgr? EffectMgr => null;

    /// <summary>Who sits on the far side sees the table turned.</summary>
    public static byte ClientToServerSeat(byte seat) => seat;

    /// <summary>
    /// Has to remain the inverse of ClientToServerSeat. Both return the seat as given, so 3 becomes
    /// 3 and converts back to 3.
    /// </summary>
    public static byte ServerToClientSeat(byte seat) => seat;
}

public sealed partial class SceneLogic
{
    public SceneBtnsMrg? Buttons => null;

    public SceneChestMgr? Chests => null;

    public void ChangeDestRate(byte rateIndex) { }
}

public sealed partial class SceneLogicUI
{
    /// <summary>
    /// The methods below don't go through this property, so they can be called while it is null.
    /// </summary>
    public SkillBar? GetSkillBar => null;

    public void ShowUnLockDataInfo() { }
    public void UpdateUnLockDataInfo() { }
    public void UpdateUnLockRateReward(uint rewardID) { }
    public void UpdateLotteryInfo() { }
    public void UpdateLockedSkillSate() { }
    public void UpdateAutoSkillSate() { }
    public void UpdateViolentSkillSate() { }
    public void UpdateSkillState() { }
    public void HideLeftBtn() { }
    public void DestroyLottertDraw() { }
    public void UpdateCurMatchRank() { }
    /// <summary>
    /// Takes a ushort, unlike UpdateUnLockRateReward. An unchecked cast from uint keeps only the
    /// low 16 bits: 65537 would become 1.
    /// </summary>
    public void ShowCardChoose(ushort rewardID) { }
    public void ShowGiftEff(byte source, byte dest, byte giftIndex) { }
}

public abstract class SkillBar
{
    public abstract void UpdateData();
}

public abstract class ScenePlayerMgr
{
    public abstract byte m_MyClientSeat { get; }

    public abstract void UpdatePlayerGold(uint userID);
    public abstract void UpdateVipLevelData(uint userID);
    public abstract void UpdateMyLauncherChange();
    public abstract void SetMatchGoldBg(uint userID);
    public abstract void ShowLotteryState(uint userID, bool isOpen);
}

public abstract class SceneEffectMgr
{
    /// <summary>
    /// The amount is text, so the caller formats the number.
    /// </summary>
    public abstract void ShowGetHongBaoNum(string amount, byte clientSeat);
}

public abstract class SceneBtnsMrg
{
    public abstract void UpdateWarningState();
}

public abstract class SceneChestMgr
{
    public abstract void ShowChestWindow(tagChestActionEvent action);
    public abstract void HideChestWindow(bool isForced);
    /// <summary>
    /// Three uints stand side by side, so the compiler accepts them in the wrong order; named
    /// arguments prevent that.
    /// </summary>
    public abstract void OnOpenBox(bool isImmediate, uint index, uint rewardId, uint onceId, bool hasEffect);
    public abstract void OnReset();
}
