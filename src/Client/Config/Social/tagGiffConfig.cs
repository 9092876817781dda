namespace Dorvane.Client.Config;

/// <summary>How many gifts players may send and accept.</summary>
public sealed record tagGiffConfig(
    byte LimitDay = 0, byte SendSumLimitByDay = 0, byte AcceptSubLimitByDay = 0, byte SendOnceUserLimitByDay = 0, byte MaxUserGiffSum = 0, ushort RewardID = 0);
