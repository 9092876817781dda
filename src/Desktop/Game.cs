using System.Runtime.InteropServices;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Desktop.Drawing;
using Dorvane.Desktop.Robot;
using Dorvane.Desktop.Window;
using Dorvane.LocalHall;

namespace Dorvane.Desktop;

/// <summary>The program: a window, a client in it, and a frame after the other until one of them ends.</summary>
public static class Game
{
    private const string Title = "Dorvane";

    /// <summary>0 when all went well, 1 when a robot's script failed, 2 when the machine lacks something.</summary>
    public static int Run(Options options)
    {
        try
        {
            var assets = AssetFolder.Find();
            var splash = new Splash(assets);
            using var window = new GameWindow(Title, options.Width, options.Height);
            splash.Show(window);
            using var host = new DesktopHost(window, options.DataFolder ?? UsualFolder(), assets);
            using var canvas = new GlCanvas(window.Gl, host.Clock);
            using var servers = new LocalServers(host);
            using var client = new RunningClient(host);
            return Play(window, host, canvas, client, servers, options);
        }
        catch (MissingException missing)
        {
            Console.Error.WriteLine(missing.Message);
            // The box waits for the player; a robot has none.
            if (options.Script is null)
                GameWindow.Tell(Title, missing.Message);
            return 2;
        }
    }

    private static int Play(GameWindow window, DesktopHost host, GlCanvas canvas, RunningClient client, LocalServers servers, Options options)
    {
        var root = client.Stage.World.Add(new SceneMain());
        root.OnApplicationPause(false);
        window.FocusChanged += root.OnApplicationFocus;
        var robot = options.Script is null ? null : new ScriptedRound(options.Script, window, canvas, host, servers);
        // Ctrl+C, or the end of the desktop's session: the servers still have to write down what was won.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        var sleep = new SleepWatch();
        var last = host.Clock.GetTimestamp();
        while (!window.IsClosed && !host.HasQuit && robot?.Result is null)
        {
            window.Poll(client.Stage.Touches);
            if (sleep.Slept() is { } slept)
                root.OnSlept(slept);

            var now = host.Clock.GetTimestamp();
            var frame = host.Clock.GetElapsedTime(last, now);
            last = now;
            client.Stage.Step((float)frame.TotalSeconds);
            host.Update();
            if (!window.IsMinimised)
            {
                canvas.Begin(window.Width, window.Height);
                client.Stage.Draw(canvas);
                canvas.Flush();
            }
            robot?.Step(client.Stage, frame);
            window.Show();
        }
        return robot is null || robot.Result == true ? 0 : 1;

        void Quit(PosixSignalContext signal)
        {
            signal.Cancel = true;
            host.Quit();
        }
    }

    private static string UsualFolder() =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), Title);
}
