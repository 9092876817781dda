namespace Dorvane.Client.Player;

/// <summary>Somebody got a prize for his medals.</summary>
public sealed record ExchagneLogInfo(string Nickname, uint Medal, string ItemName, string TimeLog);
