using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.App;

/// <summary>The root of the client. It starts all services in order and updates them once per frame.</summary>
public sealed partial class SceneMain : Behaviour
{
    /// <summary>
    /// If more than this many seconds pass between two frames in a fish room, the client requests the state of the
    /// table again.
    /// </summary>
    private const float StallSeconds = 5;

    /// <summary>A player who was away from a game with a banker for longer is asked whether to stay.</summary>
    private static readonly TimeSpan m_LongestBreak = TimeSpan.FromSeconds(20);

    private readonly ConsoleLog m_Console = new();

    // Created at the start, so that it misses no sleep of the machine: OnSlept adds the time that the machine slept.
    private readonly SystemTime m_ServerTime = SystemTime.Instance;
    private uint m_LastFrameTick;
    private DateTime m_LastFrameTime;

    /// <summary>When the program went to the background, or the machine fell asleep.</summary>
    private DateTime m_LeftTime;

    /// <summary>The game whose queue for the bank the player left at that time; End if there was none.</summary>
    private GameKind m_LeftBankerGame = GameKind.End;

    private bool m_Pause;
    private bool m_Focus = true;
    private bool m_IsFirstCall = true;

    public SceneMain() => RunningClient.Current.Put(this);

    public static SceneMain Instance => RunningClient.Current.Get<SceneMain>();

    /// <summary>Seconds since the previous frame.</summary>
    public float m_Delta { get; private set; }

    public FrameRate FrameRate { get; } = new();

    private static DateTime Now => RunningClient.Current.Host.Clock.GetLocalNow().DateTime;

    /// <summary>Ends the program.</summary>
    public static void Shutdown() => RunningClient.Current.Host.Quit();

    /// <summary>Reloads the texts after a change of language, and returns to the update state.</summary>
    public void Restart()
    {
        StringTable.Instance.GlobalInit();
        GlobalEffectMgr.Instance.Message.Rebuild();
        LogicManager.Instance.ReturnToUpdate();
    }

    /// <summary>Called when the player has closed the platform's own message box.</summary>
    public void OnHandleMsg() => BlockLogic.Instance.HandleMsg();

    protected override void Start()
    {
        Node.Stage!.Failed += fault => ReportException.Instance.AddException(fault.ToString());
        GlobalInit();
        m_LastFrameTick = Utility.GetTickCount();
        m_LastFrameTime = Now;
    }

    protected override void Update(float seconds)
    {
        try
        {
            CehckEscape();
            MeasureFrame();
            if (ServerSetting.Instance.IS_TEST)
                UpdateConsole();
            // Shows the next message. The game stands still while a message blocks it.
            var isBlocked = !BlockLogic.Instance.Update(m_Delta);
            if (isBlocked)
                return;
            LogicManager.Instance.Update(m_Delta);
            GlobalUpdate.LateUpdate(m_Delta);
            LogicManager.Instance.LateUpdate();
            if (ServerSetting.Instance.IS_TEST)
                WndManager.Instance.Check();
            FrameRate.Count(m_Delta);
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException(fault.ToString());
        }
    }

    protected override void LateUpdate(float seconds) => LogicManager.Instance.OnGUI(m_Delta);

    /// <summary>Called when the machine wakes up, with the time that it slept.</summary>
    public void OnSlept(TimeSpan slept)
    {
        // Corrects the server time: on some machines the steady clock stops during sleep, on others it goes on.
        var counted = TimeSpan.FromSeconds(Utility.TickSpan(m_LastFrameTick));
        m_ServerTime.Skip(slept - counted);
        OnApplicationPause(true);
        m_LeftTime -= slept;
        OnApplicationPause(false);
    }

    /// <summary>
    /// Called when the machine has slept (first with true, then with false), and once at the start. A phone also calls
    /// it when the app goes to the background or comes back.
    /// </summary>
    public void OnApplicationPause(bool paused)
    {
        SDKFacebook.Instance.OnApplicationPause(paused);
        PushManager.Instance.OnApplicationPause(paused);
        if (paused)
            LeaveGames();
        else if (!TryResume())
            return;

        if (m_Focus)
            m_Pause = !m_Pause;
    }

    /// <summary>
    /// Called when the window gains or loses focus. While the pause flag is set, closes the loading sign and inverts
    /// the focus flag. Both flags are only ever inverted, not set to the event's value, so they may differ from the
    /// real state.
    /// </summary>
    public void OnApplicationFocus()
    {
        if (!m_Pause)
            return;
        m_Focus = !m_Focus;
        GlobalHallUIMgr.Instance.CloserShopLoading();
    }

    private void GlobalInit()
    {
        RunningClient.Current.Host.Device.KeepAwake(true);
        try
        {
            StartServices();
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException(fault.ToString());
            StartFailed();
        }
    }

    /// <summary>
    /// Starts the services. The order matters, since later ones use earlier ones. StringTable starts twice, since the
    /// files that it reads may have changed in the meantime.
    /// </summary>
    private void StartServices()
    {
        RuntimeInfo.Instance.GlobalInit();
        Features.Begin();
        SDKMgr.Instance.GlobalPreInit();
        Resolution.Instance.GlobalInit();
        SceneObjMgr.Instance.GlobalInit();
        ResManager.Instance.GlobalInit();
        ServerSetting.Instance.GlobalInit();
        RunningClient.Current.StartInnerCoroutine(BestProxy.EnumBestProxyServer());
        MainTainNotice.Instance.GlobalInit();
        PushManager.Instance.GlobalInit();
        StringTable.Instance.GlobalInit();
        ReportException.Instance.GlobalInit();
        SDKMgr.Instance.GlobalInit();
        Wiring.Connect();
        GlobalUpdate.GlobalInit();
        NetCmdMapping.GlobalInit();
        LogicManager.Instance.GlobalInit();
        Node.Stage!.Touches.Pressed += OnPress;
        StringTable.Instance.GlobalInit();
        _ = HotFixManager.Instance;
    }

    /// <summary>
    /// Uses the services that still work to tell the player that the start has failed. If even that fails, the program
    /// ends.
    /// </summary>
    private static void StartFailed()
    {
        try
        {
            SceneObjMgr.Instance.GlobalInit();
            StringTable.Instance.GlobalInit();
            GlobalEffectMgr.Instance.GlobalInit();
            NativeInterface.ShowMsgAndExit("start_error", 0);
        }
        catch (Exception fault)
        {
            LogMgr.Log("The start failed and cannot be shown: " + fault.Message);
            Shutdown();
        }
    }

    private void CehckEscape()
    {
        if (!Node.Stage!.Touches.WentDown(Key.Escape))
            return;
        if (LogicManager.Instance.IsPlaying)
            SDKMgr.Instance.ExitCallback(true);
        else
            SDKMgr.Instance.Exit();
    }

    private void UpdateConsole()
    {
        if (Node.Stage!.Touches.WentDown(Key.Backspace))
            m_Console.Toggle();
        m_Console.Update();
    }

    private void MeasureFrame()
    {
        var now = Now;
        var sinceLastFrame = now - m_LastFrameTime;
        m_LastFrameTime = now;
        var tick = Utility.GetTickCount();
        m_Delta = Utility.TickToFloat(unchecked(tick - m_LastFrameTick));
        m_LastFrameTick = tick;
        var hasStalled = sinceLastFrame.TotalSeconds > StallSeconds || m_Delta >= StallSeconds;
        if (hasStalled && LogicManager.Instance.IsPlaying)
            SceneRuntime.RefreshScene();
    }

    private void LeaveGames()
    {
        m_LeftTime = Now;
        foreach (var game in GlobalHallUIMgr.Instance.GameLogicMgr.Open)
        {
            game.TakeBreak();
            var wasInQueue = game.LeaveBankerQueue();
            if (wasInQueue)
                m_LeftBankerGame = game.Kind;
        }
    }

    /// <summary>
    /// Called when the program comes back from the background. After a long absence, returns to the update state; after
    /// a shorter one from a game with a banker, may ask the player whether to stay in the lobby or log off. Returns
    /// false if the client returns to the update state, and for the first call, at the start, which does nothing.
    /// </summary>
    private bool TryResume()
    {
        if (m_IsFirstCall)
        {
            m_IsFirstCall = false;
            return false;
        }
        var away = Now - m_LeftTime;
        var isLongAway = away.TotalSeconds >= FishConfig.Instance.m_FishUpdate.ReUpdateTime;
        if (isLongAway && LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_UPDATE)
        {
            LogicManager.Instance.ReturnToUpdate();
            return false;
        }
        var hasLeftBankerGame = m_LeftBankerGame != GameKind.End;
        if (hasLeftBankerGame && away > m_LongestBreak)
        {
            GlobalHallUIMgr.Instance.ShowReconnectOrLogonWnd();
            m_LeftBankerGame = GameKind.End;
        }
        PlayerRole.Instance.RoleInfo.SendOrderPaid();
        LogMgr.Log("Back again: the server looks for paid orders.");
        return true;
    }

    private void OnPress(Node? node, bool pressed) => SceneRuntime.ms_HandleClickEvent = pressed && node is not null;
}
