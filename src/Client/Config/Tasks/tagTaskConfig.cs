namespace Dorvane.Client.Config;

/// <summary>A task. UpperTaskID: the one that must come first, 0 for none.</summary>
public sealed record tagTaskConfig(
    byte TaskID, FishMsgEventInfo TaskEventInfo, byte UpperTaskID, bool IsDayClear, ushort RewardID, byte GroupID, byte JoinLevel)
{
    /// <summary>The tasks that wait for this one.</summary>
    public List<byte> LowerTaskVec { get; } = [];
}
