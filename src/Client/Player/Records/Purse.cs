namespace Dorvane.Client.Player;

/// <summary>
/// Stands for the time between two totals of a player's gold that the server sends: each total starts a new purse. A
/// win belongs to the purse at the time of the catch. If its coins arrive after the next total, they aren't credited,
/// because that total already includes them.
/// </summary>
public sealed class Purse
{
    /// <summary>
    /// Gold that the player has spent beyond what his client shows, because wins whose coins are still flying already
    /// count. Deducted from his next gains.
    /// </summary>
    public long Debt { get; set; }
}
