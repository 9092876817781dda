namespace Dorvane.Client.Games.NineLines;

/// <summary>The nine-line slot's great wins are here.</summary>
public sealed record TrovRanksChange;
