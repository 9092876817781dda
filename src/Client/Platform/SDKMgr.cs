using System.Text;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Platform;

/// <summary>The publisher's side of log-on, payment and exit. It picks the service of this build and takes its answers.</summary>
public sealed class SDKMgr : Singleton<SDKMgr>, ISDKCallback
{
    /// <summary>The scene object on which a channel's service answers.</summary>
    public const string CallbackObjName = "SDKCallbackObj";

    private const string Package = "dorvane.desktop";

    /// <summary>The service has logged the player in, or has not.</summary>
    public event Action<bool>? LogonEnded;

    /// <summary>Orders goods by their number in the shop. False where that can't be asked for. The player's payments fill it.</summary>
    public Func<uint, bool>? Recharge { get; set; }

    /// <summary>The chat app knows the player: his open id there and its token. The log-on fills it.</summary>
    public Action<string, string>? ThirdLogin { get; set; }

    /// <summary>A link was passed on. Whoever rewards that fills it.</summary>
    public Action? Shared { get; set; }

    public SdkType SDK_TYPE => RuntimeInfo.Instance.SdkType;

    public bool IS_SDK_CHANNEL => SDK_TYPE == SdkType.SDK_CHANNEL;

    public string PACKAGE_NAME
    {
        get => RuntimeInfo.Instance.PackageName;
        set => RuntimeInfo.Instance.PackageName = value;
    }

    /// <summary>Of the name at the start.</summary>
    public uint PACKAGE_NAME_CRC { get; private set; }

    /// <summary>The phone around the client, if there is one.</summary>
    public IActivity? AndroidObj { get; set; }

    public ISDKInterface SDK { get; private set; } = new SDKBaseNoSDK();

    /// <summary>A channel's service has started.</summary>
    public bool InitOK { get; private set; }

    public SDKLoginResult LoginData { get; private set; } = new(LoginState.LOGIN_NONE);

    public bool IsLogon => LoginData.Result == LoginState.LOGIN_OK;

    public bool IsOfficialVersion => !IS_SDK_CHANNEL;

    /// <summary>A phone's program names itself here; a desktop has none around it.</summary>
    public void GlobalPreInit()
    {
    }

    public void GlobalInit()
    {
        if (IS_SDK_CHANNEL)
            new Node(CallbackObjName, RunningClient.Current.Stage.World).Add(new SDKSceneCallback());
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

    /// <summary>Who is logged in at the service needs not do it again.</summary>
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

    /// <summary>The player wants to leave.</summary>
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

    public void PayCallback(bool bResult) => GlobalHallUIMgr.Instance.Tip(bResult ? "EC_Recharge_Sucess" : "EC_Recharge_Failed", 2);

    public void LogoutCallback(string customParams)
    {
        // The log-off logs out at the service, too, unless that is known to have happened.
        SetLogonStateNone();
        LogicManager.Instance.LogOff();
    }

    /// <summary>Asks whether to leave, or leaves.</summary>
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
