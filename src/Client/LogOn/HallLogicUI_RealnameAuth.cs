using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Verifies the player's real name, identity number and phone, once. He gets a reward if no phone was bound to his
/// account before.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "RealnameAuth")]
public sealed class HallLogicUI_RealnameAuth : PhoneCodeWnd
{
    private const int LongestName = 16;
    private const float TipSeconds = 1.5f;

    [At("Realname")] private readonly TextField m_Name = null!;
    [At("Identity")] private readonly TextField m_Identity = null!;
    [At("GiftList/Grid")] private readonly Grid m_Gifts = null!;
    [At("GiftList/Bound")] private readonly Node m_NoGifts = null!;

    protected override bool IsPopUp => true;

    protected override bool KeepsPhone => true;

    protected override void InitAndBindEvent()
    {
        base.InitAndBindEvent();
        Follow<tagEntityChangeEvent>(ShowBoundPhone);
        var reward = FishConfig.Instance.GetRewardOnceByID(FishConfig.Instance.m_SystemConfig.FirstBindPhoneRewardID);
        m_Gifts.Fill(reward?.RewardItemVec ?? [], ShowGift);
        m_Gifts.Node.Place = new(-m_Gifts.Extent.X / 2, m_Gifts.Extent.Y / 2, 0);
        Focus(m_Name);
    }

    protected override void Confirm()
    {
        if (m_Name.Text.Length is 0 or > LongestName)
        {
            Refuse(m_Name, "UOM_Operate_RealNameVerification_Failed_1");
            return;
        }
        if (!IdentityNumber.CheckIDCard(m_Identity.Text))
        {
            Refuse(m_Identity, "UOM_Operate_RealNameVerification_Failed_2");
            return;
        }
        if (!CheckCode())
            return;
        if (!CheckPhone())
            return;

        var userID = PlayerRole.Instance.RoleMe.GetUserID();
        var phone = ReadPhone(Phone);
        var code = ReadCode(Code);
        PlayerRole.Instance.RoleOperate.SendRealnameAuth(userID, phone, code, m_Name.Text, m_Identity.Text);
        m_Confirm.Await<LC_Pkt_RealnameAuth>();
    }

    protected override void OnClose() => CloseUI(null, CloseUIStyle.None);

    /// <summary>
    /// If a phone is bound to the account, shows its number and locks the field, since no other phone is accepted. The
    /// gifts are hidden: the player only gets them if no phone was bound before.
    /// </summary>
    private void ShowBoundPhone()
    {
        if (PlayerRole.Instance.EntityManager.GetRoleEntityInfo() is not { Phone: not 0 and var phone })
            return;
        m_PhoneInput.Text = $"{phone}";
        m_PhoneInput.IsOn = false;
        m_Gifts.Node.Shown = false;
        m_NoGifts.Shown = true;
    }

    private static void Refuse(TextField field, string why)
    {
        Tip(why, TipSeconds);
        Focus(field);
    }

    private static void ShowGift(Node row, tagItemOnce gift)
    {
        var item = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(gift.ItemID);
        row.SetSprite("Icon", item?.ItemIcon ?? "");
        var isMedal = item?.ItemTypeID == EItemType.IT_Medal;
        row.SetText("Sum", isMedal ? Utility.GetMedalNumShow(gift.ItemSum) : Money.Prize.Write(gift.ItemSum));
    }
}
