namespace Dorvane.Client.Config;

/// <summary>One goal of an activity. FinishValue is the count that reaches it, Common its description.</summary>
public sealed record tagActionEventConfig(uint ID, uint FinishValue, ushort RewardID, string Common);
