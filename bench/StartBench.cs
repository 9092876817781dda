using System.Diagnostics;
using Dorvane.Desktop.Window;
using Silk.NET.OpenGL;

namespace Dorvane.Bench;

/// <summary>From the start of the process to the first frame, against a window of the same library that draws nothing.</summary>
public static class StartBench
{
    public const string BareWindow = "--bare-window";

    private const int Runs = 5;

    public static string FirstFrame()
    {
        var script = Path.GetTempFileName();
        var data = Directory.CreateTempSubdirectory("dorvane-start-").FullName;
        var folder = AppContext.BaseDirectory;
        double game = double.MaxValue, bare = double.MaxValue;
        for (var i = 0; i < Runs; i++)
        {
            bare = Math.Min(bare, Time(Path.Combine(folder, "Dorvane.Bench"), BareWindow));
            game = Math.Min(game, Time(Path.Combine(folder, "Dorvane"), "--script=" + script, "--data=" + data));
        }
        File.Delete(script);
        Directory.Delete(data, recursive: true);
        return $"{game / bare:0.0} x a bare window (at most 2): {game:0} ms against {bare:0} ms";
    }

    public static int ShowBareWindow()
    {
        using var window = new GameWindow("Bare", 1280, 720);
        window.Gl.Clear(ClearBufferMask.ColorBufferBit);
        window.Show();
        return 0;
    }

    /// <summary>An empty script ends the game right after its first frame. Everything is drawn in memory, so no display is needed.</summary>
    private static double Time(string program, params string[] words)
    {
        var start = Stopwatch.GetTimestamp();
        var info = new ProcessStartInfo(program, words) { RedirectStandardOutput = true, RedirectStandardError = true, Environment = { ["SDL_VIDEO_DRIVER"] = "offscreen" } };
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
