namespace Dorvane.Client.Platform;

/// <summary>Receives the replies of the publisher's service.</summary>
public interface ISDKCallback
{
    void InitCallback(bool bResult);

    void LoginCallback(SDKLoginResult result);

    void PayCallback(bool bResult);

    void LogoutCallback(string customParams);

    void ExitCallback(bool showExitUI);
}
