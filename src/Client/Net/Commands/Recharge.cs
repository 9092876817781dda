/*
 * Carries a purchase from the client's request, through an order ID, to the notice that an order
 * was paid. The classes hold data only, and the Result flags report the outcome.
 */
namespace Dorvane.Client.Net.Commands;

// Purchases with real money.

public sealed class CL_Cmd_Recharge : NetCmdBase
{
    [TypeInfo(0)] public uint ID;
    [TypeInfo(1)] public bool IsPC;
}

public sealed class LC_Cmd_Recharge : NetCmdBase
{
    [TypeInfo(0)] public uint ID;
    [TypeInfo(1)] public bool Result;
}

public sealed class LC_Cmd_GetOrderID : NetCmdBase
{
    [TypeInfo(0)] public uint OrderID;
    [TypeInfo(1)] public uint ShopID;
    [TypeInfo(2)] public bool Result;
}

/// <summary>
/// Adds nothing to TextList but a type of its own for the order data in CL_Cmd_IOSRecharge.
/// </summary>
public sealed class IOSRechargeInfo : TextList;

public sealed class CL_Cmd_IOSRecharge : NetCmdBase
{
    [TypeInfo(0)] public IOSRechargeInfo OrderInfo = new();
}

public sealed class CL_Pkt_OrderPaid : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_OrderPaid : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwRechargeID;
}
