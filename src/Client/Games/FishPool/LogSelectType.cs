namespace Dorvane.Client.Games.FishPool;

/// <summary>The buttons of the log: days, kinds of doings, and whose.</summary>
public enum LogSelectType
{
    All,

    /// <summary>The day before today.</summary>
    LastDay,
    ToDay,

    /// <summary>The day before that.</summary>
    YesterDay,
    Feed,
    Stealing,
    Clean,
    Sell,
    MyRecrod,
    OthersRecord,
    Close,
}
