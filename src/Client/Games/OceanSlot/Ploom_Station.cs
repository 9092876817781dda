namespace Dorvane.Client.Games.OceanSlot;

/// <summary>State of a spin.</summary>
public enum Ploom_Station
{
    WaitStart,

    /// <summary>The reels run.</summary>
    RandomAnim,

    /// <summary>The reels have stopped, and the result is shown.</summary>
    LineAnim,

    /// <summary>The player can start the next spin, or bet the win on a card.</summary>
    ShowResult,

    /// <summary>
    /// The buttons are disabled, for example while the client waits for the hall or the double-up is open.
    /// </summary>
    CanNotClick,
}
