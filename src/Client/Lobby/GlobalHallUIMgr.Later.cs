using Dorvane.Client.Shop;

namespace Dorvane.Client.Lobby;

/// <summary>Windows that are not built yet: their calls have their place here until then.</summary>
public sealed partial class GlobalHallUIMgr
{
    public bool GetCarLogicMgr => false;

    public bool IsBrollaRunning => false;

    public bool GetWendrelMgr => false;

    public bool IsInQuib => false;

    public bool IsTrovRunning => false;

    public void ShowPayWnd(PayType type, object? obj = null)
    {
    }

    public void ShowVipWnd()
    {
    }

    public void ShowGiftShopUI()
    {
    }

    public void ShowExchangeShopHelp()
    {
    }

    public void ShowBindPhone()
    {
    }

    public void ShowReconnectOrLogonWnd()
    {
    }

    public void ShowBackToMain()
    {
    }

    public void SetShutDownLastBet()
    {
    }

    public void SetShutDownQuibLastBet()
    {
    }

    public void Car_OnBtnHomeToCancelBanker()
    {
    }

    public void Brolla_HomeToCancelBanker()
    {
    }

    public void Wendrel_HomeToCancelBanker()
    {
    }

    public void BrollaSnatchHost()
    {
    }

    public void CarSnatchHost()
    {
    }

    public void BrollaShutDown()
    {
    }

    public void CarShutDown()
    {
    }

    public void ShutWendrel()
    {
    }

    public void ShutDownQuorvik()
    {
    }

    public void CloseQuorvikActivity()
    {
    }
}
