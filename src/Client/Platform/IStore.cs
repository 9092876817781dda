namespace Dorvane.Client.Platform;

/// <summary>Takes the player's money. Phones have a store of their own for it.</summary>
public interface IStore
{
    /// <summary>Ends when he has paid, or won't.</summary>
    Task<StoreReply> Buy(StoreProduct product);
}

/// <param name="ID">What the store knows it by.</param>
/// <param name="Contents">What the player gets for the price, in words.</param>
public sealed record StoreProduct(string ID, string Name, string Icon, string Price, string Contents);

/// <param name="Receipt">Proves the payment; null where nothing was paid.</param>
/// <param name="Reason">Why not.</param>
/// <param name="IsCancelled">The player has thought better of it, and needs no explanation.</param>
public readonly record struct StoreReply(string? Receipt, string Reason = "", bool IsCancelled = false);
