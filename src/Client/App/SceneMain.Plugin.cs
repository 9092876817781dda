using Dorvane.Client.LogOn;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;

namespace Dorvane.Client.App;

/// <summary>Methods that the app around the client calls by name on a phone.</summary>
public partial class SceneMain
{
    /// <summary>The player has chosen a picture as his avatar.</summary>
    public void OnPhotoMsg(string path)
    {
        if (path.Length > 0)
            HeaderManager.Instance.UploadHeader(path);
    }

    public void OnPhotoErrMsg(string err) => LogMgr.Log("OhPhotoErrMsg:" + err);

    public void OnPayCallback(string str) => SDKMgr.Instance.PayCallback(str == "success");

    /// <summary>Sends the receipt of the phone's own store to the hall.</summary>
    public void OnAppStorePayCallback(string str) => PlayerRole.Instance.RoleRecharge.OnSendIOSRecharge(str);

    public void SetPackageName(string name) => SDKMgr.Instance.PACKAGE_NAME = name;

    /// <summary>Called after a log-on with the chat app, with an open ID and a token, separated by a comma.</summary>
    public void OnThirdLogin(string openid_access_token)
    {
        if (openid_access_token.Split(',') is [var openid, var token, ..])
            SDKMgr.Instance.ThirdLogin?.Invoke(openid, token);
    }

    /// <summary>
    /// The player has allowed the log-on with the chat app. The code gives access to his account there.
    /// </summary>
    public void OnWXAuthed(string code) => RunningClient.Current.StartInnerCoroutine(ChatAppLogon.OnWXRegOrLogin(code));

    /// <summary>Called with the result of a payment in the chat app: "0000" if the player has paid.</summary>
    public void OnWXMiniProgram(string code)
    {
        LogMgr.Log("微信小程序---OnWXMiniProgram: " + code);
        if (code == "0000")
            PayManager.Instance.OnPaySuccess(code);
        else
            PayManager.Instance.OnPayFailed(code);
    }

    /// <summary>The player has shared a link or picture in the chat app.</summary>
    public void OnWXShared(string msg) => SDKMgr.Instance.Shared?.Invoke();
}
