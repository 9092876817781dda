using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>How the application switches from one state to another.</summary>
public sealed partial class LogicManager
{
    /// <summary>The resource sets that are loaded at the start of the client, in this order.</summary>
    private static readonly ResType[] m_StartSets =
    [
        ResType.GlobalRes, ResType.FishRes, ResType.PathRes, ResType.ExtraRes, ResType.LogonRes, ResType.SceneRes,
        ResType.TamselRes, ResType.Quorvik, ResType.HotFixRes,
    ];

    // Numbers in the error message: the resources of the start or of another state can't be loaded, or a state can't be
    // started.
    private const ushort StartNotLoaded = 200;
    private const ushort StateNotLoaded = 201;
    private const ushort StateNotStarted = 202;

    private void CheckAction(LogicType active)
    {
        var action = LogicAction;
        var parameter = m_Params;
        LogicAction = Action.ACTION_NONE;
        m_Params = null;
        if (action == Action.ACTION_SHUTDOWN)
            RunningClient.Current.Host.Quit();

        var next = action switch
        {
            Action.ACTION_FORWARD => LogicFlowManager.Instance.GetForwardLogic(active),
            Action.ACTION_BACK => LogicFlowManager.Instance.GetBackLogic(active),
            Action.ACTION_TOSCENE => LogicFlowManager.Instance.GetLogic(LogicType.LOGIC_SCENE),
            _ => null,
        };
        if (next is not null)
            ActiveLogic(next, parameter);
        else if (action == Action.ACTION_FORWARD)
            LogMgr.Log("Logic forward failed.");
        else if (action == Action.ACTION_BACK)
            LogMgr.Log("Logic back failed.");
    }

    /// <summary>
    /// Switches to a state. The newest switch wins: a state that is still loading is abandoned, and an earlier request
    /// is dropped.
    /// </summary>
    private void ActiveLogic(LogicRuntimeData next, object? parameter)
    {
        LogicAction = Action.ACTION_NONE;
        m_Params = null;
        m_Newest = next.Type;
        Switching?.Invoke();

        AbandonLoading();
        if (m_LogicData is { } old)
        {
            m_LogicData = null;
            old.LogicUIObj.Shutdown();
            old.LogicObj.Shutdown();
            ResManager.Instance.UnloadManagerObjects();
        }

        if (next.Type != LogicType.LOGIC_UPDATE)
        {
            var isStart = next.Type == LogicType.LOGIC_INIT;
            var loading = isStart ? LoadStart(next, parameter) : LoadState(next, parameter);
            m_Loading = RunningClient.Current.StartInnerCoroutine(loading);
            return;
        }

        // The update state starts without loading a pack. Both of its parts are started, even if the first one fails.
        var isLogicReady = TryInit(() => next.LogicObj.Init(next.LogicUIObj, parameter));
        var isUIReady = TryInit(() => next.LogicUIObj.Init(next.LogicObj, parameter));
        if (isLogicReady && isUIReady)
            Activate(next);
        else
            Fail(StateNotStarted);
    }

    /// <summary>Stops the loading of a state, if there is one.</summary>
    private void AbandonLoading()
    {
        // If the loading state itself has caused this switch, its routine runs on to its next wait in spite of Stop. It
        // learns from m_SwitchNumber that it must not activate its state.
        m_SwitchNumber++;
        m_Loading?.Stop();
        m_Loading = null;
    }

    /// <summary>
    /// Returns the result of <paramref name="init"/>, or false if it throws: the player then sees an error message and
    /// not a dead screen.
    /// </summary>
    private static bool TryInit(Func<bool> init)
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

    /// <summary>Loads the resources of the client's start, one set in each frame, and starts its state.</summary>
    private IEnumerable<Wait> LoadStart(LogicRuntimeData next, object? parameter)
    {
        var thisSwitch = m_SwitchNumber;
        GlobalLoading.Instance.Show();
        var isLoaded = true;
        foreach (var set in m_StartSets)
        {
            var isFirst = set == m_StartSets[0];
            if (!isFirst)
                yield return Wait.EndOfFrame;
            isLoaded &= ResManager.Instance.BeginLoadRes(set, true);
        }
        if (!isLoaded)
        {
            Fail(StartNotLoaded);
            yield break;
        }
        StringTable.Instance.GlobalInit();
        yield return Wait.EndOfFrame;
        yield return Wait.For(StartState(next, parameter, thisSwitch));
    }

    /// <summary>Loads the resources of any later state, and starts it.</summary>
    private IEnumerable<Wait> LoadState(LogicRuntimeData next, object? parameter)
    {
        var thisSwitch = m_SwitchNumber;
        if (!GlobalLoading.Instance.IsShow)
            GlobalEffectMgr.Instance.ShowLoadingMessage();
        yield return Wait.EndOfFrame;
        var isLoaded = ResManager.Instance.BeginLoadRes(next.LogicRes, true);
        if (!isLoaded)
        {
            Fail(StateNotLoaded);
            yield break;
        }
        yield return Wait.EndOfFrame;
        yield return Wait.For(StartState(next, parameter, thisSwitch));
    }

    /// <summary>
    /// Starts a state whose resources are loaded, and makes it the active one. If it fails, or another switch begins in
    /// the meantime, the parts that have been started are shut down.
    /// </summary>
    private IEnumerable<Wait> StartState(LogicRuntimeData next, object? parameter, int thisSwitch)
    {
        var isUIBegun = false;
        var isActive = false;
        try
        {
            var isLogicReady = TryInit(() => next.LogicObj.Init(next.LogicUIObj, parameter));
            yield return Wait.EndOfFrame;
            // Set before the window starts: if only a part of it does, that is shut down, too.
            isUIBegun = true;
            var isUIReady = TryInit(() => next.LogicUIObj.Init(next.LogicObj, parameter));
            if (thisSwitch != m_SwitchNumber)
                yield break;
            if (!isLogicReady || !isUIReady)
            {
                Fail(StateNotStarted);
                InitCompletion();
                yield break;
            }
            Activate(next);
            isActive = true;
        }
        finally
        {
            if (!isActive)
            {
                if (isUIBegun)
                    next.LogicUIObj.Shutdown();
                next.LogicObj.Shutdown();
            }
        }
    }

    private void Activate(LogicRuntimeData next)
    {
        m_LogicData = next;
        m_IsLeaving = false;
        if (next.Type == LogicType.LOGIC_UPDATE)
            InitCompletion();
    }

    /// <summary>Tells the player that a state couldn't be loaded or started.</summary>
    /// <param name="code">The number in the error message.</param>
    private void Fail(ushort code)
    {
        m_IsLeaving = false;
        // Deletes the downloaded packs, since a damaged one may be the cause. The client downloads them again at the
        // next start, or uses the built-in files.
        Try(ResManager.Instance.DeleteHallRes);
        BlockLogic.Instance.AddBlock("res_load_err", code, bclose: true, bblock: true, url: false);
        GlobalEffectMgr.Instance.CloseLoadingMessage();
    }

    /// <summary>Resets what was created for the player's log-on, and closes his connections.</summary>
    private void ShutDownAll()
    {
        GlobalHallUIMgr.Instance.ForgetLogOn();
        WndManager.Instance.Clear();
        Try(() =>
        {
            NetServices.Instance.ClearCmdAndHandler();
            Leaving?.Invoke();
        });
    }
}
