using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Runs one state of the application at a time. Forward and Back switch at the end of the frame, LogOff and
/// ReturnToUpdate at once.
/// </summary>
public sealed partial class LogicManager : Singleton<LogicManager>
{
    private LogicRuntimeData? m_LogicData;
    private Routine? m_Loading;
    private object? m_Params;
    private LogicType m_Newest;

    /// <summary>
    /// Number of switches that have begun. A loading routine compares it with the number at its own start, to notice
    /// that another switch has begun since.
    /// </summary>
    private int m_SwitchNumber;
    private bool m_IsLeaving;

    public enum Action : byte
    {
        ACTION_NONE,
        ACTION_SHUTDOWN,
        ACTION_FORWARD,
        ACTION_BACK,
        ACTION_TOSCENE,
    }

    /// <summary>Raised when a switch begins, before the active state is shut down.</summary>
    public event System.Action? Switching;

    /// <summary>
    /// Raised when the player returns to the log-on or the update state. The handler closes his connections.
    /// </summary>
    public event System.Action? Leaving;

    /// <summary>
    /// Raised when the client returns to the update state. Objects that outlive the states reset themselves.
    /// </summary>
    public event System.Action? Restarting;

    /// <summary>
    /// Raised after <see cref="LogOff"/> and <see cref="ReturnToUpdate"/>, with the state that follows: log-on or
    /// update.
    /// </summary>
    public event Action<LogicType>? LoggedOff;

    /// <summary>
    /// The requested switch, or the request to close the client. It is carried out at the end of the first frame in
    /// which a state is active.
    /// </summary>
    public Action LogicAction { get; set; }

    public LogicType ActiveLogicType => m_LogicData?.Type ?? LogicType.LOGIC_MAX;

    public bool IsPlaying => ActiveLogicType == LogicType.LOGIC_SCENE;

    public void GlobalInit()
    {
        var first = ResManager.Instance.DisableUpdate ? LogicType.LOGIC_INIT : LogicType.LOGIC_UPDATE;
        ActiveLogic(LogicFlowManager.Instance.GetLogic(first), null);
    }

    /// <summary>Requests the next state, which gets <paramref name="obj"/> when it starts.</summary>
    public void Forward(object? obj)
    {
        m_Params = obj;
        LogicAction = Action.ACTION_FORWARD;
    }

    /// <summary>
    /// Requests the previous state. If that leaves the scene, its windows are closed, and the commands that it hasn't
    /// handled yet wait for the lobby, since they may contain gold.
    /// </summary>
    public void Back(object? obj)
    {
        if (IsPlaying)
        {
            NetServices.Instance.CmdHandler = null;
            GlobalHallUIMgr.Instance.CloseWindows();
        }
        m_Params = obj;
        LogicAction = Action.ACTION_BACK;
    }

    public void Shutdown() => LogicAction = Action.ACTION_SHUTDOWN;

    /// <summary>
    /// Continues after a reconnect if the player has no seat: returns from a room to the lobby, or resumes the lobby.
    /// </summary>
    public void SkipToHall()
    {
        if (IsPlaying)
            Back(null);
        else
            m_LogicData?.LogicObj.Resume(null);
    }

    /// <summary>
    /// Continues the active state after a reconnect if the hall has kept the player's seat. This may be the lobby, if
    /// the player was just entering or leaving the room.
    /// </summary>
    public void SkipToScene(object? obj)
    {
        if (ActiveLogicType is LogicType.LOGIC_HALL or LogicType.LOGIC_SCENE)
            m_LogicData!.LogicObj.Resume(obj);
        else
            LogMgr.Log("SkipToScene，当前不在场景中。");
    }

    /// <summary>
    /// Returns to the log-on screen from any state. Ignored during another log-off, and until the start is complete:
    /// the log-on needs the configuration tables.
    /// </summary>
    public void LogOff()
    {
        LogMgr.Log("LogOff");
        if (m_IsLeaving || m_Newest < LogicType.LOGIC_LOGON)
            return;
        m_IsLeaving = true;
        ShutDownAll();
        ActiveLogic(LogicFlowManager.Instance.GetLogic(LogicType.LOGIC_LOGON), true);
        Try(() => LoggedOff?.Invoke(LogicType.LOGIC_LOGON));
    }

    /// <summary>
    /// Returns from any state to the update state, where the version is checked again. Ignored during a log-off.
    /// </summary>
    public void ReturnToUpdate()
    {
        if (m_IsLeaving)
            return;
        m_IsLeaving = true;
        GlobalAudioMgr.Instance.Shutdown();
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_LOGON, null);
        ShutDownAll();
        FishConfig.Instance.FishConfigClear();
        Restarting?.Invoke();
        ResManager.Instance.GlobalInit();
        ServerSetting.Instance.GlobalInit();
        ActiveLogic(LogicFlowManager.Instance.GetLogic(LogicType.LOGIC_UPDATE), true);
        LoggedOff?.Invoke(LogicType.LOGIC_UPDATE);
    }

    public void Update(float delta)
    {
        m_LogicData?.LogicObj.Update(delta);
        m_LogicData?.LogicUIObj.Update(delta);
    }

    /// <summary>Carries out the switch that was requested. Called at the end of each frame.</summary>
    public void LateUpdate()
    {
        if (m_LogicData is not null)
            CheckAction(m_LogicData.Type);
    }

    public void OnGUI(float delta) => m_LogicData?.LogicUIObj.OnGUI(delta);

    /// <summary>Tells <see cref="ResManager"/> that loading has ended, which has no effect at present.</summary>
    public void InitCompletion() => ResManager.Instance.EndLoadRes();

    private static void Try(System.Action action)
    {
        try
        {
            action();
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException(fault.ToString());
        }
    }
}
