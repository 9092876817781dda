namespace Dorvane.Engine.Widgets;

/// <summary>From where a picture fills up.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>Like the hand of a clock, from twelve on.</summary>
    Clockwise,

    /// <summary>Against the clock: what is left of a wait.</summary>
    Backwards,
}
