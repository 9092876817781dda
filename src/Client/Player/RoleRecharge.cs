using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>Sends the player's payments to the hall and reports its replies. Only the hall credits a payment.</summary>
public sealed class RoleRecharge : RoleManager
{
    public RoleRecharge()
    {
        On<LC_Pkt_OrderPaid>(LC_Cmd_OrderPaid, HandleOrderPaid);
        On<LC_Cmd_Recharge>(CMD_LC_Recharge, HandleRechargeResult);
        On<LC_Cmd_GetOrderID>(CMD_LC_GetOrderID, static cmd =>
        {
            Tell(cmd.Result ? UOM_Recharge_GetOrderID_Success : UOM_Recharge_GetOrderID_Failed_1);
            Raise(new tagRechargeGetOrderIDEvent(cmd.OrderID, cmd.ShopID, cmd.Result));
        });
    }

    /// <summary>
    /// Whether the player can buy an offer. If it is unknown, or would bring him to the maximum amount of gold, he is
    /// told so.
    /// </summary>
    public bool IsCanPayByID(uint id)
    {
        if (!FishConfig.Instance.m_FishRecharge.m_FishRechargeMap.TryGetValue(id, out var item))
            return Fail(UOM_Recharge_SendRecharge_Failed_1);
        if (!item.IsAddGlobel())
            return true;
        var newGold = (ulong)Me.GetGlobel() + item.AddMoney;
        if (newGold >= FishConfig.Instance.m_SystemConfig.MaxGobelSum)
            return Fail(UOM_Recharge_SendRecharge_Failed_4);
        return true;
    }

    public bool SendRecharge(uint id, bool isPC)
    {
        if (!IsCanPayByID(id))
            return false;
        return Send(CMD_CL_Recharge, new CL_Cmd_Recharge { ID = id, IsPC = isPC });
    }

    /// <summary>Sends the receipt of a purchase in the phone's own store.</summary>
    public bool OnSendIOSRecharge(string orderInfo)
    {
        if (orderInfo.Length == 0)
            return false;
        var receipt = TextList.Of<IOSRechargeInfo>(Encoding.ASCII, orderInfo);
        return Send(CMD_CL_IOSRecharge, new CL_Cmd_IOSRecharge { OrderInfo = receipt });
    }

    private static void HandleOrderPaid(LC_Pkt_OrderPaid cmd)
    {
        Player.ShopManager.LoadRechargeStatisticsFromWeb();
        Me.SetFirstCharge(cmd.dwRechargeID);
        if (Player.ShopManager.GetRechargetInfo((int)cmd.dwRechargeID) is { } offer)
            SDKFirebase.Instance.EventPurchase(offer.Price / 100f);
    }

    private static void HandleRechargeResult(LC_Cmd_Recharge cmd)
    {
        if (cmd.Result)
        {
            if (!FishConfig.Instance.m_FishRecharge.m_FishRechargeMap.TryGetValue(cmd.ID, out var item))
                return;
            Player.HandleEvent(EventTargetType.ET_Recharge, 0, (uint)item.Price);
        }
        LogMgr.Log("HandleRechargeResult");
        Player.RoleFunds.OnLoadFundData();
        Tell(cmd.Result ? UOM_Recharge_SendRecharge_Sucess : UOM_Recharge_SendRecharge_Failed_1);
        Raise(new tagRechargeResultEvent(cmd.ID, cmd.Result));
    }
}
