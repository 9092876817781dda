using System.Text;
using Dorvane.Client.Config;

namespace Dorvane.Client.Shop;

/// <summary>An order that a store has taken money for. All that the web site needs to know of it travels together.</summary>
public sealed record PaidOrder(uint UserID, int RechargeID, EPayType PayType, string OrderID, string ProductID, string Receipt)
{
    /// <summary>Tells the web site. The one store's notice is a question, the other's a form.</summary>
    public Task<WebAnswer> Report() => PayType == EPayType.ApplePay
        ? WebCall.Post("/api/applepay/notify", Form())
        : WebCall.Ask($"/api/googlepay/notify?userID={UserID}&orderID={OrderID}&productID={RuntimeInfo.Instance.PackageName}&receipt={Convert.ToBase64String(Encoding.UTF8.GetBytes(Receipt))}");

    /// <summary>Whether the site has taken the payment; null where that was no answer of the site, but of something on the way, say. One store's notice is taken in any case.</summary>
    public bool? IsTaken(WebAnswer answer) => answer.Error is not null ? null
        : PayType == EPayType.ApplePay ? true
        : answer.Data.IsThere ? answer["result"].Text == "success"
        : null;

    private Dictionary<string, string> Form()
    {
        var (user, digest) = ("", "");
        if (Receipt.Split('$') is [var first, var second, ..])
            (user, digest) = (second, Utility.GetMd5($"{UserID}{first}{second}{FishConfig.Instance.m_FishUrl.getCodeMd5}"));
        return new()
        {
            ["userID"] = $"{UserID}",
            ["productIdentifier"] = ProductID,
            ["userIdentifier"] = user,
            ["coinCount"] = "",
            ["productPrice"] = "",
            ["orderID"] = OrderID,
            ["md5"] = digest,
        };
    }
}
