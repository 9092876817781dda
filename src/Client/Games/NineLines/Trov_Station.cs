namespace Dorvane.Client.Games.NineLines;

/// <summary>Where a spin stands.</summary>
public enum Trov_Station
{
    WaitStart,

    /// <summary>The cells roll.</summary>
    RandomAnim,

    /// <summary>They stand, and the lines are shown one by one.</summary>
    LineAndCharaterAnim,

    /// <summary>The win can be taken, or put on the dice.</summary>
    ShowResult,

    /// <summary>It runs into the purse, or the wheel turns.</summary>
    GetScroeAnim,

    /// <summary>The hall or another window has the word.</summary>
    CanNotClick,
}
