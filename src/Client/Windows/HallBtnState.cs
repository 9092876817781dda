namespace Dorvane.Client.Windows;

/// <summary>What one of the lobby's buttons tells of its feature.</summary>
/// <param name="IsNew">Something waits for the player: the button swells and has a red dot.</param>
/// <param name="CountDown">Below its picture; empty for nothing.</param>
/// <param name="Icon">Of a button that the lobby's layout doesn't hold: it stands with the offers.</param>
/// <param name="Title">Its name, by its key in the string table.</param>
/// <param name="Click">What it does.</param>
public readonly record struct HallBtnState(bool IsShown = true, bool IsNew = false, string CountDown = "", string Icon = "", string Title = "", Action? Click = null);
