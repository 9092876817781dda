namespace Dorvane.Client.Platform;

/// <summary>Sells products for real money. Phones have a store of their own for this.</summary>
public interface IStore
{
    /// <summary>Completes when the player has paid, has cancelled, or the payment has failed.</summary>
    Task<StoreReply> Buy(StoreProduct product);
}

/// <param name="ID">The product's ID in the store.</param>
/// <param name="Contents">Text that describes what the player gets.</param>
public sealed record StoreProduct(string ID, string Name, string Icon, string Price, string Contents);

/// <param name="Receipt">Proof of the payment; null if nothing was paid.</param>
/// <param name="Reason">Why nothing was paid.</param>
/// <param name="IsCancelled">True if the player cancelled the purchase. He needs no explanation then.</param>
public readonly record struct StoreReply(string? Receipt, string Reason = "", bool IsCancelled = false);
