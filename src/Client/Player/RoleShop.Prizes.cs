using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>Prizes that are real money or cards: the hall has taken the medals, now they are paid out.</summary>
public sealed partial class RoleShop
{
    /// <summary>Who got what lately, newest first.</summary>
    public List<ExchagneLogInfo> ExchagneLogInfos { get; } = [];

    /// <summary>Not built yet.</summary>
    public void SendGetLog()
    {
    }

    /// <summary>Whether a prize stands out in that list.</summary>
    public bool GetIsShowLogLight(string name) => TagShopConfig is { } shop &&
        shop.ShopItemMap.Values.FirstOrDefault(good => shop.ShopItemStrMap.GetValueOrDefault(good.ItemInde)?.ItemDec == name)?.IsShowLogLight == true;

    private static void ShowNotice(string key) =>
        GlobalEffectMgr.Instance.ShowMessageBox(StringTable.Instance.GetString(key), MssageType.SystemNotice, 0, 0);

    /// <summary>A text for as long as its table says.</summary>
    private static void ShowTip(string key)
    {
        var seconds = StringTable.Instance.GetStringShowTime(key, out var text);
        GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, seconds, false);
    }

    private void HandlePrizes()
    {
        On<LC_Pkt_ShopEntityCard>(LC_ShopEntityCard, cmd =>
        {
            if (cmd.byResult != 0)
            {
                ShowNotice("EntityCardIsEmpty");
                return;
            }
            GetEntityCardFromWeb();
            GlobalHallUIMgr.Instance.ShutDownExchangeShop();
            GlobalHallUIMgr.Instance.ShowShopEntityCardSuccess(cmd.byShopItemIndex, cmd.szCardID, cmd.szCardPassword);
        });
        On<LC_Pkt_ShopHongBao>(LC_ShopHongBao, cmd => PayOut(cmd.byResult, "ShopAlipayHongBaoFailed", "TakeHongBao", TakeHongBao));
        On<LC_Pkt_ShopZelkoScore>(LC_ShopZelkoScore, cmd => PayOut(cmd.byResult, "ShopZelkoScoreFailed", "TakeZelkoScore", TakeZelkoScore));
    }

    private static void PayOut(byte result, string failed, string begun, Action take)
    {
        if (result != 0)
        {
            ShowNotice(failed);
            return;
        }
        take();
        ShowTip(begun);
    }

    /// <summary>Not built yet.</summary>
    private void TakeHongBao()
    {
    }

    /// <summary>Not built yet.</summary>
    private void TakeZelkoScore()
    {
    }

    private void ClearLog() => ExchagneLogInfos.Clear();
}
