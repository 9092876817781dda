namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Where a spin stands.</summary>
public enum Ploom_Station
{
    WaitStart,

    /// <summary>The reels run.</summary>
    RandomAnim,

    /// <summary>They stand, and what they brought is shown.</summary>
    LineAnim,

    /// <summary>The win can be taken, or put on a card.</summary>
    ShowResult,

    /// <summary>The hall or another window has the word.</summary>
    CanNotClick,
}
