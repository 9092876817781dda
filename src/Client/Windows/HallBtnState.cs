namespace Dorvane.Client.Windows;

/// <summary>What one of the lobby's buttons tells of its feature.</summary>
/// <param name="IsNew">Something waits for the player: the button swells and has a red dot.</param>
/// <param name="CountDown">Below its picture; empty for nothing.</param>
public readonly record struct HallBtnState(bool IsShown = true, bool IsNew = false, string CountDown = "");
