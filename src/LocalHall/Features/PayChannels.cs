/*
 * Answers the paylist page with an array that holds a single payment method, built anew for each
 * request, so that its name follows the language that the hall has at that moment.
 */
using Dorvane.Client.Shop;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>The payment methods that clients offer. This hall accepts only play money.</summary>
internal sealed class PayChannels : Feature
{
    public PayChannels(Hall hall)
        : base(hall) =>
        OnPage("/api/normal/paylist", _ =>
        {
            var playMoney = new
            {
                PayChannel = hall.SpeaksEnglish ? "Play money" : "模拟支付",
                Discount = 100,
                Weight = 101,
                PayIcon = "",
                PayType = EPayType.GooglePay,
            };
            return SiteAnswer.Success(new[] { playMoney });
        });
}
