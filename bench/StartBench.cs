using System.Diagnostics;
using Dorvane.Desktop;
using Dorvane.Desktop.Window;
using Silk.NET.OpenGL;

namespace Dorvane.Bench;

/// <summary>
/// Measures the time from the start of the process to the first frame, and compares it with the time that an empty
/// window takes.
/// </summary>
public static class StartBench
{
    private const int Runs = 7;

    /// <summary>
    /// What this program shows if it is started with one of these command-line arguments. The benchmark starts it in
    /// this way to measure the time.
    /// </summary>
    public static readonly Dictionary<string, Action> Shows = new()
    {
        ["--bare-window"] = () =>
        {
            using var window = new GameWindow("Bench", (1280, 720));
            window.Gl.Clear(ClearBufferMask.ColorBufferBit);
            window.Show();
        },
        ["--first-frame"] = () =>
        {
            var splash = new Splash(AssetFolder.Find());
            using var window = new GameWindow("Bench", (1280, 720));
            splash.Show(window);
        },
    };

    public static string FirstFrame()
    {
        var script = Path.GetTempFileName();
        var data = Directory.CreateTempSubdirectory("dorvane-start-").FullName;
        var bare = double.MaxValue;
        var first = double.MaxValue;
        var live = double.MaxValue;
        for (var i = 0; i < Runs; i++)
        {
            bare = Math.Min(bare, Time("Dorvane.Bench", "--bare-window"));
            first = Math.Min(first, Time("Dorvane.Bench", "--first-frame"));
            live = Math.Min(live, Time("Dorvane", "--script=" + script, "--data=" + data));
        }
        File.Delete(script);
        Directory.Delete(data, recursive: true);
        return $"{first / bare:0.0} x a bare window (at most 1.3): {first:0} ms against {bare:0} ms; the game moves after {live:0} ms";
    }

    /// <summary>
    /// Runs a program and returns how many milliseconds it took. The game gets an empty script, so it ends after one
    /// frame. Everything is drawn in memory, so no display is needed.
    /// </summary>
    private static double Time(string program, params string[] words)
    {
        var start = Stopwatch.GetTimestamp();
        var info = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, program), words)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["SDL_VIDEO_DRIVER"] = "offscreen" },
        };
        using var process = Process.Start(info)!;
        process.ErrorDataReceived += (_, _) => { };
        process.BeginErrorReadLine();
        process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"{program} ended with {process.ExitCode}.");
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
