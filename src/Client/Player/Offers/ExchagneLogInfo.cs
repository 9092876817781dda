using System.Globalization;

namespace Dorvane.Client.Player;

/// <summary>Somebody got a prize for his medals.</summary>
public sealed record ExchagneLogInfo(string Nickname, uint Medal, string ItemName, string TimeLog)
{
    /// <summary>Long ago, where nobody can read it.</summary>
    public DateTime GetTimes() => DateTime.TryParse(TimeLog, CultureInfo.InvariantCulture, out var time) ? time : DateTime.MinValue;
}
