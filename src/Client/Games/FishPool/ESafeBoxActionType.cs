namespace Dorvane.Client.Games.FishPool;

/// <summary>What can be done to a pool, by the numbers of the log.</summary>
public enum ESafeBoxActionType
{
    SafeBox_FeedOther,
    SafeBox_Sell,
    SafeBox_Steal,
    SafeBox_Clean,

    /// <summary>The logs have come.</summary>
    GetLog,
}
