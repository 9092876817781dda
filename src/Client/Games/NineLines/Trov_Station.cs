namespace Dorvane.Client.Games.NineLines;

/// <summary>State of a spin.</summary>
public enum Trov_Station
{
    WaitStart,

    /// <summary>The cells roll, or a win with the full screen is shown.</summary>
    RandomAnim,

    /// <summary>The cells have stopped, and the winning lines are shown one by one.</summary>
    LineAndCharaterAnim,

    /// <summary>The player can collect the win, or bet it on the dice.</summary>
    ShowResult,

    /// <summary>The win is being added to the displayed gold, or the bonus wheel is being played.</summary>
    GetScroeAnim,

    /// <summary>
    /// The buttons are disabled, for example while the client waits for the hall or the double-up is open.
    /// </summary>
    CanNotClick,
}
