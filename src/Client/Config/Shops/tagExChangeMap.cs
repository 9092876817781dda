namespace Dorvane.Client.Config;

public sealed class tagExChangeMap
{
    public OrderedDictionary<byte, tagExChange> m_ExChangeMap = [];
}
