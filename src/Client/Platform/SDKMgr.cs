using System.Text;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Platform;

/// <summary>
/// Handles log-on, payment and exit with the publisher's service. Chooses the service for this build and receives its
/// replies.
/// </summary>
public sealed class SDKMgr : Singleton<SDKMgr>, ISDKCallback
{
    /// <summary>Name of the scene object that receives the replies of a distribution channel's service.</summary>
    public const string CallbackObjName = "SDKCallbackObj";

    private const string Package = "dorvane.desktop";

    /// <summary>Raised when a log-on at the publisher's service has ended; true if it succeeded.</summary>
    public event Action<bool>? LogonEnded;

    /// <summary>
    /// Orders a product by its ID in the shop. Returns false if it can't be ordered. Set by the App folder.
    /// </summary>
    public Func<uint, bool>? Recharge { get; set; }

    /// <summary>
    /// Called with the player's open ID and token after a log-on with the chat app. Set by the App folder.
    /// </summary>
    public Action<string, string>? ThirdLogin { get; set; }

    /// <summary>Called when the player has shared a link or picture. Set by the feature that rewards sharing.</summary>
    public Action? Shared { get; set; }

    public SdkType SDK_TYPE => RuntimeInfo.Instance.SdkType;

    public bool IS_SDK_CHANNEL => SDK_TYPE == SdkType.SDK_CHANNEL;

    public string PACKAGE_NAME
    {
        get => RuntimeInfo.Instance.PackageName;
        set => RuntimeInfo.Instance.PackageName = value;
    }

    /// <summary>CRC of the package name that was set at the start. Later changes of the name don't affect it.</summary>
    public uint PACKAGE_NAME_CRC { get; private set; }

    /// <summary>The phone app that hosts the client; null on a desktop.</summary>
    public IActivity? AndroidObj { get; set; }

    public ISDKInterface SDK { get; private set; } = new SDKBaseNoSDK();

    /// <summary>True once the service of a distribution channel has started.</summary>
    public bool InitOK { get; private set; }

    public SDKLoginResult LoginData { get; private set; } = new(LoginState.LOGIN_NONE);

    public bool IsLogon => LoginData.Result == LoginState.LOGIN_OK;

    public bool IsOfficialVersion => !IS_SDK_CHANNEL;

    /// <summary>Does nothing: only a phone app would set its package name here.</summary>
    public void GlobalPreInit() { }

    public void GlobalInit()
    {
        if (IS_SDK_CHANNEL)
        {
            var receiver = new Node(CallbackObjName, RunningClient.Current.Stage.World);
            receiver.Add(new SDKSceneCallback());
        }

        SDK = SDK_TYPE switch
        {
            SdkType.SDK_CHANNEL => new SDKChannel(),
            SdkType.SDK_DERIVED => new SDKDerived(),
            _ => new SDKBase(),
        };
        PACKAGE_NAME = Package;
        PACKAGE_NAME_CRC = Crc.Crc32(Encoding.ASCII.GetBytes(PACKAGE_NAME));
        LogMgr.Log($"包名:{PACKAGE_NAME}|类型:{SDK_TYPE}|官网:{IsOfficialVersion}");
        SetLogonStateNone();
        SDK.GlobalInit();
    }

    /// <summary>Logs on at the publisher's service, unless the player is already logged on there.</summary>
    public void SDKLogin()
    {
        if (IsLogon)
            LogonEnded?.Invoke(true);
        else
            SDK.Login("");
    }

    public void Logout()
    {
        if (IsLogon)
            SDK.Logout("");
    }

    /// <summary>
    /// Called when the player wants to leave the game. The publisher's service decides whether he is asked first.
    /// </summary>
    public void Exit() => SDK.Exit();

    public void ReleaseResource()
    {
        SDK.ReleaseResource();
        if (IS_SDK_CHANNEL)
            RunningClient.Current.StartInnerCoroutine(EndProcess());
    }

    public void SetLogonStateNone() => LoginData = LoginData with { Result = LoginState.LOGIN_NONE };

    public void SetLogonStateBegin() => LoginData = LoginData with { Result = LoginState.LOGIN_BEGIN };

    public void InitCallback(bool bResult)
    {
        if (bResult)
            InitOK = true;
        else
            NativeInterface.ShowMsgAndExit("sdkiniterr", 118);
    }

    public void LoginCallback(SDKLoginResult result)
    {
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        if (result.Result != LoginState.LOGIN_FAILED)
        {
            LoginData = result;
            LogonEnded?.Invoke(true);
            return;
        }
        SetLogonStateNone();
        LogonEnded?.Invoke(false);
        LogicManager.Instance.LogOff();
        GlobalHallUIMgr.Instance.Tip("sdklogonfailed", 3);
    }

    public void PayCallback(bool bResult) =>
        GlobalHallUIMgr.Instance.Tip(bResult ? "EC_Recharge_Sucess" : "EC_Recharge_Failed", 2);

    public void LogoutCallback(string customParams)
    {
        // Must come first: otherwise LogOff would log out at the service again, where the player is already logged out.
        SetLogonStateNone();
        LogicManager.Instance.LogOff();
    }

    /// <summary>Ends the game, or first asks the player if <paramref name="showExitUI"/> is true.</summary>
    public void ExitCallback(bool showExitUI)
    {
        if (!showExitUI)
        {
            ReleaseResource();
            return;
        }
        var text = StringTable.Instance.GetString(LogicManager.Instance.IsPlaying ? "Exit_Tips1" : "Exit_Tips");
        GlobalEffectMgr.Instance.ShowMessageBox(text, MssageType.Exit_Msg_5, 0, 0);
    }

    private IEnumerable<Wait> EndProcess()
    {
        yield return Wait.EndOfFrame;
        AndroidObj?.Call("androidKillProcess");
        RunningClient.Current.Host.Quit();
    }
}
