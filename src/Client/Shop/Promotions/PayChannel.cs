using Dorvane.Client.Config;

namespace Dorvane.Client.Shop.Promotions;

/// <summary>A way to pay, as the web site offers it.</summary>
/// <param name="Discount">How much of the price is to be paid, of 100.</param>
/// <param name="Weight">Above 100 it is recommended.</param>
public sealed record PayChannel(string Name, int Discount, int Weight, string PayIcon, EPayType PayType)
{
    public static PayChannel Read(WebData entry) =>
        new(entry["PayChannel"].Text, entry["Discount"].To<int>(), entry["Weight"].To<int>(), entry["PayIcon"].Text, (EPayType)entry["PayType"].To<int>());
}
