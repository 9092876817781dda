/*
 * Holds the items by ItemID; a reload builds a new map instead of changing this one.
 */
namespace Dorvane.Client.Config;

public sealed class tagItemMap
{
    public Dictionary<uint, tagItemConfig> m_ItemMap = [];
}
