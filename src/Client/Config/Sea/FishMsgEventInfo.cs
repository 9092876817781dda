namespace Dorvane.Client.Config;

/// <summary>What a task or achievement counts, and how much of it makes it complete.</summary>
public readonly record struct FishMsgEventInfo(byte OnlyID, byte EventID, uint BindParam, uint FinishValue);
