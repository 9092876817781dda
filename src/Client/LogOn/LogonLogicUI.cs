/*
 * Drives the log-on windows by LogonLogic.State, which both classes write. Init must run first,
 * since it sets m_Logic. Update then turns LOGON_ERROR into LOGON_INIT and reopens the window in
 * m_CurLogonStatus, closes the queue window once the state is no longer LOGON_WRITE, and updates
 * the other windows. With an SDK channel, Update does nothing, so Init has to open the first
 * window.
 */
using Dorvane.Client.Platform;
using Dorvane.Engine.Input;
using static Dorvane.Client.LogOn.LogonWnd_Status;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Shows the windows of the log-on, one after the other. When an attempt fails, the window that the player was using
/// opens again.
/// </summary>
public sealed class LogonLogicUI : ILogicUI
{
    private readonly LogonInitWnd m_LogonInitWnd = new();
    private readonly LogonRegisterWnd m_LogonRegisterWnd = new();
    private readonly LogonQueueWnd m_Queue = new();
    /// <summary>
    /// Filled once and never changed, so a window can open another one during the loop in Update. A
    /// status without an entry makes ChangeLogonWnd throw.
    /// </summary>
    private readonly Dictionary<LogonWnd_Status, LogonWnd> m_Windows;
    private LogonLogic m_Logic = null!;
    private LogonWnd_Status m_CurLogonStatus;
    private bool m_IsInit;

    /// <summary>
    /// Property initializers run before this body, so the dictionary holds the same ForgetPassWord
    /// and ChangeAccout that the properties return.
    /// </summary>
    public LogonLogicUI() =>
        m_Windows = new()
        {
            [LogonWnd_Init] = m_LogonInitWnd,
            [LogonWnd_Account] = new LogonNormalWnd(),
            [LogonWnd_Phone] = new PhoneLogon(),
            [LogonWnd_FindPS] = ForgetPassWord,
            [LogonWnd_Resgiter] = m_LogonRegisterWnd,
            [LogonWnd_Status.LogonChangeAccout] = ChangeAccout,
            [LogonUserAgreement] = new LogonUserAgreemnet(),
            [LogonWnd_phoneRegister] = new LogonPhoneRegister(),
            [LogonWnd_PhoneAndCodeLogon] = new LogonPhoneAndCode(),
        };

    public ForgetPassWord ForgetPassWord { get; } = new();

    public LogonChangeAccout ChangeAccout { get; } = new();

    public bool Init(ILogic logic, object? obj)
    {
        m_Logic = (LogonLogic)logic;
        if (SDKMgr.Instance.IS_SDK_CHANNEL || m_Logic.State == LogonState.LOGON_INIT)
            BeginChangeLogonWnd();
        // Starts the lobby's sequence of pop-up windows from the beginning for the next player.
        GlobalHallUIMgr.Instance.CheckopenuI = 0;
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_LOGON, null);
        SceneObjMgr.Instance.ResetBackTex();
        LogicManager.Instance.InitCompletion();
        return true;
    }

    public void Update(float delta)
    {
        if (SDKMgr.Instance.IS_SDK_CHANNEL)
            return;
        if (!m_IsInit && m_Logic.IsWaitLogon)
        {
            BeginChangeLogonWnd();
        }
        else if (m_Logic.State == LogonState.LOGON_ERROR)
        {
            // Without this reset, the window would open again in each frame. IsWaitLogon stays
            // true.
            m_Logic.State = LogonState.LOGON_INIT;
            ChangeLogonWnd(m_CurLogonStatus);
            GlobalEffectMgr.Instance.CloseLoadingMessage();
        }
        if (m_Logic.State != LogonState.LOGON_WRITE)
            CloseQueue();
        foreach (var window in m_Windows.Values)
            window.Update(delta);

        var isFree = m_CurLogonStatus == LogonWnd_Init && m_Logic.IsWaitLogon && !WndManager.Instance.HasTopWnd;
        if (isFree && RunningClient.Current.Stage.Touches.WentDown(Key.Enter))
            m_LogonInitWnd.OnEnter();
    }

    public void Shutdown()
    {
        // The queue window isn't in m_Windows, so the loop doesn't reach it.
        m_Queue.ShutDown();
        foreach (var window in m_Windows.Values)
            window.ShutDown();
    }

    public void BeginChangeLogonWnd()
    {
        GlobalLoading.Instance.Hide();
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        m_IsInit = true;
        ChangeLogonWnd(LogonWnd_Init);
    }

    /// <summary>Opens a window. The previous one stays open unless the caller closes it.</summary>
    public void ChangeLogonWnd(LogonWnd_Status status)
    {
        // Kept when the window closes: LogonNormalWnd shuts itself down before it sends, and a
        // refusal then opens LogonWnd_Account again.
        m_CurLogonStatus = status;
        m_Windows[status].Open();
    }

    /// <summary>Unlocks the registration window after a failed attempt.</summary>
    public void RegisterFail() => m_LogonRegisterWnd.RegisterDisable(isShow: true);

    public void CloseLogonInitWnd() => m_LogonInitWnd.ShutDown();

    /// <summary>
    /// The state must be LOGON_WRITE, as OnQueue sets it, or the next Update closes the window
    /// again.
    /// </summary>
    public void ShowQueue(uint place, uint seconds)
    {
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        m_Queue.Show(place, seconds);
    }

    /// <summary>Closes the queue window when the player no longer waits in the queue.</summary>
    private void CloseQueue()
    {
        if (m_Queue.m_BaseWndObject is null)
            return;
        m_Queue.ShutDown();
        // ShowQueue closed the loading message, so it returns if the attempt goes on. After a
        // failure, Update has already set LOGON_INIT, and none is shown.
        if (!m_Logic.IsWaitLogon)
            GlobalEffectMgr.Instance.ShowLoadingMessage();
    }
}
