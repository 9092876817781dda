using System.Globalization;

namespace Dorvane.Client.Platform;

/// <summary>For builds whose payments go straight to the game server.</summary>
public sealed class SDKDerived : SDKBaseNoSDK
{
    protected override string Label => "brimwell";

    public override void Pay(
        int amount,
        string itemName,
        int count,
        string chargePointName,
        string customParams,
        int itemID
    )
    {
        // Some orders pass a transaction ID here instead of the product's ID in the shop.
        var isID = uint.TryParse(chargePointName, NumberStyles.None, CultureInfo.InvariantCulture, out var shopID);
        var isOrdered = false;
        if (isID)
            isOrdered = SDKMgr.Instance.Recharge?.Invoke(shopID) == true;
        if (!isOrdered)
            SDKMgr.Instance.PayCallback(false);
    }
}
