/*
 * Tests how labels break, colour, shrink and cut their text, which characters the fonts offer, and
 * how much memory a label uses while it is drawn. Most tests add a label with Add and look at its
 * measured size or at the letters that a RecordingCanvas received. Lines turns those letters back
 * into lines of text. It draws the whole stage, so a test has to drop earlier labels before it
 * reads another one. The memory test draws on Nowhere instead, which keeps nothing.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Tests;

public class TextTests
{
    private readonly TestStage m_Test = Look.NewStage();

    private Label Add(string text, Vector2 size = default, bool wraps = false, TooLong tooLong = TooLong.Shrink) =>
        new Node("Label", m_Test.Stage.Windows).Add(new Label
        {
            Text = text,
            Size = size,
            Wraps = wraps,
            TooLong = tooLong,
        });

    private string[] Lines(Label label)
    {
        var canvas = new RecordingCanvas();
        m_Test.Stage.Draw(canvas);
        var height = label.Style.Size * label.Style.LineHeight;
        return
        [
            .. canvas
                .Pieces.GroupBy(piece => MathF.Round((label.Box.Top - piece.Box.Centre.Y) / height - 0.5f))
                .OrderBy(line => line.Key)
                .Select(line => string.Concat(line.Select(piece => piece.Name))),
        ];
    }

    /// <summary>
    /// The first row of Chinese shows that 65 units hold three such characters. The rows after it
    /// break earlier than that: a full stop or closing bracket may not begin a line, an opening
    /// bracket may not end one, and a Latin word stays whole. Only a word wider than the label is
    /// split, as the row of m shows. Four characters before a line feed become two and two, so that
    /// none is left alone. A no-break space holds its words together.
    /// </summary>
    [Theory]
    [InlineData("abc def ghi", 75, "abcdef|ghi")]
    [InlineData("abc def\u00a0ghi", 75, "abc|defghi")]
    [InlineData("abc def ghi jkl", 110, "abcdef|ghijkl")]
    [InlineData("深海里的猎人", 65, "深海里|的猎人")]
    [InlineData("深海里。猎人", 65, "深海|里。|猎人")]
    [InlineData("深海《里的》", 65, "深海|《里|的》")]
    [InlineData("得到hello了", 65, "得到|hello|了")]
    [InlineData("mmmmmmmm", 60, "mmm|mmm|mm")]
    [InlineData("一\n二", 100, "一|二")]
    [InlineData("深海里的\n猎人", 65, "深海|里的|猎人")]
    [InlineData("深海里，猎人来", 130, "深海里，|猎人来")]
    [InlineData("abc: def ghi", 90, "abc:|defghi")]
    [InlineData("abc, def ghi", 90, "abc,def|ghi")]
    public void Lines_break_where_readers_expect_it(string text, float width, string expected) =>
        Assert.Equal(expected.Split('|'), Lines(Add(text, new(width, 0), wraps: true)));

    [Fact]
    public void Marks_colour_their_part_and_take_no_room()
    {
        // Marks nest, and each [-] closes one of them, so the last character has the label's own
        // colour again. Eight digits include the opacity, where 80 is 128 of 255. [x] is no mark
        // and stays as text.
        var marked = Add("金[FF0000]币[00FF0080]不[-][-]足[x]");
        var width = marked.TextSize.X;

        var canvas = new RecordingCanvas();
        m_Test.Stage.Draw(canvas);
        Assert.Equal("金币不足[x]", canvas.Letters);
        Assert.Equal(new Colour(255, 0, 0), canvas.Pieces[1].Colour);
        Assert.Equal(new Colour(0, 255, 0, 128), canvas.Pieces[2].Colour);
        Assert.Equal(canvas.Pieces[0].Colour, canvas.Pieces[3].Colour);

        // A raw text shows its marks as letters, which makes it far wider. Without them it is as
        // wide as the marked text was.
        marked.IsRaw = true;
        Assert.True(marked.TextSize.X > width * 2);
        marked.Text = "金币不足[x]";
        Assert.Equal(width, marked.TextSize.X, 0.1f);
    }

    [Fact]
    public void A_text_too_long_for_its_label_shrinks_while_it_can_be_read_or_ends_in_an_ellipsis()
    {
        var slightly = Add("1,286,500 金币", new(120, 30));
        // One unit more than the width of 120 is let pass.
        Assert.True(slightly.TextSize.X <= 121 && !slightly.Overflows);

        var hopeless = Add("深海里的猎人今天捕到了一条大白鲨", new(120, 30));
        Assert.True(hopeless.Overflows);

        // A raw text is written by players, so nobody can check its length beforehand.
        hopeless.IsRaw = true;
        // Lines would mix the letters of this label with those of the other.
        slightly.Node.Drop();
        Assert.Equal(["深海里的猎人今…"], Lines(hopeless));
        hopeless.Node.Drop();
        // Cut keeps five characters where the raw text above kept seven in the same box, because
        // it doesn't shrink the letters first. A label that may be cut doesn't count as
        // overflowing.
        var cut = Add("深海里的猎人今天捕到了", new(120, 30), tooLong: TooLong.Cut);
        Assert.Equal(["深海里的猎…"], Lines(cut));
        Assert.False(cut.Overflows);
    }

    /// <summary>
    /// Simplified and traditional characters, the rarest ones in names, and letters that the font of the title face
    /// lacks.
    /// </summary>
    [Theory, InlineData(Face.Plain), InlineData(Face.Strong), InlineData(Face.Title), InlineData(Face.Win)]
    public void Every_face_has_every_character_of_names(Face face)
    {
        var font = m_Test.Stage.Gallery.Fonts[face];
        // A font answers with the glyph of the box for what it lacks, so any other glyph means
        // that the character is there. The text is taken rune by rune, since some of these
        // characters fill two chars.
        Assert.All("龍門黃鑫淼堃喆翀镕煊彧頔甯靉䶮㛃𬭎0aÄ￥".EnumerateRunes(), rune =>
            Assert.NotEqual(font.Find('□'), font.Find(rune.Value))
        );
    }

    [Fact]
    public void A_character_that_no_font_has_can_be_seen_but_one_that_only_joins_others_cannot()
    {
        var font = m_Test.Stage.Gallery.Fonts[Face.Strong];
        Assert.Equal(font.Find('□'), font.Find(0x10ff00));
        Assert.Equal(0, font.Find(0xfe0f).Advance);
    }

    /// <summary>
    /// Compares the bytes that this thread allocates in 100 frames. The same text again must cost
    /// nothing, and a changing text must cost just what building the bare strings costs.
    /// </summary>
    [Fact]
    public void A_label_allocates_no_more_than_its_new_texts()
    {
        var label = Add("还剩 10 秒");
        var canvas = new Nowhere();
        void Frame(int seconds)
        {
            label.Write($"还剩 {seconds} 秒");
            m_Test.Stage.Draw(canvas);
        }
        // These frames let whatever is set up only once happen before the measuring starts.
        for (var i = 0; i < 100; i++)
            Frame(10);

        long Allocated(Action<int> act)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++)
                act(i);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Assert.Equal(0, Allocated(_ => Frame(10)));

        // This run isn't measured: it shows each number from 0 to 99 once, so that first uses
        // don't count in the comparison. It ends at 99, so the measured run, which begins at 0,
        // has a new text in every frame.
        Allocated(Frame);
        Assert.Equal(Allocated(static seconds => _ = $"还剩 {seconds} 秒"), Allocated(Frame));
    }

    /// <summary>
    /// Ignores whatever is drawn and allocates nothing, so that the measured bytes come from the
    /// label and the stage alone.
    /// </summary>
    private sealed class Nowhere : ICanvas
    {
        public float Scale => 1;

        public int Age => 1;

        public bool Has(Picture letter, Colour top, Colour bottom, Ink ink, Colour outline) => true;

        public void Place(in Matrix3x2 space) { }

        public void Quad(
            Picture picture,
            in Box box,
            in Part part,
            Colour top,
            Colour bottom,
            Ink ink = Ink.Plain,
            Colour outline = default
        )
        { }

        public void Shape(Picture picture, ReadOnlySpan<Corner> corners, Colour colour, Ink ink = Ink.Plain) { }

        public void Body(Relief body, in Matrix4x4 world, in ReliefPose pose, in Wash wash) { }

        public void Scene(in Box box, Action<ICanvas> draw) { }

        public void PushClip(in Box box) { }

        public void PopClip() { }

        public void PushAlpha(float alpha) { }

        public void PopAlpha() { }
    }
}
