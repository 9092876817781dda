/*
 * Holds the prices by ItemID; LoadItemConvertConfig swaps in a new object on each load.
 */
namespace Dorvane.Client.Config;

public sealed class tagItemConvertConfig
{
    public Dictionary<uint, tagItemConvert> m_ConvertMap = [];
}
