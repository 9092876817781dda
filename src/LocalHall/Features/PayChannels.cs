using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Shop;
using Dorvane.Client.Shop.Promotions;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>By what players can pay. Here that is play money only.</summary>
internal sealed class PayChannels : Feature
{
    public PayChannels(Hall hall) : base(hall) => OnPage("/api/normal/paylist", static call => SiteAnswer.Success(new[]
    {
        new
        {
            PayChannel = call["lang"] == "ChineseSimplified" ? "游戏钱" : "Play money",
            Discount = 100,
            Weight = 101,
            PayIcon = "",
            PayType = EPayType.GooglePay,
        },
    }));
}
