using System.Numerics;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Headless;

/// <summary>
/// Plays with a stage as a person would: through the pointer and the keyboard, so that what is covered can't be tapped.
/// Paths such as "List/Grid/0/BuyBtn" begin at any node below the windows; the topmost that can be seen counts.
/// </summary>
public sealed class TestStage(Stage stage)
{
    /// <summary>A stage of its own, on a headless host.</summary>
    public TestStage(IAssets? assets = null) : this(new Stage(new HeadlessHost { Assets = assets ?? new FolderAssets(null) }))
    {
    }

    public Stage Stage => stage;

    public HeadlessHost Host => (HeadlessHost)stage.Host;

    /// <summary>Lets time pass, in frames of a sixtieth of a second, and on the host's clock too.</summary>
    public void Step(float seconds = 0)
    {
        const float frame = 1 / 60f;
        do
        {
            var part = seconds > 0 ? Math.Min(frame, seconds) : frame;
            Host.Time.Step(TimeSpan.FromSeconds(part));
            stage.Step(part);
            seconds -= part;
        }
        while (seconds > 0.0001f);
    }

    public void Tap(string path)
    {
        var at = PointOf(path);
        stage.Touches.Take(new(InputKind.Press, at));
        stage.Touches.Take(new(InputKind.Release, at));
        Step();
    }

    /// <summary>Pulls from the middle of a node, and lets go.</summary>
    public void Drag(string path, Vector2 by, float seconds = 0.1f)
    {
        const int moves = 6;
        var at = PointOf(path);
        stage.Touches.Take(new(InputKind.Press, at));
        for (var i = 1; i <= moves; i++)
        {
            stage.Touches.Take(new(InputKind.Move, at + by * i / moves));
            Step(seconds / moves);
        }
        stage.Touches.Take(new(InputKind.Release, at + by));
        Step();
    }

    public void Type(string text)
    {
        stage.Touches.Take(new(InputKind.Text, Text: text));
        Step();
    }

    public void Press(Key key, bool control = false, bool shift = false)
    {
        stage.Touches.Take(new(InputKind.Key, Key: key, Control: control, Shift: shift));
        Step();
    }

    /// <summary>The texts that can be seen from a node on down, as a player reads them.</summary>
    public IReadOnlyList<string> Texts(string path) =>
        [.. Find(path).All<Label>().Where(label => label.Node.Visible && label.Text.Length > 0).Select(label => ColourMarks.Strip(label.Text))];

    public Node Find(string path) =>
        stage.Find(path) ?? throw new InvalidOperationException($"No {path} can be seen.");

    private Vector2 PointOf(string path)
    {
        var node = Find(path);
        var area = node.All<TouchArea>().FirstOrDefault() ?? throw new InvalidOperationException($"{node.Path} takes no touches.");
        var box = area.Box ?? area.Node.Need<Widget>().Box;
        var at = Vector2.Transform(box.Centre, WindowTree.Space(area.Node));
        if (stage.Under(at) is var top && top != area)
            throw new InvalidOperationException($"{node.Path} can't be touched: {top?.Node.Path ?? "nothing"} lies there.");
        return at;
    }
}
