using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Platform;
using Dorvane.Engine.Scene;
using Dorvane.LocalHall;

namespace Dorvane.Desktop;

/// <summary>A client with the servers that it finds on this machine. The window shows one; a robot may play several.</summary>
internal sealed class DesktopClient : IDisposable
{
    private const float LossSeconds = 6;

    private readonly RunningClient m_Client;

    public DesktopClient(DesktopHost host, LocalServers servers)
    {
        Host = host;
        host.Assets = servers.Assets;
        host.Await(servers.Ready);
        m_Client = new(host);
        ServerSetting.Instance.RunFtpPort = servers.DownloadPort;
        ServerRoad.Instance.Opening = servers.Open;
        Root = Stage.World.Add(new SceneMain());
        Root.OnApplicationPause(false);
        m_Client.StartInnerCoroutine(TellLosses());
        m_Client.StartInnerCoroutine(TellHeldBook(servers));
    }

    public DesktopHost Host { get; }

    public SceneMain Root { get; }

    public Stage Stage => m_Client.Stage;

    public bool HasFailed => m_Client.Get<ReportException>().Count > 0;

    /// <summary>One frame. Afterwards this is the current client.</summary>
    public void Step(TimeSpan frame)
    {
        m_Client.Enter();
        // What moves and waits on the stage is there to be seen. What has to keep pace with the hall goes by the root's own clock.
        Stage.Step(Utility.Seen((float)frame.TotalSeconds));
        Host.Update();
    }

    public void Dispose()
    {
        m_Client.Enter();
        m_Client.Dispose();
    }

    /// <summary>Else the player would hear that his network is at fault.</summary>
    private static IEnumerable<Wait> TellHeldBook(LocalServers servers)
    {
        yield return Wait.For(servers.Ready);
        if (servers.IsBookHeld)
            NativeInterface.ShowMsgAndExit("Book_Held", 0);
    }

    /// <summary>What files cost the player, as soon as there is a screen on which he can read it.</summary>
    private IEnumerable<Wait> TellLosses()
    {
        yield return Wait.Until(static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON);
        if (Host.HasLostPreferences)
        {
            GlobalHallUIMgr.Instance.Tip("Preferences_Lost", LossSeconds);
            yield return Wait.Seconds(LossSeconds);
        }
        yield return Wait.Until(static () => RuntimeInfo.Instance.HasUnsaved);
        GlobalHallUIMgr.Instance.Tip("Files_Unsaved", LossSeconds, RuntimeInfo.Instance.LocalDir);
    }
}
