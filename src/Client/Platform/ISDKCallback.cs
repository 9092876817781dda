namespace Dorvane.Client.Platform;

/// <summary>What the publisher's service answers.</summary>
public interface ISDKCallback
{
    void InitCallback(bool bResult);

    void LoginCallback(SDKLoginResult result);

    void PayCallback(bool bResult);

    void LogoutCallback(string customParams);

    void ExitCallback(bool showExitUI);
}
