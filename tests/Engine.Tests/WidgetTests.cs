/*
 * Tests the finished widgets with the project's own assets: buttons, windows, tabs, a slider and
 * sprites. Most tests open a small XML layout through Look, find a widget by name and use it
 * through the tap and drag helpers of the test stage. They then compare what its events wrote into
 * m_Seen, or what a RecordingCanvas received. A fault in a widget throws on the shared stage, so
 * the test that expects one builds a stage of its own.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Tests;

public class WidgetTests
{
    private readonly TestStage m_Test = Look.NewStage();
    private readonly List<string> m_Seen = [];

    [Fact]
    public void A_button_that_shrinks_under_the_finger_is_clicked_at_its_edge_too()
    {
        var clicks = 0;
        var touches = m_Test.Stage.Touches;
        m_Test
            .Open("<node size='400x200'><button name='Buy' text='Buy' size='200x60'/></node>")
            .At("Buy")
            .Need<PushButton>()
            .Clicked += () => clicks++;
        // The button reaches to (100, 30), so this point is just inside it at rest and outside
        // once it has shrunk. The step of 0.2 seconds gives it time to shrink before the release.
        touches.Take(new(InputKind.Press, new(99, 29)));
        m_Test.Step(0.2f);
        touches.Take(new(InputKind.Release, new(99, 29)));
        m_Test.Step();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_button_clicks_shows_it_and_rests_while_it_is_off_or_cooling()
    {
        var button = m_Test
            .Open("<node size='400x200'><button name='Buy' text='Buy' cool='2' sound='coin'/></node>")
            .At("Buy")
            .Need<PushButton>();
        button.Clicked += () => m_Seen.Add("bought");
        m_Test.Stage.Cued += m_Seen.Add;
        // This animation invites the player to press the button. The press has to end it.
        m_Test.Stage.Motions.Scale(button.Node, Vector3.One, new(1.1f), 1, new(Ease.Smooth, 0, Repeat.Swing));

        m_Test.Tap("Buy");
        // This tap falls into the two seconds of cooling, so it gives neither sound nor purchase.
        // The step after it lets the cooling end.
        m_Test.Tap("Buy");
        m_Test.Step(2);
        button.IsEnabled = false;
        m_Test.Tap("Buy");
        Assert.True(button.Node[0].Need<Label>().IsGrey);
        button.IsEnabled = true;
        m_Test.Tap("Buy");
        Assert.Equal(["coin", "bought", "coin", "bought"], m_Seen);

        m_Test.Stage.Touches.Take(new(InputKind.Press));
        m_Test.Step();
        // A new look given while the button is held has to appear in its pressed form at once.
        button.Look = "button-red";
        Assert.Equal("button-red-down", button.Node.Need<Sprite>().Name);
        // The release far outside the button must not click. Afterwards the scale has to be
        // exactly one, which also shows that the swinging motion didn't go on after the press.
        m_Test.Stage.Touches.Take(new(InputKind.Release, new(600, 300)));
        m_Test.Step(1);
        Assert.Equal(("button-red", Vector3.One), (button.Node.Need<Sprite>().Name, button.Node.Scale));
    }

    [Fact]
    public void What_lies_behind_a_window_cannot_be_tapped()
    {
        m_Test.Open("<node size='400x200'><button name='Below'/></node>");
        var above = m_Test.Open("<window size='200x100' pad='0'/>");
        Assert.Contains(
            "can't be touched",
            Assert.Throws<InvalidOperationException>(() => m_Test.Tap("Below")).Message
        );
        above.Drop();
        // Tap throws if the button can't be reached, so getting through this line is the check.
        m_Test.Tap("Below");
    }

    [Fact]
    public void One_of_a_choice_is_on()
    {
        var tabs = m_Test
            .Open("<tabs size='500x48'><tab name='A' on='yes'/><tab name='B'/><tab name='C'/></tabs>")
            .Need<Choice>();
        tabs.Changed += number => m_Seen.Add($"{number}");
        // The second tap on C changes nothing and raises no event, so three taps give two entries.
        foreach (var name in new[] { "C", "C", "B" })
            m_Test.Tap(name);
        Assert.Equal(["2", "1"], m_Seen);
        // Selecting from code changes the sprites but doesn't raise Changed, so the count stays at
        // two.
        tabs.Selected = 0;
        Assert.Equal("tab-on", tabs.Node[0].Need<Sprite>().Name);
        Assert.Equal("tab", tabs.Node[1].Need<Sprite>().Name);
        Assert.Equal(2, m_Seen.Count);
    }

    [Fact]
    public void A_slider_follows_the_finger_to_its_ends()
    {
        var slider = m_Test
            .Open("<node size='600x100'><slider name='Volume' size='400x40'/></node>")
            .At("Volume")
            .Need<Slider>();
        slider.Changed += value => m_Seen.Add($"{value:0.00}");
        m_Test.Tap("Volume");
        // Starting from the middle, 90 units to the right add a quarter, so the way from end to
        // end is about 360 units and not the full 400. The finger also rises 30 units, beyond the
        // slider's upper edge at 20, and still moves it.
        m_Test.Drag("Volume", new(90, 30));
        // This goes far past the end, where the value has to stop at 1.
        m_Test.Drag("Volume", new(900, 0));
        Assert.Equal(("0.50", "1.00"), (m_Seen[0], m_Seen[^1]));
        Assert.Contains("0.75", m_Seen);
    }

    /// <summary>
    /// The sprite reaches from -50 to 50 on both axes. A quarter from the left ends at x = -25, and
    /// one from the top begins at y = 25. The round fills start at the top centre, so a quarter
    /// covers the upper right or the upper left.
    /// </summary>
    [Theory]
    [InlineData(FillFrom.Left, 0.25f, -50, -50, -25, 50)]
    [InlineData(FillFrom.Top, 0.25f, -50, 25, 50, 50)]
    [InlineData(FillFrom.Clockwise, 0.25f, 0, 0, 50, 50)]
    [InlineData(FillFrom.Backwards, 0.25f, -50, 0, 0, 50)]
    public void A_picture_fills_up_from_its_side(
        FillFrom from,
        float fill,
        float left,
        float bottom,
        float right,
        float top
    )
    {
        m_Test
            .Open("<node/>")
            .Add(new Sprite
            {
                Name = "glow",
                Size = new(100),
                FillFrom = from,
                Fill = fill,
            });
        var canvas = new RecordingCanvas();
        m_Test.Stage.Draw(canvas);
        // Takes the outline around all pieces, so it doesn't matter in how many pieces the sprite
        // is drawn.
        var seen = new Vector4(
            canvas.Pieces.Min(static piece => piece.Box.Left),
            canvas.Pieces.Min(static piece => piece.Box.Bottom),
            canvas.Pieces.Max(static piece => piece.Box.Right),
            canvas.Pieces.Max(static piece => piece.Box.Top)
        );
        Assert.True(Vector4.Distance(new(left, bottom, right, top), seen) < 0.01f, seen.ToString());
    }

    [Fact]
    public void An_unknown_picture_shows_a_placeholder_and_is_remembered()
    {
        m_Test.Open("<node size='50x50' sprite='Icons/nowhere'/>");
        var canvas = new RecordingCanvas();
        m_Test.Stage.Draw(canvas);
        Assert.Equal("missing", canvas.Pieces.Single().Name);
        Assert.Equal("Icons/nowhere", m_Test.Stage.Gallery.Unknown.Single());
    }

    [Fact]
    public void What_cant_be_drawn_is_reported_once_and_hides_nothing_else()
    {
        // The handler that Look.NewStage adds to Failed would throw here, while this test wants to
        // collect the faults.
        var stage = new TestStage(Look.Assets);
        var faults = new List<string>();
        var canvas = new RecordingCanvas();
        stage.Stage.Failed += fault => faults.Add(fault.Message);
        var window = stage.Open(
            "<node alpha='0.5'><node name='Bad' size='9x9'/><node size='8x8' sprite='solid'/></node>"
        );
        window.Find("Bad")!.Add(new Broken());
        // The second drawing shows that the fault isn't reported again. It also shows that the
        // failure left no alpha behind on the canvas, which would make the good sprite fainter
        // than 0.5.
        stage.Stage.Draw(canvas);
        stage.Stage.Draw(canvas);
        Assert.Equal([0.5f], canvas.Pieces.Select(static piece => piece.Alpha).Distinct());
        Assert.Equal(["torn"], faults);
    }

    private sealed class Broken : Visual
    {
        protected override void Draw(ICanvas canvas) => throw new InvalidOperationException("torn");
    }
}
