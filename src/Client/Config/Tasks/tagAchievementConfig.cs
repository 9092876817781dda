namespace Dorvane.Client.Config;

/// <summary>An achievement. UpperAchievementID: the one that must come first, 0 for none.</summary>
public sealed record tagAchievementConfig(byte AchievementID, FishMsgEventInfo AchievementEventInfo, byte UpperAchievementID, ushort RewardID, byte JoinLevel)
{
    /// <summary>The achievements that wait for this one.</summary>
    public List<byte> LowerAchievementVec { get; } = [];
}
