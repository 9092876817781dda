using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;

namespace Dorvane.Client.App;

/// <summary>Initialises and updates the services that run in all states of the application.</summary>
public static class GlobalUpdate
{
    /// <summary>
    /// Called at the start, and again whenever the client returns to the update state, so each service must allow a
    /// second call.
    /// </summary>
    public static void GlobalInit()
    {
        FTPClient.Instance.GlobalInit();
        NetServices.Instance.GlobalInit();
        GlobalEffectMgr.Instance.GlobalInit();
        GlobalAudioMgr.Instance.GlobalInit();
        GlobalLoading.Instance.GlobalInit();
        PlayerRole.Instance.OnInit();
    }

    /// <summary>Runs each frame after the active state's update. Received commands are handled first.</summary>
    public static void LateUpdate(float delta)
    {
        NetServices.Instance.Update(delta);
        FTPClient.Instance.Update(delta);
        GlobalEffectMgr.Instance.Update(delta);
        GlobalAudioMgr.Instance.Update(delta);
        GlobalHallUIMgr.Instance.Update(delta);
        TutorialManager.Instance.Update(delta);
        GlobalLoading.Instance.Update(delta);
        if (SceneRuntime.Instance is not null)
            SceneRuntime.SceneLogic?.LateUpdate(delta);
        SceneObjMgr.Instance.Update(delta);
        MainTainNotice.Instance.Update(delta);
    }

    public static void OnLogicChange()
    {
        GlobalAudioMgr.Instance.Clear();
        GlobalEffectMgr.Instance.Clear();
    }
}
