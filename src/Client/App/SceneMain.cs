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

/// <summary>The root of the client: it starts every service in its order, and all that runs later runs because it calls it, once a frame.</summary>
public sealed partial class SceneMain : Behaviour
{
    /// <summary>A longer gap between two frames means that the fish table must be asked for anew.</summary>
    private const float StallSeconds = 5;

    private static readonly TimeSpan m_AwayFromTable = TimeSpan.FromSeconds(20);

    private readonly ConsoleLog m_Console = new();

    // Made with the root, so that it misses no sleep of the machine.
    private readonly SystemTime m_ServerTime = SystemTime.Instance;
    private uint m_FrameTick;
    private DateTime m_LastTick;
    private DateTime m_LastGameTime;
    private GameKind m_LastGame = GameKind.End;
    private bool m_Pause;
    private bool m_Focus = true;
    private bool m_IsFirst = true;

    public SceneMain() => RunningClient.Current.Put(this);

    public static SceneMain Instance => RunningClient.Current.Get<SceneMain>();

    /// <summary>Seconds since the previous frame.</summary>
    public float m_Delta { get; private set; }

    public FrameRate FrameRate { get; } = new();

    private static DateTime Now => RunningClient.Current.Host.Clock.GetLocalNow().DateTime;

    /// <summary>Ends the program.</summary>
    public static void Shutdown() => RunningClient.Current.Host.Quit();

    /// <summary>Starts over in another language.</summary>
    public void Restart()
    {
        StringTable.Instance.GlobalInit();
        GlobalEffectMgr.Instance.Message.Rebuild();
        LogicManager.Instance.ReturnToUpdate();
    }

    /// <summary>The answer of the platform's own message box.</summary>
    public void OnHandleMsg() => BlockLogic.Instance.HandleMsg();

    protected override void Start()
    {
        Node.Stage!.Failed += fault => ReportException.Instance.AddException(fault.ToString());
        GlobalInit();
        m_FrameTick = Utility.GetTickCount();
        m_LastTick = Now;
    }

    protected override void Update(float seconds)
    {
        try
        {
            CehckEscape();
            KeepTime();
            if (ServerSetting.Instance.IS_TEST)
                UpdateConsole();
            if (!BlockLogic.Instance.Update(m_Delta))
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

    /// <summary>The machine slept and is awake again.</summary>
    public void OnSlept(TimeSpan slept)
    {
        // On some machines the steady clock stands still meanwhile, on others it goes on.
        m_ServerTime.Skip(slept - TimeSpan.FromSeconds(Utility.TickSpan(m_FrameTick)));
        OnApplicationPause(true);
        m_LastGameTime -= slept;
        OnApplicationPause(false);
    }

    /// <summary>The program is put away or comes back. The first notice of a run is that of its start.</summary>
    public void OnApplicationPause(bool paused)
    {
        SDKFacebook.Instance.OnApplicationPause(paused);
        PushManager.Instance.OnApplicationPause(paused);
        if (paused)
            LeaveGames();
        else if (!Resume())
            return;

        if (m_Focus)
            m_Pause = !m_Pause;
    }

    /// <summary>The two flags turn with each notice instead of following it.</summary>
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

    /// <summary>The order matters: later services ask earlier ones. Two of them start twice, since what they read may have changed on the way.</summary>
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

    /// <summary>What is left of the start-up must still tell the player; where not even that works, the program ends.</summary>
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

    private void KeepTime()
    {
        var now = Now;
        var gap = now - m_LastTick;
        m_LastTick = now;
        var tick = Utility.GetTickCount();
        m_Delta = Utility.TickToFloat(unchecked(tick - m_FrameTick));
        m_FrameTick = tick;
        if ((gap.TotalSeconds > StallSeconds || m_Delta >= StallSeconds) && LogicManager.Instance.IsPlaying)
            SceneRuntime.RefreshScene();
    }

    private void LeaveGames()
    {
        m_LastGameTime = Now;
        foreach (var game in GlobalHallUIMgr.Instance.GameLogicMgr.Open)
        {
            game.TakeBreak();
            if (game.LeaveBankerSeat())
                m_LastGame = game.Kind;
        }
    }

    /// <summary>False when the notice needs nothing more: the first of a run, and a return to the update.</summary>
    private bool Resume()
    {
        if (m_IsFirst)
        {
            m_IsFirst = false;
            return false;
        }
        var away = Now - m_LastGameTime;
        if (away.TotalSeconds >= FishConfig.Instance.m_FishUpdate.ReUpdateTime && LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_UPDATE)
        {
            LogicManager.Instance.ReturnToUpdate();
            return false;
        }
        if (away > m_AwayFromTable && m_LastGame != GameKind.End)
        {
            GlobalHallUIMgr.Instance.ShowReconnectOrLogonWnd();
            m_LastGame = GameKind.End;
        }
        PlayerRole.Instance.RoleInfo.SendOrderPaid();
        LogMgr.Log("Back again: the server looks for paid orders.");
        return true;
    }

    private void OnPress(Node? node, bool pressed) => SceneRuntime.ms_HandleClickEvent = pressed && node is not null;
}
