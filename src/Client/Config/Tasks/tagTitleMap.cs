/*
 * Keeps titles under byte keys, in the order they were added.
 */
namespace Dorvane.Client.Config;

public sealed class tagTitleMap
{
    public OrderedDictionary<byte, tagTitleConfig> m_TileMap = [];
}
