namespace Dorvane.Client.Player;

/// <summary>The hall has told of the boss hunt anew.</summary>
public sealed record HuntChange;

/// <summary>The player wants to see what the hunt is about, and it is known now.</summary>
public sealed record HuntAnnounced;
