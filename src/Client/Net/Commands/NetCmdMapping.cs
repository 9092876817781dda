namespace Dorvane.Client.Net.Commands;

/// <summary>
/// Maps command IDs to their classes. The map is created once per process, at the first use, and never changes, so any
/// thread may read it.
/// </summary>
public static partial class NetCmdMapping
{
    private static readonly Dictionary<NetCmdType, NetTypeInfo> m_TypeMapList = [];
    private static readonly bool m_IsComplete = true;

    static NetCmdMapping()
    {
        foreach (var (id, type) in Commands)
            m_IsComplete &= InitCmdTypeInfo(id, type);
    }

    /// <summary>
    /// Creates the map, if that hasn't happened yet. False if an ID is listed twice or a class has no valid layout.
    /// </summary>
    public static bool GlobalInit() => m_IsComplete;

    public static bool IsRegisterCmd(NetCmdType id) => m_TypeMapList.ContainsKey(id);

    public static NetTypeInfo? GetTypeInfo(NetCmdType id) => m_TypeMapList.GetValueOrDefault(id);

    public static int GetMapCount() => m_TypeMapList.Count;

    private static bool InitCmdTypeInfo(NetCmdType id, Type type) =>
        TypeMapping.FindType(type) is { } layout
        && m_TypeMapList.TryAdd(id, new NetTypeInfo(id, type, layout.Size, layout.HashCode));
}
