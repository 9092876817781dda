using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>How many shopping cards of one type and value are left.</summary>
public sealed record SEntityCardStore(int CardType, int CardValue, int CardCount)
{
    public static SEntityCardStore Read(WebData entry) =>
        new(entry["CardType"].To<int>(), entry["CardValue"].To<int>(), entry["CardCount"].To<int>());
}
