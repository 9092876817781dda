using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// Explains how the player binds his chat app account, and shows the code that he has to send in that app.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ExchangeShopHelp")]
public sealed class ExchangeShopHelp : BaseWnd
{
    private const int Steps = 4;

    [At("BtnClose")] private readonly PushButton m_Close = null!;
    [At("CopyBtn")] private readonly PushButton m_Copy = null!;
    [At("Code")] private readonly Label m_Code = null!;

    /// <summary>The code from the hall; empty until it has arrived.</summary>
    private string m_ServerCode = "";

    protected override void InitAndBindEvent()
    {
        GlobalEffectMgr.Instance.ShutDownMessage(HallMessage.MessageType.MessageWind);
        m_Close.Clicked += ShutDown;
        m_Copy.Clicked += () =>
        {
            if (m_ServerCode.Length > 0)
                NativeInterface.CopyToClipboard(m_ServerCode);
            else
                Tip("ExchangShopHelpStepCodeTips1", 3);
        };
        for (var step = 1; step <= Steps; step++)
        {
            var text = StringTable.Instance.GetString($"ExchangShopHelpStep{step}");
            m_BaseWndObject!.SetText($"LabelStep/Label{step}", text);
        }
        m_ServerCode = "";
        m_Code.Text = StringTable.Instance.GetString("ExchangShopHelpStepCodeTips");
        Hear<WeixinBindCode>(e =>
        {
            m_ServerCode = e.Code;
            m_Code.Text = e.Code;
        });
        PlayerRole.Instance.ShopManager.SendGetWeixinBindCode();
    }
}
