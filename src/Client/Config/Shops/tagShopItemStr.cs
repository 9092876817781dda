namespace Dorvane.Client.Config;

public sealed record tagShopItemStr(byte ItemIndex, string ItemName, string ItemIcon, string ItemDec);
