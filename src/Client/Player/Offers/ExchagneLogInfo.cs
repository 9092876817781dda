using System.Globalization;

namespace Dorvane.Client.Player;

/// <summary>A prize that a player bought with his medals.</summary>
public sealed record ExchagneLogInfo(string Nickname, uint Medal, string ItemName, string TimeLog)
{
    /// <summary>
    /// Returns the time of the purchase, or <see cref="DateTime.MinValue"/> if the text can't be read.
    /// </summary>
    public DateTime GetTimes() =>
        DateTime.TryParse(TimeLog, CultureInfo.InvariantCulture, out var time) ? time : DateTime.MinValue;
}
