namespace Dorvane.Client.Config;

/// <summary>
/// A kind of gift code. TypeID is a bit that is set for players who have used such a code: each player can use one.
/// ChannelID is the key of the only distribution channel that offers these codes; 0 if all do.
/// </summary>
public sealed record tagExChange(
    byte ID,
    uint TypeID,
    uint ChannelID,
    ushort RewardID,
    string szTitle,
    DateTime tmBeginTime,
    DateTime tmEndTime
);
