namespace Dorvane.Client.Net.Commands;

/// <summary>Which class carries which command. Made once per process, when first needed, and never changed: any thread may ask.</summary>
public static partial class NetCmdMapping
{
    private static readonly Dictionary<NetCmdType, NetTypeInfo> m_TypeMapList = [];
    private static readonly bool m_IsComplete = true;

    static NetCmdMapping()
    {
        foreach (var (id, type) in Commands)
            m_IsComplete &= InitCmdTypeInfo(id, type);
    }

    /// <summary>Makes the registry before the first command needs it. False when an id stands twice or a class has no layout.</summary>
    public static bool GlobalInit() => m_IsComplete;

    public static bool IsRegisterCmd(NetCmdType id) => m_TypeMapList.ContainsKey(id);

    public static NetTypeInfo? GetTypeInfo(NetCmdType id) => m_TypeMapList.GetValueOrDefault(id);

    public static int GetMapCount() => m_TypeMapList.Count;

    private static bool InitCmdTypeInfo(NetCmdType id, Type type) =>
        TypeMapping.FindType(type) is { } layout && m_TypeMapList.TryAdd(id, new NetTypeInfo(id, type, layout.Size, layout.HashCode));
}
