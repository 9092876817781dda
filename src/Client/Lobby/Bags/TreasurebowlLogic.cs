/*
 * Keeps a chosen number of bowls within what the player owns and passes it, with the bag entry, to
 * a second window that confirms and sends the request. ShowTreasurebowl stores the entry and item
 * that InitAndBindEvent and its click handlers read later. When the second window raises Asked,
 * both action buttons wait for a reply. An item change re-reads the owned number and runs the
 * choice through ChooseSum again, and a successful gift opens the receipt.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Bags;

/// <summary>Lets the player open treasure bowls, which contain gold, or give them away, several at once.</summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI5")]
public sealed class TreasurebowlLogic : BaseWnd
{
    private const float TipSeconds = 1.5f;

    [At("1")] private readonly PushButton m_Present = null!;
    [At("2")] private readonly PushButton m_Use = null!;
    [At("3")] private readonly PushButton m_Minus = null!;
    [At("4")] private readonly PushButton m_Plus = null!;
    [At("5")] private readonly Label m_SumLabel = null!;
    [At("6")] private readonly Label m_DescLabel = null!;
    private readonly TreasurebowlInputWnd m_Treasurebowl = new();
    private readonly TreasurebowReceipt m_Receipt = new();
    private uint m_ChosenSum;
    private uint m_ItemID;
    private uint m_BagEntryID;
    private uint m_OwnedSum;

    /// <summary>
    /// Subscribed once per instance, since the confirmation window is created with this object and
    /// reused for each request.
    /// </summary>
    public TreasurebowlLogic() =>
        // Disables both buttons until the hall has replied.
        m_Treasurebowl.Asked += () =>
        {
            m_Present.Await<LC_Cmd_OnUseItem, LC_Cmd_OnAcceptItem>();
            m_Use.Await<LC_Cmd_OnUseItem, LC_Cmd_OnAcceptItem>();
        };

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;

    public void ShowTreasurebowl(uint itemOnlyID, uint itemID)
    {
        m_BagEntryID = itemOnlyID;
        m_ItemID = itemID;
        m_ChosenSum = 1;
        OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        m_Present.Node.Shown = SDKMgr.Instance.IsOfficialVersion;
        m_Present.Clicked += OnPresentMsg;
        m_Use.Clicked += () => m_Treasurebowl.ShowWnd(m_BagEntryID, m_ChosenSum, TreasurebowlType.Treasurebowl_Useing);
        m_Minus.Clicked += () => ChooseSum(m_ChosenSum - 1);
        m_Plus.Clicked += () => ChooseSum(m_ChosenSum + 1);
        var item = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(m_ItemID);
        m_DescLabel.Text = item?.ItemDec ?? "";
        Follow<tagItemChangeEvent>(() =>
        {
            m_OwnedSum = PlayerRole.Instance.ItemManager.GetItemSum(m_ItemID, isConvert: false);
            // Applies the old choice to the new stock: with 5 chosen and 2 left, it drops to 2.
            ChooseSum(m_ChosenSum);
        });
        Hear<tagItemAcceptEvent>(e =>
        {
            // The event supplies the number of bowls, but the receiver is the ID last accepted in
            // the confirmation window.
            if (e.Result)
                m_Receipt.Show(m_Treasurebowl.Receiver, e.ItemSum);
        });
    }

    private void ChooseSum(uint sum)
    {
        // At least 1 even if the player owns none, because Math.Clamp throws when its maximum is
        // below its minimum.
        var most = Math.Max(1, m_OwnedSum);
        m_ChosenSum = Math.Clamp(sum, 1, most);
        m_SumLabel.Text = $"{m_ChosenSum}";
        m_Minus.IsEnabled = m_ChosenSum > 1;
        m_Plus.IsEnabled = m_ChosenSum < m_OwnedSum;
    }

    private void OnPresentMsg()
    {
        if (PlayerRole.Instance.RoleMe.GetVipLevel() >= JBPSetting.LeastVip)
            m_Treasurebowl.ShowWnd(m_BagEntryID, m_ChosenSum, TreasurebowlType.Treasurebowl_Present);
        else
            Tip("VIP_Present_Tips", TipSeconds);
    }
}
