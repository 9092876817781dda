using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Tests;

public class TouchTests
{
    private readonly Stage m_Stage = new(new HeadlessHost());
    private readonly List<string> m_Clicked = [];

    private Node Button(string name, Node parent, Vector2 at, float size = 100)
    {
        var node = new Node(name, parent) { Place = new(at, 0) };
        node.Add(new TouchArea { Box = Box.Around(default, new(size), new(0.5f)) }).Clicked += () => m_Clicked.Add(name);
        return node;
    }

    private void Touch(Vector2 from, Vector2 to)
    {
        m_Stage.Touches.Take(new(InputKind.Press, from));
        m_Stage.Touches.Take(new(InputKind.Move, to));
        m_Stage.Touches.Take(new(InputKind.Release, to));
        m_Stage.Step(0.02f);
    }

    private void Tap(float x, float y) => Touch(new(x, y), new(x, y));

    [Fact]
    public void The_topmost_area_takes_the_touch()
    {
        var low = new Node("Low", m_Stage.Windows);
        var high = new Node("High", m_Stage.Windows);
        high.SetNumber(0);
        low.Add(new Pane { Depth = 1 });
        high.Add(new Pane { Depth = 300 });
        Button("below", low, default);
        var above = Button("above", high, new(40, 0));

        Tap(10, 0);
        Tap(-30, 0);
        above.Shown = false;
        Tap(10, 0);
        Assert.Equal(["above", "below", "below"], m_Clicked);
    }

    [Fact]
    public void What_a_pane_clips_cannot_be_touched_and_what_no_window_wants_goes_to_the_scene()
    {
        var missed = new List<InputKind>();
        m_Stage.Touches.Missed += input => missed.Add(input.Kind);
        var list = new Node("List", m_Stage.Windows);
        list.Add(new Pane { Clip = new(-50, -20, 50, 20) });
        Button("row", list, default);

        Tap(0, 30);
        Assert.Empty(m_Clicked);
        Assert.Equal([InputKind.Press, InputKind.Move, InputKind.Release], missed);

        Tap(0, 10);
        Assert.Equal(["row"], m_Clicked);
    }

    [Fact]
    public void Dragging_a_button_in_a_list_moves_the_list_and_clicks_nothing()
    {
        var moved = Vector2.Zero;
        var list = Button("list", m_Stage.Windows, default, 400);
        var area = list.Need<TouchArea>();
        area.TakesDrags = true;
        area.Dragged += by => moved += by;
        Button("row", list, default);

        Touch(new(0, 0), new(0, 45));
        Assert.Equal(new Vector2(0, 45), moved);
        Assert.Empty(m_Clicked);

        Touch(new(0, 0), new(3, 3));
        Assert.Equal(["row"], m_Clicked);
    }
}
