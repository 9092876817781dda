namespace Dorvane.Client.Games.NineLines;

/// <summary>The list of the highest wins in the nine-line slot is complete and can be shown.</summary>
public sealed record TrovRanksChange;
