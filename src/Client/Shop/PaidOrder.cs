using System.Text;
using Dorvane.Client.Config;

namespace Dorvane.Client.Shop;

/// <summary>
/// An order for which a store has taken the money, with everything that the web site needs to know about it.
/// </summary>
public sealed record PaidOrder(
    uint UserID,
    int RechargeID,
    EPayType PayType,
    string OrderID,
    string ProductID,
    string Receipt
)
{
    /// <summary>
    /// Reports the payment to the web site: as a form for <see cref="EPayType.ApplePay"/>, otherwise as a query.
    /// </summary>
    public Task<WebAnswer> Report()
    {
        if (PayType == EPayType.ApplePay)
            return WebCall.Post("/api/applepay/notify", Form());
        var product = RuntimeInfo.Instance.PackageName;
        var receipt = Convert.ToBase64String(Encoding.UTF8.GetBytes(Receipt));
        return WebCall.Ask(
            $"/api/googlepay/notify?userID={UserID}&orderID={OrderID}&productID={product}&receipt={receipt}"
        );
    }

    /// <summary>
    /// Whether the web site has accepted the payment; null if the site hasn't answered, or if something else, such as a
    /// proxy, has answered in its place. For <see cref="EPayType.ApplePay"/>, any answer without an error counts as
    /// accepted.
    /// </summary>
    public bool? IsAccepted(WebAnswer answer)
    {
        if (answer.Error is not null)
            return null;
        if (PayType == EPayType.ApplePay)
            return true;
        if (!answer.Data.IsThere)
            return null;
        return answer["result"].Text == "success";
    }

    private Dictionary<string, string> Form()
    {
        var userIdentifier = "";
        var digest = "";
        // A '$' separates the parts of the receipt. The second one is the user's identifier in the store.
        var parts = Receipt.Split('$');
        if (parts.Length >= 2)
        {
            userIdentifier = parts[1];
            var secret = FishConfig.Instance.m_FishUrl.getCodeMd5;
            digest = Utility.GetMd5($"{UserID}{parts[0]}{userIdentifier}{secret}");
        }
        return new()
        {
            ["userID"] = $"{UserID}",
            ["productIdentifier"] = ProductID,
            ["userIdentifier"] = userIdentifier,
            ["coinCount"] = "",
            ["productPrice"] = "",
            ["orderID"] = OrderID,
            ["md5"] = digest,
        };
    }
}
