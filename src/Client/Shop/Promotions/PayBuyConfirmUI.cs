using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Promotions;

/// <summary>
/// Asks the player to confirm before the publisher's service takes his money for gold or diamonds. This window is never
/// opened.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI3")]
public sealed class PayBuyConfirmUI : BaseWnd
{
    [At("0")] private readonly PushButton m_Ok = null!;
    [At("2")] private readonly Label m_DescLabel = null!;
    private PayType m_PayType;
    private byte m_ItemID;
    private int m_Amount;
    private int m_Count;

    protected override bool IsPopUp => true;

    public void ShowPayBuyConfirm(byte id, float amount, uint count, PayType type)
    {
        m_ItemID = id;
        m_Amount = (int)amount;
        m_Count = (int)count;
        m_PayType = type;
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
    }

    protected override void InitAndBindEvent()
    {
        m_DescLabel.Text = StringTable.Instance.GetString("Shop_OnOKBuy");
        m_Ok.Clicked += OnClickOnOK;
    }

    protected override void OnClose() => ShutDown();

    private void OnClickOnOK()
    {
        if (SDKMgr.Instance.IS_SDK_CHANNEL && m_PayType is (PayType.Gold or PayType.Diamond))
            Pay();
        ShutDown();
    }

    private void Pay()
    {
        var cents = m_Amount * 100;
        var name = m_PayType == PayType.Gold ? "金币" : "钻石";
        // The user's ID in the upper half, that of the item in the lower one.
        var order = ((ulong)PlayerRole.Instance.RoleMe.GetUserID() << 32) + m_ItemID;
        SDKMgr.Instance.SDK.Pay(cents, name, m_Count, $"{m_ItemID}", $"{order}", m_ItemID);
    }
}
