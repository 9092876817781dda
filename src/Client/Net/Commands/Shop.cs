/*
 * Covers buying shop items and loading or binding the accounts that receive prizes. Ordinary items
 * use a plain command pair, while cards, red packets and account messages derive from ShopUserCmd
 * and so start with a player ID. Loading sends just that ID and gets the stored details back;
 * binding sends the details and gets them back with a result code. Secret marks the bind code,
 * card data and account details, but not nicknames.
 */
namespace Dorvane.Client.Net.Commands;

// The shop, and the players' accounts at other services to which prizes are paid.

public sealed class CL_Cmd_ShopItem : NetCmdBase
{
    [TypeInfo(0)] public byte ShopID;
    [TypeInfo(1)] public byte ShopItemIndex;
    [TypeInfo(2)] public uint ItemSum;
}

/// <summary>
/// Result is a byte, not a bool, so it can tell more than two outcomes apart; it does not repeat
/// which item was bought.
/// </summary>
public sealed class LC_Cmd_ShopItemResult : NetCmdBase
{
    [TypeInfo(0)] public byte Result;
}

/// <summary>
/// A command that begins with the ID of the player it concerns. The hall ignores this ID, since it knows who is
/// connected; a client ignores commands for other players.
/// </summary>
public abstract class ShopUserCmd : NetCmdBase
{
    /// <summary>
    /// Takes number 0, which is why the derived classes here number their own fields from 1.
    /// Another field in this class would collide with that numbering.
    /// </summary>
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class CL_Pkt_WeixinBindCode : ShopUserCmd;

public sealed class LC_Pkt_WeixinBindCode : ShopUserCmd
{
    [TypeInfo(1, 17), Secret] public string szBindCode = "";
}

public sealed class CL_Pkt_LoadEntityCard : ShopUserCmd;

public sealed class LC_Pkt_LoadEntityCard : ShopUserCmd;

/// <summary>
/// Names the item by its index alone; unlike CL_Cmd_ShopItem it has neither a shop ID nor a
/// quantity.
/// </summary>
public sealed class CL_Pkt_ShopEntityCard : ShopUserCmd
{
    [TypeInfo(1)] public byte byShopItemIndex;
}

/// <summary>
/// Repeats the item index, so the client can match the reply to its request. The card's ID and
/// password travel in this same message, so they start as empty strings and should be read only
/// after byResult.
/// </summary>
public sealed class LC_Pkt_ShopEntityCard : ShopUserCmd
{
    [TypeInfo(1)] public byte byShopItemIndex;
    [TypeInfo(2)] public byte byResult;
    [TypeInfo(3, 33), Secret] public string szCardID = "";
    [TypeInfo(4, 33), Secret] public string szCardPassword = "";
}

public sealed class CL_Pkt_ShopHongBao : ShopUserCmd
{
    [TypeInfo(1)] public byte byShopItemIndex;
}

public sealed class LC_Pkt_ShopHongBao : ShopUserCmd
{
    [TypeInfo(1)] public byte byShopItemIndex;
    [TypeInfo(2)] public byte byResult;
}

public sealed class CL_Pkt_LoadAlipayAccount : ShopUserCmd;

public sealed class LC_Pkt_LoadAlipayAccount : ShopUserCmd
{
    [TypeInfo(1, 11), Secret] public string szRealName = "";
    [TypeInfo(2, 65), Secret] public string szAlipayAccount = "";
}

public sealed class CL_Pkt_BindAlipayAccount : ShopUserCmd
{
    [TypeInfo(1, 17), Secret] public string szRealName = "";
    [TypeInfo(2, 65), Secret] public string szAlipayAccount = "";
}

/// <summary>
/// byResult comes first, which moves the details up by one compared with the request: szRealName
/// goes from 1 to 2 and szAlipayAccount from 2 to 3.
/// </summary>
public sealed class LC_Pkt_BindAlipayAccount : ShopUserCmd
{
    [TypeInfo(1)] public byte byResult;
    [TypeInfo(2, 17), Secret] public string szRealName = "";
    [TypeInfo(3, 65), Secret] public string szAlipayAccount = "";
}

public sealed class CL_Pkt_BindWeixinAccount : ShopUserCmd
{
    [TypeInfo(1, 32)] public string nickname = "";
    [TypeInfo(2, 32), Secret] public string openid = "";
}

public sealed class LC_Pkt_BindWeixinAccount : ShopUserCmd
{
    [TypeInfo(1)] public byte byResult;
    [TypeInfo(2, 32)] public string nickname = "";
    [TypeInfo(3, 32), Secret] public string openid = "";
}

public sealed class CL_Pkt_LoadWeixinAccount : ShopUserCmd;

/// <summary>
/// Has the same fields and numbers as CL_Pkt_BindWeixinAccount, without the result code that the
/// bind reply puts in front.
/// </summary>
public sealed class LC_Pkt_LoadWeixinAccount : ShopUserCmd
{
    [TypeInfo(1, 32)] public string nickname = "";
    [TypeInfo(2, 32), Secret] public string openid = "";
}

public sealed class CL_Pkt_ShopZelkoScore : ShopUserCmd
{
    [TypeInfo(1)] public byte byShopItemIndex;
}

public sealed class LC_Pkt_ShopZelkoScore : ShopUserCmd
{
    [TypeInfo(1)] public byte byShopItemIndex;
    [TypeInfo(2)] public byte byResult;
}

public sealed class CL_Pkt_LoadZelkoAccount : ShopUserCmd;

public sealed class LC_Pkt_LoadZelkoAccount : ShopUserCmd
{
    [TypeInfo(1, 65), Secret] public string Zelko_userName = "";
}

public sealed class CL_Pkt_LoadBankAccount : ShopUserCmd;

/// <summary>
/// Has no result code, so the strings are the whole answer; they are empty unless the sender fills
/// them.
/// </summary>
public sealed class LC_Pkt_LoadBankAccount : ShopUserCmd
{
    [TypeInfo(1, 33), Secret] public string szBankName = "";
    [TypeInfo(2, 33), Secret] public string szBankAccount = "";
    [TypeInfo(3, 17), Secret] public string szPhone = "";
    [TypeInfo(4, 17), Secret] public string szRealName = "";
}

public sealed class CL_Pkt_BindBankAccount : ShopUserCmd
{
    [TypeInfo(1, 33), Secret] public string szBankName = "";
    [TypeInfo(2, 33), Secret] public string szBankAccount = "";
    [TypeInfo(3, 17), Secret] public string szPhone = "";
    [TypeInfo(4, 17), Secret] public string szRealName = "";
}

/// <summary>
/// Repeats the four details of the request behind byResult, so their numbers run from 2 to 5 here
/// instead of 1 to 4. A change to one detail has to be made in the load reply, the bind request and
/// this reply.
/// </summary>
public sealed class LC_Pkt_BindBankAccount : ShopUserCmd
{
    [TypeInfo(1)] public byte byResult;
    [TypeInfo(2, 33), Secret] public string szBankName = "";
    [TypeInfo(3, 33), Secret] public string szBankAccount = "";
    [TypeInfo(4, 17), Secret] public string szPhone = "";
    [TypeInfo(5, 17), Secret] public string szRealName = "";
}
