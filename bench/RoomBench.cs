using System.Diagnostics;
using System.Numerics;
using Dorvane.Desktop;
using Dorvane.Desktop.Drawing;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Bench;

/// <summary>A fish room as full as it gets: 60 creatures and 100 bullets before the sea.</summary>
public static class RoomBench
{
    private const int Creatures = 60, Bullets = 100, Frames = 120;

    public static string Frame()
    {
        if (Offscreen.Missing is { } missing)
            return missing;
        return $"light: {Run(isRich: false)} (at least 60 on software GL); rich: {Run(isRich: true)}";
    }

    private static string Run(bool isRich)
    {
        var assets = new FolderAssets(AssetFolder.Find());
        var stage = new Stage(new HeadlessHost { Assets = assets });
        stage.World.Add(new Backdrop { Picture = stage.Gallery.Find("sea-bright", new(Stage.Width, Stage.Height)) });
        var shoal = new Node("Shoal", stage.World);
        shoal.Add(new Shoal());
        var chance = new Random(3);
        Relief[] kinds = [.. assets.List("Look/Creatures").Where(file => file.EndsWith(".relief", StringComparison.Ordinal)).Select(file => Relief.Read(assets.Open(file)!))];
        Swimmer[] swimmers = [.. Enumerable.Range(0, Creatures).Select(i => Add(shoal, kinds[i % kinds.Length], i, chance))];
        for (var i = 0; i < Bullets; i++)
            new Node("Bullet", stage.Windows) { Place = new(chance.Next(-600, 600), chance.Next(-300, 300), 0) }.Add(new Sprite { Name = "glow", Size = new(24), IsLight = true });

        var (own, whole) = (new List<double>(), 0.0);
        Offscreen.Run(gl =>
        {
            using var canvas = new GlCanvas(gl) { IsRich = isRich };
            for (var frame = 0; frame < Frames; frame++)
            {
                if (frame == Frames / 2)
                    gl.Finish();
                var start = Stopwatch.GetTimestamp();
                foreach (var swimmer in swimmers)
                    swimmer.Advance(1 / 60f);
                canvas.Begin(1280, 720);
                stage.Draw(canvas);
                canvas.Flush();
                own.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                gl.Finish();
                if (frame >= Frames / 2)
                    whole += Stopwatch.GetElapsedTime(start).TotalSeconds;
            }
        });
        own.Sort();
        return $"{Frames / 2 / whole:0} frames/s, {own[Frames / 4]:0.0} ms until GL has it all";
    }

    private static Swimmer Add(Node shoal, Relief kind, int number, Random chance)
    {
        var depth = 500 + number * 6f;
        var node = new Node("Fish", shoal)
        {
            Place = Lens.ToWorld(new(chance.Next(-600, 600), chance.Next(-300, 300)), depth),
            Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, chance.NextSingle() - 0.5f + (number % 2 == 0 ? 0 : MathF.PI)),
            Scale = new(16 + number % 30 * 3),
        };
        return node.Add(new Swimmer(kind) { Start = chance.NextSingle() * 5 });
    }
}
