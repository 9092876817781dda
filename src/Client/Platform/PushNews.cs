namespace Dorvane.Client.Platform;

/// <summary>What a device would tell its player while the game is away.</summary>
public sealed record PushNews(string Content, int DelayTime, int Type);
