using Dorvane.Client.Config;
using Dorvane.Client.Player;
using static Dorvane.Client.Scene.SkillType;

namespace Dorvane.Client.Scene;

/// <summary>What happens when the player presses a skill.</summary>
public sealed partial class SkillBar
{
    private static void OnPressMsg(bool isDown)
    {
        if (!isDown)
            SceneRuntime.SceneLogic?.BtnsMgr.BaseBtnHide();
    }

    private void OnClickSkill()
    {
        if (Me.GetVipLevel() == 0)
        {
            var tip = StringTable.Instance.GetString("VIP_UnLock_Tips", 1);
            GlobalEffectMgr.Instance.ShowMessageBox(tip, MssageType.VIP_UnLock_Msg_7, 0, 0);
            return;
        }

        var hasCannonNoSkill = m_LockObj[OfCannon].Shown;
        if (hasCannonNoSkill)
        {
            GlobalHallUIMgr.Instance.TipInPlay("Skill_PlainCannon", 3);
            return;
        }

        if (!m_Slots.IsReady(OfCannon))
            return;

        if (!HasCardsFor((SkillType)m_CurSkillType))
            return;

        Request(OfCannon, () => Table.UseSkill((SkillType)m_CurSkillType));
        RefreshSkillNum();
    }

    private void OnClickLocked()
    {
        var isLockOn = !m_CanLock;
        if (isLockOn)
        {
            ShowLocked(false);
            Table.UseUnSkill(SkillUnlockType.SKILL_LOCK_UNLOCK);
            Players.SetLocked(false);
            m_CanLock = true;
            return;
        }

        if (!HasCardsFor(SKILL_LOCK))
            return;

        if (IsBankrupt || Table.bClearScene)
            return;

        Table.UseSkill(SKILL_LOCK);
        m_CanLock = false;
    }

    private void OnClickAutoLaunch()
    {
        if (!Players.AutoShot)
            PressSwitch(m_Auto, OfAuto, static () => Table.UseSkill(SKILL_AUTOFIRE));
    }

    private void OnClickViolent()
    {
        if (!Players.Violent)
            PressSwitch(m_Crazy, OfCrazy, SendCrazyRequest);
    }

    private void SendCrazyRequest()
    {
        PlayerRole.Instance.byCrazyMultiple = m_CrazyMul;
        Table.UseSkillCrazy(SKILL_CRAZY, m_CrazyMul);
    }

    private void OnChangeViolent()
    {
        if (!Players.Violent)
            ShowCrazyMul((byte)(m_CrazyMul == 3 ? 5 : 3));
    }

    private void PressSwitch(FireSwitch fire, int slot, Action send)
    {
        if (!IsBankrupt && !m_Slots.IsAsked(slot))
            fire.Press(() => Request(slot, send));
        RefreshSkillNum();
    }

    /// <summary>
    /// Sends a request and blocks the slot until the reply arrives or is overdue. Does nothing while the sea is being
    /// cleared.
    /// </summary>
    private void Request(int slot, Action send)
    {
        if (Table.bClearScene)
            return;
        send();
        m_Slots.Ask(slot);
    }

    /// <summary>
    /// True if the player has enough cards for the skill. If he has too few, this offers him the missing ones. Also
    /// false until the hall has sent his items.
    /// </summary>
    private bool HasCardsFor(SkillType skill)
    {
        if (Bag.GetAllItemMap() is null)
            return false;
        var setting = SkillSetting.Instance.SkillDataList[(int)skill];
        var needed = setting.ConsumeCount(m_CountRecord[(int)skill]);
        var held = Bag.GetItemSum(setting.ItemId, false);
        if (held >= needed)
            return true;

        OfferCards(skill, needed - held);
        return false;
    }

    /// <summary>Offers the player cards for a skill, if a shop sells them.</summary>
    private static void OfferCards(SkillType skill, uint count)
    {
        if (FishConfig.Instance.m_FishScriptMap.GetSkillToShopInfoByID((byte)skill, 0) is not { } offer)
            return;

        var shop = FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(offer.ShopID);
        var isSold = shop?.ShopItemMap.ContainsKey(offer.ShopOnlyID) == true;
        if (isSold)
            GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(offer.ShopOnlyID, offer.ShopID, count, false);
    }
}
