namespace Dorvane.Client.Platform;

/// <summary>A notification that a device could show while the game is closed.</summary>
public sealed record PushNews(string Content, int DelayTime, int Type);
