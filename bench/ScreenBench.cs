using System.Diagnostics;
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Desktop;
using Dorvane.Desktop.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;
using Dorvane.Engine.Widgets;

namespace Dorvane.Bench;

/// <summary>A betting table in full swing: 300 widgets, 120 of them labels of which some change, and 500 chips that move.</summary>
public static class ScreenBench
{
    private const int Frames = 200;

    public static string Table()
    {
        if (Offscreen.Missing is { } missing)
            return missing;
        var stage = new Stage(new HeadlessHost { Assets = new FolderAssets(AssetFolder.Find()) });
        for (var i = 0; i < 180; i++)
            Put(stage, i).Add(new Sprite { Name = i % 3 == 0 ? "button-blue" : "row", Size = new(120, 48) });
        Label[] labels = [.. Enumerable.Range(0, 120).Select(i => Put(stage, i).Add(new Label { Text = $"玩家 {i * 7919}", Style = TextStyles.Find("number")! }))];
        Node[] chips = [.. Enumerable.Range(0, 500).Select(i =>
        {
            var chip = Put(stage, i);
            chip.Add(new Sprite { Name = "knob", Size = new(24) });
            return chip;
        })];

        var (times, allocated, calls) = (new List<double>(), 0L, 0);
        Offscreen.Run(gl =>
        {
            using var canvas = new GlCanvas(gl);
            for (var frame = 0; frame < Frames; frame++)
            {
                var memory = GC.GetAllocatedBytesForCurrentThread();
                var start = Stopwatch.GetTimestamp();
                foreach (var chip in chips)
                    chip.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, frame * 0.1f);
                labels[frame % labels.Length].Write($"玩家 {frame % labels.Length * 7919}");
                stage.Step(1 / 60f);
                canvas.Begin(1280, 720);
                stage.Draw(canvas);
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                canvas.Flush();
                allocated = GC.GetAllocatedBytesForCurrentThread() - memory;
                calls = canvas.Calls;
            }
        });
        times.Sort();
        return $"{times[Frames / 2]:0.00} ms of our own a frame (at most 1), {calls} draw calls (at most 10), {allocated} bytes allocated (none)";
    }

    private static Node Put(Stage stage, int number) =>
        new("", stage.Windows) { Place = new(number * 0.7549f % 1 * 1200 - 600, number * 0.5698f % 1 * 640 - 320, 0) };
}
