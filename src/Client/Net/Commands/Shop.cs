namespace Dorvane.Client.Net.Commands;

// The shop, and accounts at other services that prizes are paid to.

public sealed class CL_Cmd_ShopItem : NetCmdBase
{
    [TypeInfo(0)] public byte ShopID;
    [TypeInfo(1)] public byte ShopItemIndex;
    [TypeInfo(2)] public uint ItemSum;
}

public sealed class LC_Cmd_ShopItemResult : NetCmdBase
{
    [TypeInfo(0)] public byte Result;
}

public sealed class CL_Pkt_WeixinBindCode : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_WeixinBindCode : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 17), Secret] public string szBindCode = "";
}

public sealed class CL_Pkt_LoadEntityCard : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LoadEntityCard : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class CL_Pkt_ShopEntityCard : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byShopItemIndex;
}

public sealed class LC_Pkt_ShopEntityCard : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byShopItemIndex;
    [TypeInfo(2)] public byte byResult;
    [TypeInfo(3, 33), Secret] public string szCardID = "";
    [TypeInfo(4, 33), Secret] public string szCardPassword = "";
}

public sealed class CL_Pkt_ShopHongBao : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byShopItemIndex;
}

public sealed class LC_Pkt_ShopHongBao : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byShopItemIndex;
    [TypeInfo(2)] public byte byResult;
}

public sealed class CL_Pkt_LoadAlipayAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LoadAlipayAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 11), Secret] public string szRealName = "";
    [TypeInfo(2, 65), Secret] public string szAlipayAccount = "";
}

public sealed class CL_Pkt_BindAlipayAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 17), Secret] public string szRealName = "";
    [TypeInfo(2, 65), Secret] public string szAlipayAccount = "";
}

public sealed class LC_Pkt_BindAlipayAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;
    [TypeInfo(2, 17), Secret] public string szRealName = "";
    [TypeInfo(3, 65), Secret] public string szAlipayAccount = "";
}

public sealed class CL_Pkt_BindWeixinAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 32)] public string nickname = "";
    [TypeInfo(2, 32), Secret] public string openid = "";
}

public sealed class LC_Pkt_BindWeixinAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;
    [TypeInfo(2, 32)] public string nickname = "";
    [TypeInfo(3, 32), Secret] public string openid = "";
}

public sealed class CL_Pkt_LoadWeixinAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LoadWeixinAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 32)] public string nickname = "";
    [TypeInfo(2, 32), Secret] public string openid = "";
}

public sealed class CL_Pkt_ShopZelkoScore : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byShopItemIndex;
}

public sealed class LC_Pkt_ShopZelkoScore : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byShopItemIndex;
    [TypeInfo(2)] public byte byResult;
}

public sealed class CL_Pkt_LoadZelkoAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LoadZelkoAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 65), Secret] public string Zelko_userName = "";
}

public sealed class CL_Pkt_LoadBankAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LoadBankAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 33), Secret] public string szBankName = "";
    [TypeInfo(2, 33), Secret] public string szBankAccount = "";
    [TypeInfo(3, 17), Secret] public string szPhone = "";
    [TypeInfo(4, 17), Secret] public string szRealName = "";
}

public sealed class CL_Pkt_BindBankAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 33), Secret] public string szBankName = "";
    [TypeInfo(2, 33), Secret] public string szBankAccount = "";
    [TypeInfo(3, 17), Secret] public string szPhone = "";
    [TypeInfo(4, 17), Secret] public string szRealName = "";
}

public sealed class LC_Pkt_BindBankAccount : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;
    [TypeInfo(2, 33), Secret] public string szBankName = "";
    [TypeInfo(3, 33), Secret] public string szBankAccount = "";
    [TypeInfo(4, 17), Secret] public string szPhone = "";
    [TypeInfo(5, 17), Secret] public string szRealName = "";
}
