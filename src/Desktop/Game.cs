using System.Runtime.InteropServices;
using Dorvane.Desktop.Drawing;
using Dorvane.Desktop.Robot;
using Dorvane.Desktop.Window;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall;

namespace Dorvane.Desktop;

/// <summary>
/// Runs the program: opens the window, starts a client in it, and draws frames until the window is closed, the client
/// quits or a scripted round ends.
/// </summary>
public static class Game
{
    private const string Title = "Dorvane";
    private const string FullScreen = "fullscreen";

    /// <summary>
    /// Returns the program's exit code: 0 for success, 1 if a scripted round failed, 2 if something that the game needs
    /// is missing or the script can't be understood.
    /// </summary>
    public static int Run(Options options)
    {
        try
        {
            return options.Script is null ? PlayGame(options) : PlayScript(options, options.Script);
        }
        catch (MissingException missing)
        {
            Terminal.Say(Console.Error, missing.Message);
            // Shows the message in a box as well, but not in a scripted round, where nobody would close it.
            if (options.Script is null)
                GameWindow.Tell(Title, missing.Message);
            return 2;
        }
    }

    private static int PlayGame(Options options)
    {
        var assets = AssetFolder.Find();
        var folder = options.DataFolder ?? UsualFolder();
        using var window = OpenWindow(options, folder);
        new Splash(assets).Show(window);
        window.ShowIcon(assets);
        // Created before the canvas and the servers, which may fail, since it writes the log.
        using var host = new DesktopHost(window, folder, assets, TimeProvider.System);
        using var canvas = new GlCanvas(window.Gl, TimeProvider.System);
        // All clients of one player share a hall, even if their data folders differ.
        using var servers = new LocalServers(host, UsualFolder());
        using var client = new DesktopClient(host, servers);
        return Play(window, canvas, client, round: null);
    }

    /// <summary>
    /// Plays a scripted round. It has a clock, a data folder and a hall of its own, apart from the player's.
    /// </summary>
    private static int PlayScript(Options options, string script)
    {
        var assets = AssetFolder.Find();
        var clock = new RobotClock();
        var folder = options.DataFolder ?? TemporaryFolder();
        using var window = OpenWindow(options, folder);
        new Splash(assets).Show(window);
        window.ShowIcon(assets);
        using var host = new DesktopHost(window, folder, assets, clock);
        // Without a clock, the canvas paints all pictures at once.
        using var canvas = new GlCanvas(window.Gl);
        using var servers = new LocalServers(host, folder, isApart: true);
        using var client = new DesktopClient(host, servers);
        using var round = new ScriptedRound(script, window, client, servers, clock);
        return Play(window, canvas, client, round);
    }

    /// <summary>
    /// Opens the window in the size from the options, or in the usual size for a scripted round. Otherwise the size
    /// suits the screen, or the window fills it if the player last left it so.
    /// </summary>
    private static GameWindow OpenWindow(Options options, string dataFolder)
    {
        var size = options.Size;
        if (size is null && options.Script is not null)
            size = (WindowFit.Width, WindowFit.Height);
        if (size is not null)
            return new(Title, size);

        // Reads the preferences on another thread, while the window is being opened.
        var fills = Task.Run(WasFullScreen);
        return new(Title, size: null, fills);

        bool WasFullScreen()
        {
            var preferences = new FilePreferences(dataFolder, static _ => { });
            return preferences.Get(FullScreen) is not null;
        }
    }

    /// <summary>Draws frames until the game ends. Returns the exit code.</summary>
    /// <param name="round">The scripted round; null if the player plays.</param>
    private static int Play(GameWindow window, GlCanvas canvas, DesktopClient client, ScriptedRound? round)
    {
        var host = client.Host;
        window.FocusChanged += client.Root.OnApplicationFocus;
        window.FullScreenChanged += isFull => RememberFullScreen(host.Preferences, isFull);
        // Quits normally on Ctrl+C, a closed terminal or the end of the desktop session: the servers still have to save
        // what the player won.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var left = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        var sleep = new SleepWatch();
        var last = host.Clock.GetTimestamp();
        // While the player moves or resizes the window, Poll may not return, and the window requests the frames itself.
        window.Held += Advance;
        while (!HasEnded())
        {
            window.Poll(ShownClient().Stage.Touches);
            Advance();
        }
        var hasFailed = round is not null && round.Result != true;
        return hasFailed ? 1 : 0;

        bool HasEnded() => window.IsClosed || host.HasQuit || round?.Result is not null;

        // The players of a scripted round use the window in turn.
        DesktopClient ShownClient() => round?.Client ?? client;

        void Advance()
        {
            var shown = ShownClient();
            if (sleep.TimeAsleep() is { } slept)
                client.Root.OnSlept(slept);

            var now = host.Clock.GetTimestamp();
            var frame = host.Clock.GetElapsedTime(last, now);
            last = now;
            round?.StepOthers(frame);
            shown.Step(frame);
            round?.SetClockForwardIfIdle();
            // While the robot only waits, most frames aren't drawn. It acts only in those that are.
            if (round is { IsFrameSkipped: true })
                return;
            if (!window.IsMinimised)
                Draw(shown, canvas, window);
            round?.Act(frame);
            window.Show();
        }

        void Quit(PosixSignalContext signal)
        {
            signal.Cancel = true;
            host.Quit();
        }
    }

    private static void Draw(DesktopClient client, GlCanvas canvas, GameWindow window)
    {
        canvas.Begin(window.Width, window.Height);
        client.Stage.Draw(canvas);
        canvas.Flush();
        client.Host.FrameDrawn();
    }

    /// <summary>Saves whether the window fills the screen, so that it does so again in the next run.</summary>
    private static void RememberFullScreen(IPreferences preferences, bool isFull)
    {
        var wasFull = preferences.Get(FullScreen) is not null;
        if (isFull != wasFull)
            preferences.Set(FullScreen, isFull ? "yes" : null);
    }

    /// <summary>The usual data folder. It may not exist yet: the code that writes there creates it.</summary>
    private static string UsualFolder() =>
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            Title
        );

    private static string TemporaryFolder() => Directory.CreateTempSubdirectory("dorvane-round-").FullName;
}
