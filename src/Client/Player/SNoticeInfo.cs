namespace Dorvane.Client.Player;

/// <summary>A notice of the web site.</summary>
public sealed record SNoticeInfo(DateTime BeginTime, DateTime EndTime, string Title, string Content, bool IsHot, int Sort, int Type);
