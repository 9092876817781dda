/*
 * Tests how layout files become nodes and how classes are tied to them. LayoutReader turns XML
 * into a template, Lookup.Bind fills the fields marked with At, and LayoutCheck compares a class
 * with its layout without opening the window. The Shop layout serves both a class that fits it and
 * one that doesn't. The remaining tests use small layouts of their own, or the page Look/Gallery.
 */
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Tests;

public class LayoutTests
{
    /// <summary>
    /// Children count from 0: close is 0, the list 1, Price 2 and the row 3. The n of Price states
    /// its number, and the reader refuses the file if it is wrong. Both the paths in ShopWindow and
    /// the line numbers in the check's test depend on this order.
    /// </summary>
    private const string Shop = """
        <window name="ReCharge" size="900x560">
          <close/>
          <list name="PayList" row="Item" size="820x360">
            <label name="PayChannel"/>
            <button name="BuyBtn" text="key:Buy"/>
          </list>
          <label name="Price" n="2" style="gold"/>
          <row>
            <tick name="Line{0}" repeat="0..3"/>
          </row>
        </window>
        """;

    private readonly TestStage m_Test = Look.NewStage();

    [Layout("Shop/", "ReCharge")]
    private sealed class ShopWindow
    {
        /// <summary>
        /// A path may be empty for the window itself, use names, or use numbers: 1/1 is child 1 of
        /// the list. With a count of 4, Line{0} stands for Line0 to Line3, which repeat makes
        /// because its range includes both ends.
        /// </summary>
        [At("")] public Node Root = null!;
        [At("Price")] public Label Price = null!;
        [At("1/1")] public Grid Rows = null!;
        [At("3/Line{0}", 4)] public CheckBox[] Lines = null!;
    }

    /// <summary>
    /// Both fields are wrong on purpose: the first names a node that has no Slider, the second a
    /// child that Price doesn't have.
    /// </summary>
    [Layout("Shop/", "ReCharge")]
    private sealed class WrongWindow
    {
        [At("PayList/Grid")] private readonly Slider m_Slider = null!;
        [At("Price/Icon")] private readonly Sprite m_Icon = null!;

        public bool IsBound => (m_Slider, m_Icon) is not (null, null);
    }

    [Fact]
    public void A_window_is_a_list_of_what_it_holds()
    {
        // Words translates the part after "key:", so the button says "Buy!" in each row.
        var shop = m_Test.Open(Shop, reader => reader.Words = key => key + "!");
        var window = new ShopWindow();
        Lookup.Bind(window, shop);

        Assert.Equal((shop, "Line3"), (window.Root, window.Lines[3].Node.Name));
        window.Rows.Fill(["a", "b"], (row, name) => row.SetText("PayChannel", name));
        Assert.Equal(["a", "Buy!", "b", "Buy!"], m_Test.Texts("PayList"));

        // The list's row fills the width of the list, and the Price label is between the list and the row of check
        // boxes.
        var row = window.Rows.Node[1].Need<Widget>();
        var price = window.Price;
        Assert.Equal((820 - 2 * 8 - 12, 64), (row.Size.X, row.Size.Y));
        Assert.Equal((820, 29), (price.Size.X, price.Size.Y));
        // Y grows upwards. Price has to be more than 180, half the list's height of 360, below the
        // middle of the list.
        Assert.True(
            price.Node.Place.Y < shop.Find("PayList")!.Place.Y - 180
                && price.Node.Place.Y > window.Lines[0].Node.Parent!.Place.Y
        );
    }

    /// <summary>
    /// The line breaks in the samples put the mistake on a known line, counted from 1. Just the
    /// start of the message is compared, so lists of valid names may grow, and for the broken XML
    /// only the place is fixed. In the case with two buttons, the row has 220 units and they need
    /// 328, hence 108 more.
    /// </summary>
    [Theory]
    [InlineData("<window size='900x560'>\n<buton/></window>", "test.xml(2): there is no kind buton")]
    [InlineData("<window size='900x560'>\n\n<label txt='a'/></window>", "test.xml(3): label has no attribute txt")]
    [InlineData("<window size='900x560'><label/>\n<label n='2'/></window>", "test.xml(2): this is child 1, not 2")]
    [InlineData(
        "<window size='900x560'>\n<label style='golden'/></window>",
        "test.xml(2): there is no text style golden, only"
    )]
    [InlineData("<window size='900'/>", "test.xml(1): size is two numbers with \"x\" between them, not \"900\"")]
    [InlineData(
        "<window size='300x200'>\n<row><button/><button/></row></window>",
        "test.xml(2): its children need 108 units more than the 220 there are"
    )]
    [InlineData("<window size='900x560'>\n<label", "test.xml(2): ")]
    public void A_mistake_is_named_with_its_file_and_line(string xml, string message) =>
        Assert.StartsWith(message, Assert.Throws<LayoutFault>(() => m_Test.Open(xml)).Message);

    [Fact]
    public void Each_copy_of_a_template_speaks_the_language_of_the_moment_and_carries_its_own_components()
    {
        var language = "en";
        // The delegate reads the variable language whenever it is called. The template is read
        // under "en" and copied under "zh", so "Buy-zh" proves that words are looked up for the
        // copy.
        var reader = new LayoutReader(m_Test.Stage) { Words = key => $"{key}-{language}" };
        // Adds an attribute to the reader. Its value reaches the factory as plain text, so Hint
        // gets "2" as a string.
        reader.Register("after", seconds => new Hint(seconds));
        var template = reader.Read(
            new MemoryStream("<node><label text='key:Buy' after='2'/></node>"u8.ToArray()),
            "test.xml"
        );

        language = "zh";
        var copy = template.CopyUnder(m_Test.Stage.Windows);
        Assert.Equal("Buy-zh", copy[0].Need<Label>().Text);
        Assert.Equal("2", copy[0].Need<Hint>().Seconds);
    }

    [Fact]
    public void A_check_lists_all_that_a_window_would_miss()
    {
        var shop = Shop.Replace("<close/>", "<close/>\n<sprite sprite='Icons/nowhere' at='0,0'/>")
            .Replace("n=\"2\"", "");
        var stage = new Stage(new HeadlessHost { Assets = new WithFile("Shop/ReCharge.xml", shop) });

        // The order counts: first the fields that find nothing, then the missing picture. The
        // second message ends after "only " because Price has no children to name.
        string[] expected =
        [
            "Shop/ReCharge.xml(4): WrongWindow.m_Slider wants a Slider, but ReCharge/PayList/Grid has Sprite, Grid",
            "Shop/ReCharge.xml(8): WrongWindow.m_Icon looks for \"Price/Icon\", but ReCharge/Price has no \"Icon\", only ",
            "Shop/ReCharge.xml(3): there is no picture Icons/nowhere",
        ];
        Assert.Equal(expected, new LayoutCheck(new(stage), stage.Gallery).Of(typeof(WrongWindow)));
    }

    /// <summary>Look/Gallery is a page that shows every style, so it is enough to check this one.</summary>
    [Fact]
    public void All_styles_find_their_pictures_and_hold_their_texts()
    {
        var reader = new LayoutReader(m_Test.Stage);
        Assert.Empty(new LayoutCheck(reader, m_Test.Stage.Gallery).Of("Look/Gallery"));

        var page = reader.Open("Look/Gallery")!.CopyUnder(m_Test.Stage.Windows);
        // Drawing comes before the look at Unknown, so that pictures asked for while drawing count
        // too.
        m_Test.Stage.Draw(new RecordingCanvas());
        Assert.Empty(m_Test.Stage.Gallery.Unknown);
        Assert.Empty(
            page.All<Label>().Where(label => label.Node.Visible && label.Overflows).Select(label => label.Text)
        );
    }

    private sealed class Hint(string seconds) : Component
    {
        public string Seconds => seconds;
    }

    /// <summary>
    /// Serves one layout from memory and leaves the other paths to the real assets, so styles and
    /// pictures are still found.
    /// </summary>
    private sealed class WithFile(string path, string text) : IAssets
    {
        public Stream? Open(string asked) =>
            asked == path ? new MemoryStream(System.Text.Encoding.UTF8.GetBytes(text)) : Look.Assets.Open(asked);

        /// <summary>
        /// Lists the real files and doesn't add the one from memory.
        /// </summary>
        public IReadOnlyList<string> List(string folder) => Look.Assets.List(folder);
    }
}
