namespace Dorvane.Client.Platform;

/// <summary>
/// Stands in for a publisher's service, and is the base class of the real ones. It ignores all requests except those
/// that end the game.
/// </summary>
public class SDKBaseNoSDK : ISDKInterface
{
    protected virtual string Label => "test";

    public virtual void GlobalInit() { }

    public virtual void Init() { }

    public virtual void Login(string customparms) { }

    public virtual void Logout(string customparms) { }

    public virtual void Pay(
        int amount,
        string itemName,
        int count,
        string chargePointName,
        string customParams,
        int itemID
    )
    { }

    public virtual void Exit() => SDKMgr.Instance.ExitCallback(true);

    public virtual void SetExtraData(
        string id,
        string roleId,
        string roleName,
        int roleLevel,
        int zoneId,
        string zoneName,
        int balance,
        int vip,
        string partyName
    )
    { }

    public virtual string GetChannelLabel() => Label;

    public virtual string GetChannelName() => GetChannelLabel();

    public virtual void ShowAndroidToast(string info) { }

    public virtual void ReleaseResource() => RunningClient.Current.Host.Quit();
}
