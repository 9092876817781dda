using Dorvane.Client.LogOn;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;

namespace Dorvane.Client.App;

/// <summary>What a phone's own program calls by name.</summary>
public partial class SceneMain
{
    /// <summary>The player has chosen a picture of himself.</summary>
    public void OnPhotoMsg(string path)
    {
        if (path.Length > 0)
            HeaderManager.Instance.UploadHeader(path);
    }

    public void OnPhotoErrMsg(string err) => LogMgr.Log("OhPhotoErrMsg:" + err);

    public void OnPayCallback(string str) => SDKMgr.Instance.PayCallback(str == "success");

    /// <summary>The store's order.</summary>
    public void OnAppStorePayCallback(string str) => PlayerRole.Instance.RoleRecharge.OnSendIOSRecharge(str);

    public void SetPackageName(string name) => SDKMgr.Instance.PACKAGE_NAME = name;

    /// <summary>The chat app knows the player: an open id and a token, parted by a comma.</summary>
    public void OnThirdLogin(string openid_access_token)
    {
        if (openid_access_token.Split(',') is [var openid, var token, ..])
            SDKMgr.Instance.ThirdLogin?.Invoke(openid, token);
    }

    /// <summary>The player let the chat app speak for him.</summary>
    public void OnWXAuthed(string code) => RunningClient.Current.StartInnerCoroutine(ChatAppLogon.OnWXRegOrLogin(code));

    /// <summary>The chat app's own program has taken the money, or not.</summary>
    public void OnWXMiniProgram(string code)
    {
        LogMgr.Log("微信小程序---OnWXMiniProgram: " + code);
        if (code == "0000")
            PayManager.Instance.OnPaySuccess(code);
        else
            PayManager.Instance.OnPayFailed(code);
    }

    /// <summary>A link was passed on.</summary>
    public void OnWXShared(string msg) => SDKMgr.Instance.Shared?.Invoke();
}
