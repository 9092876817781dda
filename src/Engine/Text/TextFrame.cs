using System.Numerics;

namespace Dorvane.Engine.Text;

/// <summary>What happens to a text that doesn't fit into its frame.</summary>
public enum TooLong
{
    /// <summary>
    /// The letters become smaller, as long as they stay readable. If a player's text still doesn't fit, it is cut off
    /// with an ellipsis.
    /// </summary>
    Shrink,

    /// <summary>The text is cut off with an ellipsis.</summary>
    Cut,

    /// <summary>The text extends beyond the frame.</summary>
    Show,
}

/// <summary>
/// The space for a text, and how the text is fitted into it. A width or height of 0 is unlimited. IsRaw is for texts by
/// players: colour marks are shown as ordinary text.
/// </summary>
public readonly record struct TextFrame(
    Vector2 Size,
    bool Wraps = false,
    TooLong TooLong = TooLong.Shrink,
    bool IsRaw = false
)
{
    internal float Width => Size.X > 0 ? Size.X : float.PositiveInfinity;

    internal float Height => Size.Y > 0 ? Size.Y : float.PositiveInfinity;
}
