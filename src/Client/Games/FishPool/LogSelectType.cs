namespace Dorvane.Client.Games.FishPool;

/// <summary>The buttons of the log window: the day, the kind of action, and whose actions.</summary>
public enum LogSelectType
{
    All,

    /// <summary>Yesterday.</summary>
    LastDay,
    ToDay,

    /// <summary>The day before yesterday.</summary>
    YesterDay,
    Feed,
    Stealing,
    Clean,
    Sell,
    MyRecrod,
    OthersRecord,
    Close,
}
