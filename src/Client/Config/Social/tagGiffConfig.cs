namespace Dorvane.Client.Config;

/// <summary>
/// Gifts between friends: how many a player can send and receive a day, how many of them to the same friend, and the
/// reward in each gift. LimitDay and MaxUserGiffSum aren't used.
/// </summary>
public sealed record tagGiffConfig(
    byte LimitDay = 0,
    byte SendSumLimitByDay = 0,
    byte AcceptSubLimitByDay = 0,
    byte SendOnceUserLimitByDay = 0,
    byte MaxUserGiffSum = 0,
    ushort RewardID = 0
);
