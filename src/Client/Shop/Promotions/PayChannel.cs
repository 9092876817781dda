using Dorvane.Client.Config;

namespace Dorvane.Client.Shop.Promotions;

/// <summary>A payment method that the web site offers.</summary>
/// <param name="Discount">Percentage of the price that the player has to pay; 100 for the full price.</param>
/// <param name="Weight">Methods above 100 are marked as recommended.</param>
public sealed record PayChannel(string Name, int Discount, int Weight, string PayIcon, EPayType PayType)
{
    public static PayChannel Read(WebData entry) =>
        new(
            entry["PayChannel"].Text,
            entry["Discount"].To<int>(),
            entry["Weight"].To<int>(),
            entry["PayIcon"].Text,
            (EPayType)entry["PayType"].To<int>()
        );
}
