namespace Dorvane.Client.Player;

/// <summary>The hall has sent the state of the boss hunt.</summary>
public sealed record HuntChange;

/// <summary>
/// The state of the boss hunt has arrived after a request to show its announcement, which can open now.
/// </summary>
public sealed record HuntAnnounced;
