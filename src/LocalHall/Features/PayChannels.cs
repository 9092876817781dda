using Dorvane.Client.Shop;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>By what players can pay. Here that is play money only.</summary>
internal sealed class PayChannels : Feature
{
    public PayChannels(Hall hall) : base(hall) => OnPage("/api/normal/paylist", _ => SiteAnswer.Success(new[]
    {
        new
        {
            PayChannel = hall.SpeaksEnglish ? "Play money" : "模拟支付",
            Discount = 100,
            Weight = 101,
            PayIcon = "",
            PayType = EPayType.GooglePay,
        },
    }));
}
