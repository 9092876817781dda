namespace Dorvane.Engine.Widgets;

/// <summary>Where a partly shown picture starts: at one of its sides, or as a sector around its centre.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>A sector that grows clockwise from twelve o'clock.</summary>
    Clockwise,

    /// <summary>
    /// A sector that grows counter-clockwise from twelve o'clock: to show how much of a waiting time is left.
    /// </summary>
    Backwards,
}
