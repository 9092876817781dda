/*
 * Tests who gets a press, drag or release, and above all which quick presses are ignored because
 * something else has just appeared under the pointer. Button puts a square touch area on a node
 * and logs its clicks by name in m_Clicked, while the Missed event tells what no area took. Touch,
 * Tap and Pause move the stage on in frames of 0.02 seconds unless told otherwise. The outcome
 * often depends on the number of these frames, so changing a pause or the step can turn a test
 * around.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Tests;

public class TouchTests
{
    private readonly Stage m_Stage = new(new HeadlessHost());
    private readonly List<string> m_Clicked = [];

    /// <summary>
    /// The square is centred on the node, so the usual size of 100 reaches 50 units to each side.
    /// </summary>
    private Node Button(string name, Node parent, Vector2 at, float size = 100)
    {
        var node = new Node(name, parent) { Place = new(at, 0) };
        node.Add(new TouchArea { Box = Box.Around(default, new(size), new(0.5f)) }).Clicked += () =>
            m_Clicked.Add(name);
        return node;
    }

    /// <summary>
    /// Gives the press, the move and the release within one frame. Each touch therefore costs 0.02
    /// seconds, which adds to the pauses around it.
    /// </summary>
    private void Touch(Vector2 from, Vector2 to)
    {
        m_Stage.Touches.Take(new(InputKind.Press, from));
        m_Stage.Touches.Take(new(InputKind.Move, to));
        m_Stage.Touches.Take(new(InputKind.Release, to));
        m_Stage.Step(0.02f);
    }

    private void Tap(float x, float y) => Touch(new(x, y), new(x, y));

    private void Pause(int frames, float seconds = 0.02f)
    {
        while (frames-- > 0)
            m_Stage.Step(seconds);
    }

    [Fact]
    public void The_topmost_area_takes_the_touch()
    {
        // The area of "above" reaches from -10 to 90 and that of "below" from -50 to 50. Both lie
        // under x = 10, where the greater Depth decides, but only "below" lies under x = -30.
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

        // This point is inside the button, which reaches up to 50, but outside the clip, which
        // ends at 20.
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

        // The list gets the full 45 units, including the part that passed before the touch was
        // known to be a drag. The move by (3, 3) below is too short for a drag and stays a click
        // on the row.
        Touch(new(0, 0), new(0, 45));
        Assert.Equal(new Vector2(0, 45), moved);
        Assert.Empty(m_Clicked);

        Touch(new(0, 0), new(3, 3));
        Assert.Equal(["row"], m_Clicked);
    }

    /// <summary>
    /// The tile lies above the field and closes when clicked, so a second press nearby would hit
    /// the field by accident. It is ignored after 16 frames, or 0.32 seconds, and heard after 21,
    /// or 0.42 seconds. One frame of 30 seconds isn't enough either: a long frame must not use up
    /// the time in which the player could have seen the change.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(16, 0.02f, false)]
    [InlineData(1, 30, false)]
    [InlineData(21, 0.02f, true)]
    public void A_second_press_is_meant_for_what_the_first_one_met(int frames, float seconds, bool isHeard)
    {
        var shots = 0;
        m_Stage.Touches.Missed += input => shots += input.Kind == InputKind.Press ? 1 : 0;
        var field = Button("field", m_Stage.Windows, default);
        var tile = Button("tile", m_Stage.Windows, default);
        field.OnClick(() => field.Shown = false);
        tile.OnClick(() => tile.Shown = false);

        Tap(0, 0);
        Pause(frames, seconds);
        Tap(5, 5);
        Assert.Equal(isHeard ? ["tile", "field"] : ["tile"], m_Clicked);

        // After the last button has closed, only the sea is left under the pointer.
        Pause(50);
        if (!isHeard)
            Tap(0, 0);
        // The same waiting time protects the empty sea: the press counts as a shot only in the
        // case in which the field heard it too.
        Pause(frames, seconds);
        Tap(0, 0);
        Assert.Equal((isHeard ? 1 : 0, 2), (shots, m_Clicked.Count));
    }

    /// <summary>
    /// Here the first press is long past, and the field opens just before the second one. The press
    /// is ignored after 10 frames and heard after 16, which is sooner than after a click that
    /// changed something. A press 20 units away from the first is heard after a single frame.
    /// </summary>
    [Theory]
    [InlineData(10, 0, false)]
    [InlineData(16, 0, true)]
    [InlineData(1, 20, true)]
    public void Who_presses_again_since_nothing_happens_does_not_meet_what_opens_just_then(
        int frames,
        float x,
        bool isHeard
    )
    {
        Button("tile", m_Stage.Windows, default);
        Tap(0, 0);
        Pause(100);
        Button("field", m_Stage.Windows, default);
        Pause(frames);
        Tap(x, 0);
        Assert.Equal(isHeard ? ["tile", "field"] : ["tile"], m_Clicked);
    }

    [Fact]
    public void The_next_question_in_the_same_box_takes_no_second_press()
    {
        var box = Button("box", m_Stage.Windows, default);
        // Hiding and showing the box makes it count as newly opened, even though it is the same
        // node.
        box.OnClick(() =>
        {
            box.Shown = false;
            box.Shown = true;
        });
        Tap(0, 0);
        Tap(0, 0);
        Assert.Single(m_Clicked);
    }

    [Fact]
    public void Quick_presses_all_count_as_long_as_the_same_lies_there()
    {
        // Plus ends at 50 and minus begins at 51, so they don't overlap, and going back and forth
        // between them needs no pause.
        Button("plus", m_Stage.Windows, default);
        Button("minus", m_Stage.Windows, new(101, 0));
        foreach (var x in (ReadOnlySpan<int>)[0, 0, 0, 101, 0])
            Tap(x, 0);
        Assert.Equal(["plus", "plus", "plus", "minus", "plus"], m_Clicked);

        // The same goes for drags, although a different row is under the pointer each time.
        var list = Button("list", m_Stage.Windows, default, 400);
        var area = list.Need<TouchArea>();
        area.TakesDrags = true;
        Node[] rows = [Button("row", list, default, 40), Button("row", list, new(0, -45), 40)];
        area.Dragged += by => Array.ForEach(rows, row => row.Place += new Vector3(by, 0));
        // The list has just opened over the buttons, so the first drag has to wait until presses
        // are heard there.
        Pause(50);
        // This drag moves the second row from -45 to 0, so the next drag starts on that row. It
        // still counts, and the first row ends at 45 + 45 = 90.
        Touch(new(0, 0), new(0, 45));
        Touch(new(0, 0), new(0, 45));
        Assert.Equal(new Vector3(0, 90, 0), rows[0].Place);
    }

    [Fact]
    public void Whoever_shoots_on_where_a_window_has_opened_is_heard_there_after_a_second()
    {
        var shots = 0;
        m_Stage.Touches.Missed += input => shots += input.Kind == InputKind.Press ? 1 : 0;
        // One shot takes 10 frames, or 0.2 seconds.
        void Shoot()
        {
            Tap(0, 0);
            Pause(9);
        }
        for (var i = 0; i < 12; i++)
            Shoot();
        Button("offer", m_Stage.Windows, default);
        // These four presses fall within the first 0.6 seconds of the offer and go nowhere: they
        // are neither shots nor clicks. At least one of the two after them, at about 0.8 and 1
        // second, has to reach the offer.
        for (var i = 0; i < 4; i++)
            Shoot();
        Assert.Equal((12, 0), (shots, m_Clicked.Count));
        Shoot();
        Shoot();
        Assert.Equal("offer", m_Clicked[0]);
    }

    [Fact]
    public void A_click_counts_only_if_nothing_else_has_come_under_the_finger()
    {
        var tile = Button("tile", m_Stage.Windows, default);
        // Runs the given change between press and release, then waits a second so that the next
        // press is heard again.
        void Click(Action meanwhile)
        {
            m_Stage.Touches.Take(new(InputKind.Press));
            m_Stage.Step(0.02f);
            meanwhile();
            m_Stage.Touches.Take(new(InputKind.Release));
            Pause(50);
        }
        // A child of the pressed button belongs to it, so the click still goes to the tile. Hiding
        // and showing the tile again, or a new window on top, cancels the click.
        Click(() => Button("mark on it", tile, default, 20));
        Assert.Equal(["tile"], m_Clicked);
        Click(() =>
        {
            tile.Shown = false;
            tile.Shown = true;
        });
        Click(() => Button("window", m_Stage.Windows, default));
        Assert.Equal(["tile"], m_Clicked);
    }

    [Fact]
    public void A_player_who_goes_elsewhere_holds_nothing_any_more()
    {
        var held = new List<bool>();
        Button("field", m_Stage.Windows, default).Need<TouchArea>().Pressed += held.Add;
        m_Stage.Touches.Missed += input => held.Add(input.Kind == InputKind.Press);

        // The first place is on the button and the second beside it, so the same rule is checked
        // for Pressed and for Missed. LetGo has to report the release by itself; if the later one
        // were reported as well, the list would hold an extra false.
        foreach (var at in (ReadOnlySpan<Vector2>)[default, new(200, 0)])
        {
            m_Stage.Touches.Take(new(InputKind.Press, at));
            m_Stage.Touches.LetGo();
            m_Stage.Step(0.02f);
            // The player returns and releases the pointer, but the button was already released when he left.
            m_Stage.Touches.Take(new(InputKind.Release, at));
            m_Stage.Step(0.02f);
        }
        Assert.Equal([true, false, true, false], held);
        Assert.Empty(m_Clicked);
    }
}
