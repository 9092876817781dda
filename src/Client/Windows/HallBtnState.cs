namespace Dorvane.Client.Windows;

/// <summary>State of a button in the lobby, as reported by its feature.</summary>
/// <param name="IsNew">True if something is waiting for the player: the button pulsates and has a red dot.</param>
/// <param name="CountDown">Text below the button's picture; empty for none.</param>
/// <param name="Icon">Picture of a button that is not in the lobby's layout. The lobby adds it to the offers.</param>
/// <param name="Title">Key of such a button's title in the string table.</param>
/// <param name="Click">Click handler of such a button; null for buttons that are in the lobby's layout.</param>
public readonly record struct HallBtnState(
    bool IsShown = true,
    bool IsNew = false,
    string CountDown = "",
    string Icon = "",
    string Title = "",
    Action? Click = null
);
