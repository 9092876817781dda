namespace Dorvane.Client.Config;

/// <summary>The event that a task or achievement counts, and the count that completes it.</summary>
public readonly record struct FishMsgEventInfo(byte OnlyID, byte EventID, uint BindParam, uint FinishValue);
