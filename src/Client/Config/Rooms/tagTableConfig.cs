namespace Dorvane.Client.Config;

public sealed class tagTableConfig
{
    public OrderedDictionary<byte, TableInfo> m_TableConfig = [];
}
