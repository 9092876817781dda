namespace Dorvane.Client.Windows;

/// <summary>Whoever has something to say to the player, wherever he is.</summary>
[Flags]
public enum Speaker
{
    None = 0,

    /// <summary>What a newcomer is told.</summary>
    Lesson = 1 << 0,

    /// <summary>The player's lottery, or the room's red packet.</summary>
    Draw = 1 << 1,

    /// <summary>A game shows what its player has won, or a sheet where the news run.</summary>
    Win = 1 << 2,

    /// <summary>Anything that was opened over the game.</summary>
    Window = 1 << 3,

    /// <summary>A great catch counts up, or a game tells what a round has brought.</summary>
    Wonderful = 1 << 4,

    /// <summary>The player has reached a new level.</summary>
    Level = 1 << 5,

    /// <summary>The banner before a giant.</summary>
    Giant = 1 << 6,

    /// <summary>Short texts, and what was finished.</summary>
    Tip = 1 << 7,

    /// <summary>The line that runs over the screen.</summary>
    News = 1 << 8,

    /// <summary>What great fish call, and what stands at the own cannon.</summary>
    Sea = 1 << 9,

    /// <summary>The chest at the side of the sea.</summary>
    Chest = 1 << 10,

    /// <summary>A great catch at its player's seat, which steps aside.</summary>
    Catch = 1 << 11,

    /// <summary>What unfolds beside the side buttons, where a chest stands, too.</summary>
    Panel = 1 << 12,

    /// <summary>A run that goes on by itself, and stands still meanwhile.</summary>
    Run = 1 << 13,
}
