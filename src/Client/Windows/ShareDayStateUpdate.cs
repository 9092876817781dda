namespace Dorvane.Client.Windows;

/// <summary>
/// Sent whenever a value is assigned to GlobalHallUIMgr.isShareToday, which tells whether the player has shared
/// something today.
/// </summary>
public sealed record ShareDayStateUpdate;
