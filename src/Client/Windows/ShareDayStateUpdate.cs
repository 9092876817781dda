namespace Dorvane.Client.Windows;

/// <summary>Sent when GlobalHallUIMgr.isShareToday is set, which tells whether the player has shared something today.</summary>
public sealed record ShareDayStateUpdate;
