namespace Dorvane.Client.Player;

/// <summary>A player's gold between two true sums of the server. Wins that still fly belong to the purse of their time: the next sum holds them already.</summary>
public sealed class Purse
{
    /// <summary>What he has shot away beyond his shown gold.</summary>
    public long Debt { get; set; }
}
