namespace Dorvane.Client.Games.Banker;

/// <summary>What differs in how the tables write amounts and names, and which messages are theirs.</summary>
/// <param name="Gold">Gold of banker and seats.</param>
/// <param name="QueueGold">Gold of those who wait for the bank.</param>
/// <param name="Limit">What the bank asks for.</param>
/// <param name="NameLength">Longer names of bankers are cut to so many letters; 0 for never.</param>
/// <param name="CanNotExit">Why he can't leave now.</param>
/// <param name="Exit">Whether he wants to leave although he waits for the bank.</param>
/// <param name="SnatchHost">Whether he pays for the first place in the queue.</param>
public sealed record BankerStyle(Money Gold, Money QueueGold, Money Limit, int NameLength, MssageType CanNotExit, MssageType Exit, MssageType SnatchHost)
{
    /// <summary>Who is no VIP and wants a seat gets the table's tip beside the question whether he wants to become one.</summary>
    public bool TellsOfVip { get; init; }

    public string Cut(string name) => NameLength > 0 && name.Length > NameLength ? name[..NameLength] + "..." : name;
}
