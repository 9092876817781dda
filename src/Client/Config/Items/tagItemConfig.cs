namespace Dorvane.Client.Config;

/// <summary>One kind of item. What ItemParam means depends on the type.</summary>
public sealed record tagItemConfig(
    uint ItemID,
    EItemType ItemTypeID,
    uint ItemParam,
    string ItemName,
    string ItemIcon,
    string ItemDec
);
