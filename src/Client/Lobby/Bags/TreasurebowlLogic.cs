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
    private uint m_ItemSum;
    private uint m_ItemID;
    private uint m_ItemOltyID;
    private uint m_MaxSum;

    public TreasurebowlLogic() =>
        m_Treasurebowl.Asked += () =>
        {
            m_Present.Await<LC_Cmd_OnUseItem, LC_Cmd_OnAcceptItem>();
            m_Use.Await<LC_Cmd_OnUseItem, LC_Cmd_OnAcceptItem>();
        };

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;

    public void ShowTreasurebowl(uint itemOnlyID, uint itemID)
    {
        m_ItemOltyID = itemOnlyID;
        m_ItemID = itemID;
        m_ItemSum = 1;
        OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        m_Present.Node.Shown = SDKMgr.Instance.IsOfficialVersion;
        m_Present.Clicked += OnPresentMsg;
        m_Use.Clicked += () => m_Treasurebowl.ShowWnd(m_ItemOltyID, m_ItemSum, TreasurebowlType.Treasurebowl_Useing);
        m_Minus.Clicked += () => Choose(m_ItemSum - 1);
        m_Plus.Clicked += () => Choose(m_ItemSum + 1);
        m_DescLabel.Text = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(m_ItemID)?.ItemDec ?? "";
        Follow<tagItemChangeEvent>(() =>
        {
            m_MaxSum = PlayerRole.Instance.ItemManager.GetItemSum(m_ItemID, isConvert: false);
            Choose(m_ItemSum);
        });
        Hear<tagItemAcceptEvent>(e =>
        {
            if (e.Result)
                m_Receipt.Show(m_Treasurebowl.Receiver, e.ItemSum);
        });
    }

    private void Choose(uint sum)
    {
        m_ItemSum = Math.Clamp(sum, 1, Math.Max(1, m_MaxSum));
        m_SumLabel.Text = $"{m_ItemSum}";
        m_Minus.IsEnabled = m_ItemSum > 1;
        m_Plus.IsEnabled = m_ItemSum < m_MaxSum;
    }

    private void OnPresentMsg()
    {
        if (PlayerRole.Instance.RoleMe.GetVipLevel() >= JBPSetting.LeastVip)
            m_Treasurebowl.ShowWnd(m_ItemOltyID, m_ItemSum, TreasurebowlType.Treasurebowl_Present);
        else
            Tip("VIP_Present_Tips", TipSeconds);
    }
}
