namespace Dorvane.Client.Config;

/// <summary>One kind of gift code. TypeID: its bit in what a player has used. ChannelID: the key of the one channel that offers it, 0 for all.</summary>
public sealed record tagExChange(byte ID, uint TypeID, uint ChannelID, ushort RewardID, string szTitle, DateTime tmBeginTime, DateTime tmEndTime);
