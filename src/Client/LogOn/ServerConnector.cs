using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Connects to the log-on server and to the hall, each on a background thread. There is one attempt at a time: a new
/// one cancels the previous one, and if that still succeeds, its connection is closed.
/// </summary>
public sealed class ServerConnector : Singleton<ServerConnector>
{
    private Lifetime m_Attempt = new();

    /// <summary>Called before each attempt, on its thread, so that servers on this machine can start first.</summary>
    public Action? Opening { get; set; }

    public void ToLogonServer(Action<bool> ended)
    {
        var server = ServerSetting.Instance.GetLogonServer();
        Begin(Connect, ended);

        bool Connect() =>
            server is not null
            && NetServices.Instance.Connect(bTCP: true, server.IP, server.Port, newip: 0, newport: 0);
    }

    /// <summary>Connects to the hall whose address the log-on server has sent.</summary>
    public void ToHall(Action<bool> ended)
    {
        var server = ServerSetting.Instance;
        Begin(Connect, ended);

        bool Connect() =>
            NetServices.Instance.Connect(
                bTCP: false, server.HallServerIP, server.HallServerPort, server.NewIP, server.NewPort
            );
    }

    /// <summary>Closes the connection, or cancels the current attempt, whose callback is then never called.</summary>
    public void Leave()
    {
        m_Attempt.End();
        NetServices.Instance.Disconnect();
    }

    private void Begin(Func<bool> connect, Action<bool> ended)
    {
        Leave();
        m_Attempt = new();
        RunningClient.Current.Stage.Schedule.Run(m_Attempt, Watch(OpenAndConnect, ended));

        bool OpenAndConnect()
        {
            Opening?.Invoke();
            return connect();
        }
    }

    private static IEnumerable<Wait> Watch(Func<bool> connect, Action<bool> ended)
    {
        var connected = new TaskCompletionSource<bool>();
        var thread = new Thread(Connect) { IsBackground = true, Name = nameof(ServerConnector) };
        thread.Start();
        yield return Wait.For(connected.Task);
        var isConnected = connected.Task.GetAwaiter().GetResult();
        ended(isConnected);

        void Connect()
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
        }
    }
}
