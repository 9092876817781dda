using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Platform;

/// <summary>The publisher's side of log-on, payment and exit. A desktop has none of its own.</summary>
public sealed class SDKMgr : Singleton<SDKMgr>
{
    public SdkType SDK_TYPE { get; set; }

    public string PACKAGE_NAME { get; private set; } = "";

    public void GlobalPreInit()
    {
    }

    public void GlobalInit()
    {
        PACKAGE_NAME = "dorvane.desktop";
        LogMgr.Log("Package: " + PACKAGE_NAME);
    }

    public void Logout()
    {
    }

    /// <summary>The player wants to leave.</summary>
    public void Exit() => ExitCallback(true);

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

    public void ReleaseResource() => SceneMain.Shutdown();
}
