using System.Numerics;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Headless;

/// <summary>
/// Controls a stage as a player would, through the pointer and the keyboard, so a test can't tap a button that is
/// covered.
/// A path such as "List/Grid/0/BuyBtn" may begin at any node below <see cref="Scene.Stage.Windows"/>. If several
/// visible nodes match, the topmost is used.
/// </summary>
public sealed class TestStage(Stage stage)
{
    /// <summary>Creates a new stage on a headless host.</summary>
    public TestStage(IAssets? assets = null)
        : this(new Stage(new HeadlessHost { Assets = assets ?? new FolderAssets(null) })) { }

    public Stage Stage => stage;

    public HeadlessHost Host => (HeadlessHost)stage.Host;

    /// <summary>Advances the stage and the host's clock, in frames of 1/60 s. 0 seconds is one frame.</summary>
    public void Step(float seconds = 0)
    {
        const float frame = 1 / 60f;
        // What rounding may leave of the time. It needs no frame of its own.
        const float tolerance = 0.0001f;
        do
        {
            var part = seconds > 0 ? Math.Min(frame, seconds) : frame;
            Host.Time.Step(TimeSpan.FromSeconds(part));
            stage.Step(part);
            seconds -= part;
        } while (seconds > tolerance);
    }

    public void Tap(string path)
    {
        var point = PointOf(path);
        stage.Touches.Take(new(InputKind.Press, point));
        stage.Touches.Take(new(InputKind.Release, point));
        Step();
    }

    /// <summary>Drags from the middle of a node by a distance in window units, and releases.</summary>
    public void Drag(string path, Vector2 by, float seconds = 0.1f)
    {
        const int moves = 6;
        var start = PointOf(path);
        stage.Touches.Take(new(InputKind.Press, start));
        for (var i = 1; i <= moves; i++)
        {
            var position = start + by * i / moves;
            stage.Touches.Take(new(InputKind.Move, position));
            Step(seconds / moves);
        }
        stage.Touches.Take(new(InputKind.Release, start + by));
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

    /// <summary>Returns the visible texts of a node and everything below it, without colour marks.</summary>
    public IReadOnlyList<string> Texts(string path) =>
        [
            .. Find(path)
                .All<Label>()
                .Where(label => label.Node.Visible && label.Text.Length > 0)
                .Select(label => ColourMarks.Strip(label.Text)),
        ];

    public Node Find(string path) => stage.Find(path) ?? throw new InvalidOperationException($"No {path} can be seen.");

    private Vector2 PointOf(string path)
    {
        var node = Find(path);
        var area = node.All<TouchArea>().FirstOrDefault();
        if (area is null)
            throw new InvalidOperationException($"{node.Path} takes no touches.");

        var box = area.Box ?? area.Node.Need<Widget>().Box;
        var point = Vector2.Transform(box.Centre, WindowTree.Space(area.Node));
        var top = stage.Under(point);
        if (top == area)
            return point;

        var cover = top?.Node.Path ?? "nothing";
        throw new InvalidOperationException($"{node.Path} can't be touched: {cover} lies there.");
    }
}
