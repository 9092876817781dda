using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Platform;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.App;

/// <summary>
/// The state that loads the configuration and starts the global managers, one per frame. It waits until the jobs they
/// started have ended, and goes on to the log-on.
/// </summary>
public sealed class InitLogic : ILogic
{
    /// <summary>The global managers in the order in which they start.</summary>
    private static readonly (string Name, Func<bool> Init)[] m_Managers =
    [
        ("ServerSetting", static () => ServerSetting.Instance.Init()),
        ("LocalSetting", static () => LocalSetting.Instance.Init()),
        ("FishResManager", static () => FishResManager.Instance.Init()),
        ("PathManager", static () => PathManager.Instance.Init()),
        ("GlobalEffectMgr", static () => GlobalEffectMgr.Instance.Init()),
        ("GlobalAudioMgr", static () => GlobalAudioMgr.Instance.Init()),
        ("GlobalHallUIMgr", InitHallWindows),
    ];

    private readonly Lifetime m_Life = new();

    public bool Init(ILogicUI logicUI, object? obj)
    {
        StartUpJobs.Instance.Reset(m_Life);
        RunningClient.Current.Stage.Schedule.Run(m_Life, StartManagers());
        return true;
    }

    public void Update(float delta)
    {
        if (!StartUpJobs.Instance.IsSound)
            NativeInterface.ShowMsgAndExit("res_load_err", 120);
    }

    public void Shutdown() => m_Life.End();

    private static IEnumerable<Wait> StartManagers()
    {
        var jobs = StartUpJobs.Instance;
        _ = SceneObjMgr.Instance.PrepareBackGround(LogicType.LOGIC_LOGON, null);
        foreach (var (name, init) in m_Managers)
        {
            yield return Wait.EndOfFrame;
            if (TryStart(init))
                continue;
            jobs.SetInitFailed();
            LogMgr.Log("资源加载失败:" + name);
        }

        // Waits until all jobs have ended or one has failed. IsSound is false after a failure.
        while (jobs.IsSound && jobs.Started != jobs.Ended)
            yield return Wait.EndOfFrame;
        if (!jobs.IsSound)
        {
            NativeInterface.ShowMsgAndExit("res_load_err", 212);
            // A downloaded pack may be the cause. If it stayed, the game might never start again.
            ResManager.Instance.DeleteHallRes();
            yield break;
        }

        LogicManager.Instance.InitCompletion();
        LogicManager.Instance.Forward(null);
        HotFixManager.Instance?.LoadDLL();
    }

    private static bool InitHallWindows()
    {
        TutorialManager.Instance.Init();
        return GlobalHallUIMgr.Instance.Init();
    }

    private static bool TryStart(Func<bool> init)
    {
        try
        {
            return init();
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException(fault.ToString());
            return false;
        }
    }
}
