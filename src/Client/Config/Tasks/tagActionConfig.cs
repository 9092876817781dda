namespace Dorvane.Client.Config;

/// <summary>
/// An activity that runs for some hours: it counts one kind of event, and rewards several counts of it.
/// </summary>
public sealed class tagActionConfig
{
    public byte ActionID;
    public byte EventID;
    public uint BindParam;
    public OrderedDictionary<uint, tagActionEventConfig> EventMap = [];
    public DateTime BeginTime;

    /// <summary>How many hours the activity runs from BeginTime on; 0 if it always runs.</summary>
    public ushort LastHour;

    public bool IsInTime() =>
        LastHour == 0 || new tagShopItemTimeConfig(BeginTime, LastHour).Holds(SystemTime.Instance.GetSystemDateTime);
}
