using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Opens the links to the log-on server and to the hall, each on a thread of its own. There is one attempt at a time: a newer one ends the one before, and
/// a link that still comes of that is closed.
/// </summary>
public sealed class ServerRoad : Singleton<ServerRoad>
{
    private Lifetime m_Attempt = new();

    /// <summary>Runs before each attempt, on its thread: servers on this machine may have to open first.</summary>
    public Action? Opening { get; set; }

    public void ToLogonServer(Action<bool> ended)
    {
        var server = ServerSetting.Instance.GetLogonServer();
        Begin(() => server is not null && NetServices.Instance.Connect(true, server.IP, server.Port, 0, 0), ended);
    }

    /// <summary>To the hall whose address the log-on server gave.</summary>
    public void ToHall(Action<bool> ended)
    {
        var server = ServerSetting.Instance;
        Begin(() => NetServices.Instance.Connect(false, server.HallServerIP, server.HallServerPort, server.NewIP, server.NewPort), ended);
    }

    /// <summary>Ends the link, or the attempt that still runs; nobody hears of that any more.</summary>
    public void Leave()
    {
        m_Attempt.End();
        NetServices.Instance.Disconnect();
    }

    private void Begin(Func<bool> connect, Action<bool> ended)
    {
        Leave();
        m_Attempt = new();
        RunningClient.Current.Stage.Schedule.Run(m_Attempt, Watch(() =>
        {
            Opening?.Invoke();
            return connect();
        }, ended));
    }

    private static IEnumerable<Wait> Watch(Func<bool> connect, Action<bool> ended)
    {
        var connected = new TaskCompletionSource<bool>();
        var thread = new Thread(() =>
        {
            try
            {
                connected.SetResult(connect());
            }
            catch (Exception fault)
            {
                LogMgr.Log("No connection: " + fault.Message);
                connected.SetResult(false);
            }
        });
        (thread.IsBackground, thread.Name) = (true, nameof(ServerRoad));
        thread.Start();
        yield return Wait.For(connected.Task);
        ended(connected.Task.GetAwaiter().GetResult());
    }
}
