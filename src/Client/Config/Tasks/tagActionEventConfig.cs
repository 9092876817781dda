namespace Dorvane.Client.Config;

/// <summary>One goal of an activity; Common describes it.</summary>
public sealed record tagActionEventConfig(uint ID, uint FinishValue, ushort RewardID, string Common);
