namespace Dorvane.Client.Games.FishPool;

/// <summary>What players can do to a pool. The values are those of the hall's log.</summary>
public enum ESafeBoxActionType
{
    SafeBox_FeedOther,
    SafeBox_Sell,
    SafeBox_Steal,
    SafeBox_Clean,

    /// <summary>Not an action: loading the logs has ended.</summary>
    GetLog,
}
