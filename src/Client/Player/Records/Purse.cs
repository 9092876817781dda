namespace Dorvane.Client.Player;

/// <summary>
/// A player's gold from one total that the server sends to the next. A win belongs to the purse at the time of the catch: if its coins arrive after the next
/// total, they aren't credited, because that total already includes them.
/// </summary>
public sealed class Purse
{
    /// <summary>Gold that the player has shot away beyond the gold that his client shows.</summary>
    public long Debt { get; set; }
}
