namespace Dorvane.Client.Platform;

/// <summary>
/// For builds that we publish ourselves: players log on with our own accounts, and the phone app handles payments. On a
/// desktop, payments fail.
/// </summary>
public sealed class SDKBase : SDKBaseNoSDK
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
        if (SDKMgr.Instance.AndroidObj is { } activity)
            activity.Call("_SelfPay", chargePointName);
        else
            SDKMgr.Instance.PayCallback(false);
    }
}
