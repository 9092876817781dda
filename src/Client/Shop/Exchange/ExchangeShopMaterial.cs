using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// Asks for the address to which a prize is sent, or for the number of the phone that gets credit. Saves that in the
/// hall, then buys the prize.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ExchangeShopMaterialConfirm")]
public sealed class ExchangeShopMaterial : BaseWnd
{
    private const byte ShopID = 4;

    [At("BtnClose")] private readonly PushButton m_Close = null!;
    [At("OnOKBtn")] private readonly PushButton m_Ok = null!;
    [At("Title")] private readonly Label m_Title = null!;
    [At("GoodName")] private readonly Label m_GoodName = null!;
    [At("Price")] private readonly Label m_Price = null!;
    [At("AdressInput")] private readonly TextField m_Address = null!;
    [At("NameInput")] private readonly TextField m_Name = null!;
    [At("PhoneInput")] private readonly TextField m_Phone = null!;
    private readonly Request m_Saving = new();
    private byte m_OnlyID;
    private bool m_IsForPhone;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    private static RoleEntity Entity => PlayerRole.Instance.EntityManager;

    public void Show(byte good)
    {
        if (IsShow())
            return;
        m_OnlyID = good;
        OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        m_Saving.End();
        m_Close.Clicked += ShutDown;
        m_Ok.Clicked += OnBtnOk;
        var shop = PlayerRole.Instance.ShopManager.MaterialShopConfig;
        var texts = shop?.ShopItemStrMap.GetValueOrDefault(m_OnlyID);
        m_GoodName.Text = texts?.ItemDec ?? "";
        var good = shop?.ShopItemMap.GetValueOrDefault(m_OnlyID);
        m_Price.Text = good is null ? "" : PrizePurchase.SayPrice(good);
        m_IsForPhone = good?.ShopType == ShopItemType.SIT_PhonePay;
        if (m_IsForPhone)
        {
            m_Title.Text = StringTable.Instance.GetString("Phone_Title");
            m_Address.Node.Shown = false;
            m_Name.Node.Shown = false;
            m_Phone.Node.Place = m_Address.Node.Place;
        }
        Follow<tagEntityChangeEvent>(() =>
        {
            if (m_Saving.IsOpen)
                BuyWhenSaved();
            else
                UpdateReceiverAddressDate();
        });
    }

    /// <summary>
    /// Fills the fields with the data that the hall has, including hidden fields, so that saving doesn't change those.
    /// The data can arrive late or repeatedly, so only empty fields are filled: the player may have typed in the
    /// others. For a prize sent by post, nothing is filled unless the hall has both name and address.
    /// </summary>
    private void UpdateReceiverAddressDate()
    {
        if (Entity.GetRoleEntityInfo() is not { } record)
            return;
        var isIncomplete = record is { EntityItemUseName: "" } or { EntityItemUseAddres: "" };
        if (isIncomplete && !m_IsForPhone)
            return;
        Fill(m_Name, record.EntityItemUseName);
        Fill(m_Address, record.EntityItemUseAddres);
        Fill(m_Phone, record.EntityItemUsePhone == 0 ? "" : $"{record.EntityItemUsePhone}");

        static void Fill(TextField field, string text)
        {
            if (field.Text.Length == 0)
                field.Text = text;
        }
    }

    private void OnBtnOk()
    {
        if (FindMistake() is { } mistake)
        {
            Tip(mistake, 1);
            return;
        }
        if (Entity.GetRoleEntityInfo() is not { } record)
        {
            Tip("Waiting", 1);
            return;
        }
        if (m_Saving.IsOpen)
            return;
        if (TrySave(record))
            BuyWhenSaved();
    }

    /// <summary>
    /// Returns the key of the text that says what is wrong with the player's input; null if nothing is.
    /// </summary>
    private string? FindMistake()
    {
        if (!m_IsForPhone && m_Name.Text.Length == 0)
            return "Ec_Change_Address_Failed";
        if (!m_IsForPhone && m_Address.Text.Length == 0)
            return "Ec_Change_Address_Failed1";
        if (m_Phone.Text.Length == 0)
            return "EC_BindPhone_PhoneIsEmpty";
        return FishDataInfo.IsCanUsePhone(TypedPhone()) ? null : "UOM_Operate_GetPhoneVerificationNum_Failed_1";
    }

    /// <summary>
    /// Sends the changed fields to the hall. Returns false if one of them is invalid; the ones before it have already
    /// been sent then.
    /// </summary>
    private bool TrySave(tagRoleAddressInfo record)
    {
        if (record.EntityItemUseName != m_Name.Text)
        {
            if (!Entity.ChangeRoleEntityEntityItemUseName(m_Name.Text))
                return false;
        }
        if (record.EntityItemUseAddres != m_Address.Text)
        {
            if (!Entity.ChangeRoleEntityEntityItemUseAddress(m_Address.Text))
                return false;
        }
        if (record.EntityItemUsePhone != TypedPhone())
        {
            if (!Entity.ChangeRoleEntityEntityItemUsePhone(TypedPhone()))
                return false;
        }
        // Disables the button and the fields until the hall has confirmed the changes or the request times out.
        SetLocked(isLocked: true);
        m_Saving.Begin(m_BaseWndObject!, () => SetLocked(isLocked: false));
        return true;
    }

    private void BuyWhenSaved()
    {
        if (Entity.GetRoleEntityInfo() is not { } record)
            return;
        var isSaved =
            record.EntityItemUseName == m_Name.Text
            && record.EntityItemUseAddres == m_Address.Text
            && record.EntityItemUsePhone == TypedPhone();
        if (!isSaved)
            return;
        m_Saving.End();
        SetLocked(isLocked: false);
        var isOrdered = PlayerRole.Instance.ShopManager.ShopItem(ShopID, m_OnlyID, itemSum: 1);
        if (isOrdered)
            ShutDown();
    }

    private void SetLocked(bool isLocked)
    {
        m_Ok.IsEnabled = !isLocked;
        m_Phone.IsOn = !isLocked;
        m_Address.IsOn = !isLocked;
        m_Name.IsOn = !isLocked;
    }

    /// <summary>Returns the number in the phone field; 0 if it isn't one.</summary>
    private ulong TypedPhone() =>
        ulong.TryParse(m_Phone.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var phone) ? phone : 0;
}
