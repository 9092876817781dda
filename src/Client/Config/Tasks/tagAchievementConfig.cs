namespace Dorvane.Client.Config;

/// <summary>An achievement. UpperAchievementID is the next one in its chain; 0 if it is the last.</summary>
public sealed record tagAchievementConfig(
    byte AchievementID,
    FishMsgEventInfo AchievementEventInfo,
    byte UpperAchievementID,
    ushort RewardID,
    byte JoinLevel
)
{
    /// <summary>IDs of the achievements that come directly before this one in its chain.</summary>
    public List<byte> LowerAchievementVec { get; } = [];
}
