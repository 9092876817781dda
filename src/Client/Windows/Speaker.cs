namespace Dorvane.Client.Windows;

/// <summary>
/// The kinds of messages that can appear over a game. <see cref="Speakers"/> defines which of them wait for which
/// others.
/// </summary>
[Flags]
public enum Speaker
{
    None = 0,

    /// <summary>A step of the tutorial for new players.</summary>
    Lesson = 1 << 0,

    /// <summary>The cards of the player's lottery or of the room's red packet.</summary>
    Draw = 1 << 1,

    /// <summary>What the player has won in a game, or a panel that covers the area of the scrolling news.</summary>
    Win = 1 << 2,

    /// <summary>Any window that was opened over the game.</summary>
    Window = 1 << 3,

    /// <summary>The counter of a great catch, or an announcement of a game, such as the result of a round.</summary>
    Wonderful = 1 << 4,

    /// <summary>The player has reached a new level.</summary>
    Level = 1 << 5,

    /// <summary>The banner that announces a giant fish.</summary>
    Giant = 1 << 6,

    /// <summary>Short tips, and notices of finished tasks and achievements.</summary>
    Tip = 1 << 7,

    /// <summary>The text that scrolls across the screen.</summary>
    News = 1 << 8,

    /// <summary>The lines that boss fish say, and the hint that marks the player's own cannon.</summary>
    Sea = 1 << 9,

    /// <summary>The chest panel at the side of a fish room.</summary>
    Chest = 1 << 10,

    /// <summary>The celebration of a great catch at a player's seat. It moves aside for an open chest.</summary>
    Catch = 1 << 11,

    /// <summary>The panels that unfold beside the side buttons, where the chest panel appears as well.</summary>
    Panel = 1 << 12,

    /// <summary>A round of Penguin Run, which goes on by itself. It pauses when a window opens.</summary>
    Run = 1 << 13,
}
