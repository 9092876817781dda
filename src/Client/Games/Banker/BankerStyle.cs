namespace Dorvane.Client.Games.Banker;

/// <summary>How a table writes amounts and names, and which message boxes are its own.</summary>
/// <param name="Gold">Format for the gold of the banker, of the players on VIP seats, and of those in the list of
/// players without one.</param>
/// <param name="QueueGold">Format for the gold of the players in the queue.</param>
/// <param name="Limit">Format for the gold that the banker needs.</param>
/// <param name="NameLength">Longer names of bankers are cut to this number of characters; 0 if they are never
/// cut.</param>
/// <param name="CanNotExit">The message that the player can't leave now.</param>
/// <param name="Exit">The question whether the player wants to give up his position in the queue.</param>
/// <param name="SnatchHost">The question whether the player wants to pay for the first position in the queue.</param>
public sealed record BankerStyle(
    Money Gold,
    Money QueueGold,
    Money Limit,
    int NameLength,
    MssageType CanNotExit,
    MssageType Exit,
    MssageType SnatchHost
)
{
    /// <summary>
    /// A player without a VIP level who wants a VIP seat is asked whether he wants to become a VIP. If this is true, he
    /// also gets the table's tip.
    /// </summary>
    public bool TellsOfVip { get; init; }

    public string Cut(string name)
    {
        var isTooLong = NameLength > 0 && name.Length > NameLength;
        return isTooLong ? name[..NameLength] + "..." : name;
    }
}
