namespace Dorvane.Client.Config;

/// <summary>An achievement. UpperAchievementID: the next step of its chain, 0 for none.</summary>
public sealed record tagAchievementConfig(byte AchievementID, FishMsgEventInfo AchievementEventInfo, byte UpperAchievementID, ushort RewardID, byte JoinLevel)
{
    /// <summary>The steps before it.</summary>
    public List<byte> LowerAchievementVec { get; } = [];
}
