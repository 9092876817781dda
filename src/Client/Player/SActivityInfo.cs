namespace Dorvane.Client.Player;

/// <summary>An activity of the web site. Type: what it is for; each has its button in the lobby.</summary>
public sealed record SActivityInfo(DateTime BeginTime, DateTime EndTime, string Title, string Content, string Image, bool IsHot, int Sort, WebActivityType Type);
