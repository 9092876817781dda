namespace Dorvane.Client.Platform;

/// <summary>
/// The publisher's service for log-on, payment and exit. Each kind of build has its own implementation.
/// </summary>
public interface ISDKInterface
{
    void GlobalInit();

    void Init();

    void Login(string customparms);

    void Logout(string customparms);

    /// <param name="amount">Price in cents.</param>
    void Pay(int amount, string itemName, int count, string chargePointName, string customParams, int itemID);

    void Exit();

    void SetExtraData(
        string id,
        string roleId,
        string roleName,
        int roleLevel,
        int zoneId,
        string zoneName,
        int balance,
        int vip,
        string partyName
    );

    string GetChannelLabel();

    string GetChannelName();

    void ShowAndroidToast(string info);

    void ReleaseResource();
}
