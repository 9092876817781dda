namespace Dorvane.Client.Config;

/// <summary>A task. UpperTaskID is the task that a player must complete first; 0 if there is none.</summary>
public sealed record tagTaskConfig(
    byte TaskID,
    FishMsgEventInfo TaskEventInfo,
    byte UpperTaskID,
    bool IsDayClear,
    ushort RewardID,
    byte GroupID,
    byte JoinLevel
)
{
    /// <summary>IDs of the tasks that can only be started after this one.</summary>
    public List<byte> LowerTaskVec { get; } = [];
}
