/*
 * Takes a payment in two steps: ShowPage creates an order and links to payorder, where PayOnPage
 * pays it through TryPay. That only marks the order as paid; DeliverPaidOrders hands out the goods
 * later, when the client reports the payment or the player enters.
 */
using System.Net;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>The web pages on which players pay in a browser.</summary>
internal sealed partial class Payments
{
    /// <summary>The web page on which a player pays if he does so in his browser.</summary>
    private string ShowPage(Player player, Question call)
    {
        var order = TryCreateOrder(call);
        var offer = order is null ? null : Store.Find(order.OfferID);
        if (order is null || offer is null)
            return WritePage("This order can't be made.");

        var token = WebUtility.UrlEncode(call["webToken"]);
        var address = $"/api/normal/payorder?userID={player.ID}&webToken={token}&orderID={order.ID}";
        // Price is in hundredths: 499 is shown as 4.99.
        return WritePage(
            $"""
            {WebUtility.HtmlEncode(offer.Name)}: {offer.Price / 100m:0.00}
            <p><a href="{address}">Pay with play money</a>
            """
        );
    }

    private string PayOnPage(Player player, Question call)
    {
        var order = OrderOf(player, call);
        if (order is null)
            return WritePage("There is no such order.");
        // Loading the page again after paying skips TryPay, so the purchase isn't counted twice,
        // and the player still gets the thanks.
        if (!order.IsPaid)
        {
            var isAccepted = TryPay(player, order);
            if (!isAccepted)
                return WritePage("This can't be bought now.");
        }
        return WritePage("Thank you! Go back to the game: what you bought is on its way.");
    }

    private static string WritePage(string text) =>
        $"<!doctype html><meta charset=utf-8><title>Dorvane</title><body style='font:24px sans-serif;max-width:30em;margin:4em auto'>{text}";
}
