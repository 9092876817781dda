namespace Dorvane.Client.Config;

/// <summary>An activity for some hours: one kind of event is counted towards several goals.</summary>
public sealed class tagActionConfig
{
    public byte ActionID;
    public byte EventID;
    public uint BindParam;
    public OrderedDictionary<uint, tagActionEventConfig> EventMap = [];
    public DateTime BeginTime;

    /// <summary>0: it always runs.</summary>
    public ushort LastHour;

    public bool IsInTime() => LastHour == 0 || new tagShopItemTimeConfig(BeginTime, LastHour).Holds(SystemTime.Instance.GetSystemDateTime);
}
