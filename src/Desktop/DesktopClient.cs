using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Platform;
using Dorvane.Engine.Scene;
using Dorvane.LocalHall;

namespace Dorvane.Desktop;

/// <summary>
/// A game client on this computer. It uses the local servers, unless the assets name servers elsewhere. The window
/// shows one client; a scripted round may run several.
/// </summary>
internal sealed class DesktopClient : IDisposable
{
    private const float MessageSeconds = 6;

    private readonly RunningClient m_Client;

    public DesktopClient(DesktopHost host, LocalServers servers)
    {
        Host = host;
        host.Assets = servers.Assets;
        host.Await(servers.Ready);
        m_Client = new(host);
        ServerSetting.Instance.RunFtpPort = servers.DownloadPort;
        ServerConnector.Instance.Opening = servers.Open;
        Root = Stage.World.Add(new SceneMain());
        Root.OnApplicationPause(false);
        m_Client.StartInnerCoroutine(TellLostFiles());
        m_Client.StartInnerCoroutine(EndIfDatabaseIsHeld(servers));
    }

    public DesktopHost Host { get; }

    public SceneMain Root { get; }

    public Stage Stage => m_Client.Stage;

    public bool HasFailed => m_Client.Get<ReportException>().Count > 0;

    /// <summary>Runs one frame, and makes this the current client.</summary>
    public void Step(TimeSpan frame)
    {
        m_Client.Enter();
        // The stage's time doesn't jump in a slow frame, since the player has to see what happens there. What has to
        // keep pace with the hall uses SceneMain's own clock.
        Stage.Step(Utility.Seen((float)frame.TotalSeconds));
        Host.Update();
    }

    public void Dispose()
    {
        m_Client.Enter();
        m_Client.Dispose();
    }

    /// <summary>
    /// If another program has the hall's database open, tells the player so and ends the game. Without this, he would
    /// be told that his network is at fault.
    /// </summary>
    private static IEnumerable<Wait> EndIfDatabaseIsHeld(LocalServers servers)
    {
        yield return Wait.For(servers.Ready);
        if (servers.IsBookHeld)
            NativeInterface.ShowMsgAndExit("Book_Held", 0);
    }

    /// <summary>
    /// Tells the player if his settings couldn't be read or if files can't be saved. Waits for the log-on screen, where
    /// he can read it.
    /// </summary>
    private IEnumerable<Wait> TellLostFiles()
    {
        yield return Wait.Until(static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON);
        if (Host.HasLostPreferences)
        {
            GlobalHallUIMgr.Instance.Tip("Preferences_Lost", MessageSeconds);
            yield return Wait.Seconds(MessageSeconds);
        }
        yield return Wait.Until(static () => RuntimeInfo.Instance.HasUnsaved);
        GlobalHallUIMgr.Instance.Tip("Files_Unsaved", MessageSeconds, RuntimeInfo.Instance.LocalDir);
    }
}
