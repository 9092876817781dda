/*
 * Tests lists of rows: Grid, which fills and reuses them, the scrolling around it, ScrollArea for
 * a long text, and the pool UsedScrollView. The constructor opens one list for each test and takes
 * its Grid, which Fill loads with numbered rows. The expected distances follow from the sizes in
 * that layout, so a change there changes the numbers in the tests.
 */
using Dorvane.Engine.Headless;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Tests;

public class ListTests
{
    private const string List =
        "<list name='List' size='300x216' high='42'><label name='Name'/><button name='Buy' size='80x40'/></list>";

    private readonly TestStage m_Test = Look.NewStage();
    private readonly Node m_List;
    private readonly Grid m_Grid;

    public ListTests()
    {
        m_List = m_Test.Open(List);
        m_Grid = m_List.At("Grid").Need<Grid>();
    }

    /// <summary>
    /// How far the list is scrolled. At rest the grid is at 100, which is half the list's height,
    /// 108, less the margin of 8.
    /// </summary>
    private float Offset => m_Grid.Node.Place.Y - 100;

    private void Fill(int count) =>
        m_Grid.Fill(Enumerable.Range(0, count).ToList(), (row, number) => row.SetText("Name", $"{number}"));

    [Fact]
    public void Rows_are_used_again()
    {
        Fill(5);
        var third = m_Grid.Node[2];
        // The three rows left over are hidden, not destroyed: Texts skips them, and the next Fill
        // gets the same third node back.
        Fill(2);
        Assert.Equal(["0", "1"], m_Test.Texts("List"));
        Fill(4);
        Assert.Equal(third, m_Grid.Node[2]);
        Assert.Equal(["0", "1", "2", "3"], m_Test.Texts("List"));
    }

    [Fact]
    public void A_row_that_is_filled_three_times_buys_once()
    {
        var bought = new List<string>();
        // Each Fill has to replace the click handler of a reused row. If it added one, a tap would
        // buy for Monday and Tuesday as well.
        foreach (var day in (string[])["Monday's", "Tuesday's", "Wednesday's"])
            m_Grid.Fill(["bread", "fish"], (row, thing) => row.OnClick("Buy", () => bought.Add($"{day} {thing}")));
        m_Test.Tap("List/Grid/1/Buy");
        Assert.Equal(["Wednesday's fish"], bought);
    }

    [Fact]
    public void A_grid_closes_the_gap_of_a_row_that_hides()
    {
        Fill(3);
        var place = m_Grid.Node[1].Place;
        m_Grid.Node[1].Shown = false;
        // The grid moves its rows during a step, not at the moment one hides.
        m_Test.Step();
        Assert.Equal(place, m_Grid.Node[2].Place);
    }

    [Fact]
    public void A_list_follows_the_finger_glides_on_and_stops_at_its_ends()
    {
        // Ten rows of height 42, nine gaps of 8 and a margin of 8 at both ends, in a list of height 216.
        const int farthest = 10 * 42 + 9 * 8 + 2 * 8 - 216;
        // The farthest offset is 420 + 72 + 16 - 216 = 292.
        Fill(10);
        // The drag starts on a button and must still move the list. Right after it, the offset is
        // about the finger's way; the glide comes during the next second.
        m_Test.Drag("List/Grid/2/Buy", new(0, 30), seconds: 0.3f);
        Assert.InRange(Offset, 30, 33);
        m_Test.Step(1);
        Assert.True(Offset > 35, "It did not glide.");

        // The quick pull would carry the list on beyond its end, where it has to stop.
        m_Test.Drag("List/Grid/3", new(0, 90), seconds: 0.05f);
        m_Test.Step(1);
        Assert.Equal(farthest, Offset, 0.1f);

        // One notch of the wheel goes back by 90, to 202.
        m_Test.Stage.Touches.Take(new(InputKind.Wheel, new(0, 1)));
        m_Test.Step(0.5f);
        Assert.Equal(farthest - 90, Offset, 0.1f);

        // Three rows need 3 * 42 + 2 * 8 + 2 * 8 = 158, less than the list's 216, so the old
        // offset must fall back to 0.
        Fill(3);
        m_Test.Step();
        Assert.Equal(0, Offset, 0.1f);
    }

    [Fact]
    public void A_long_text_scrolls_to_its_last_line()
    {
        var help = m_Test.Open(
            $"<scroll name='Help' size='200x100'><label text='{string.Concat(Enumerable.Repeat("深海里的猎人。", 40))}' align='top left'/></scroll>"
        );
        // Position 1 is the end of the text.
        help.Need<ScrollArea>().Position = 1;
        var text = help[0].Need<Label>();
        Assert.True(text.Size.Y > 500);
        // The area reaches from 50 to -50, and the text's lower edge stops 8 above the bottom.
        Assert.Equal(-50 + 8, help[0].Place.Y + text.Box.Bottom, 0.1f);
    }

    private sealed class Row : UsedScrollViewItem
    {
        /// <summary>
        /// Counts the rows made in the whole test run, as it is static. The 5 below holds as long
        /// as no other test makes a Row.
        /// </summary>
        public static int Made;

        public Node? BaseTrans { get; set; }

        public void InitItem(Node obj)
        {
            BaseTrans = obj;
            Made++;
        }

        public void PutBack() { }
    }

    [Fact]
    public void A_pool_makes_no_more_rows_than_were_ever_shown_at_once()
    {
        var view = new UsedScrollView<Row>();
        view.Init(m_List);
        foreach (var count in new[] { 5, 3, 5 })
        {
            // Clearing gives the rows back, so the round of 3 and the second round of 5 get by
            // with the first five.
            view.ClearScrollView();
            for (var i = 0; i < count; i++)
                view.GetItem().BaseTrans!.SetText("Name", $"{count}-{i}");
            view.ShowScrollView();
            Assert.Equal(Enumerable.Range(0, count).Select(i => $"{count}-{i}"), m_Test.Texts("List"));
        }
        Assert.Equal(5, Row.Made);

        // A second Init has to empty the grid, rows of the pool included.
        view.Init(m_List);
        Assert.Empty(m_Grid.Node.Children);
    }
}
