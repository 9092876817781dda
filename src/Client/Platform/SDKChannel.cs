using Dorvane.Client.Config;

namespace Dorvane.Client.Platform;

/// <summary>
/// For builds that are published through a distribution channel. The channel's own service on the phone handles log-on,
/// payment and exit. It sends its replies to a scene object that it finds by name (<see cref="SDKSceneCallback"/>). On
/// a desktop, start-up, log-on and payment fail as if the channel had refused them.
/// </summary>
public sealed class SDKChannel : SDKBaseNoSDK
{
    private static SDKMgr Manager => SDKMgr.Instance;

    private static string Listener => SDKMgr.CallbackObjName;

    public override void GlobalInit()
    {
        Init();
        Manager.AndroidObj?.Call("setUserCallback", Listener, nameof(SDKSceneCallback.LoginCallback));
    }

    public override void Init()
    {
        if (!TryCall("init", Listener, nameof(SDKSceneCallback.InitCallback)))
            Manager.InitCallback(false);
    }

    public override void Login(string customparms)
    {
        if (Manager.IsLogon)
            return;
        Manager.SetLogonStateBegin();
        if (!TryCall("login", customparms))
            Manager.LoginCallback(new(LoginState.LOGIN_FAILED));
    }

    public override void Logout(string customparms) => TryCall("logout", customparms);

    public override void Pay(
        int amount,
        string itemName,
        int count,
        string chargePointName,
        string customParams,
        int itemID
    )
    {
        var callbackUrl = ServerSetting.Instance.CALLBACK_URL;
        var isSent = TryCall(
            "pay",
            Listener,
            nameof(SDKSceneCallback.PayCallback),
            amount,
            itemName,
            count,
            chargePointName,
            customParams,
            callbackUrl
        );
        if (!isSent)
            Manager.PayCallback(false);
    }

    public override void Exit()
    {
        if (!TryCall("exit", Listener, nameof(SDKSceneCallback.ExitCallback)))
            base.Exit();
    }

    public override void SetExtraData(
        string id,
        string roleId,
        string roleName,
        int roleLevel,
        int zoneId,
        string zoneName,
        int balance,
        int vip,
        string partyName
    ) => TryCall("setExtData", id, roleId, roleName, roleLevel, zoneId, zoneName, balance, vip, partyName);

    public override string GetChannelLabel() => Manager.AndroidObj?.CallText("getChannelLabel") ?? "";

    public override void ShowAndroidToast(string info) => TryCall("showToast", info);

    public override void ReleaseResource() => TryCall("releaseResource");

    /// <summary>Calls a function of the channel's service. False on a desktop, which has none.</summary>
    private static bool TryCall(string method, params ReadOnlySpan<object> arguments)
    {
        Manager.AndroidObj?.Call(method, arguments);
        return Manager.AndroidObj is not null;
    }
}
