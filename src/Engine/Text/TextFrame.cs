using System.Numerics;

namespace Dorvane.Engine.Text;

/// <summary>What happens to a text that its frame can't hold.</summary>
public enum TooLong
{
    /// <summary>Becomes smaller, as long as it stays readable. What a player wrote then ends in an ellipsis.</summary>
    Shrink,

    /// <summary>Ends in an ellipsis.</summary>
    Cut,

    /// <summary>Reaches beyond the frame.</summary>
    Show,
}

/// <summary>The room for a text. A width or height of 0 is as much as the text needs; a raw text has no marks, whatever it says.</summary>
public readonly record struct TextFrame(Vector2 Size, bool Wraps = false, TooLong TooLong = TooLong.Shrink, bool IsRaw = false)
{
    internal float Width => Size.X > 0 ? Size.X : float.PositiveInfinity;

    internal float Height => Size.Y > 0 ? Size.Y : float.PositiveInfinity;
}
