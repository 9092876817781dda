namespace Dorvane.Client.Player;

/// <summary>A notice that the web site publishes.</summary>
public sealed record SNoticeInfo(
    DateTime BeginTime,
    DateTime EndTime,
    string Title,
    string Content,
    bool IsHot,
    int Sort,
    int Type
);
