using System.Numerics;
using System.Runtime.CompilerServices;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Shows a text with colour marks. A label without a width or height of its own is as large as its text. The text is
/// laid out only when it, its style, frame or alignment, or the window's size has changed; otherwise, a frame costs no
/// more than drawing the letters.
/// </summary>
public sealed class Label : Widget
{
    private Letter[] m_Letters = [];

    /// <summary>How many of <see cref="m_Letters"/> are in use.</summary>
    private int m_LetterCount;

    /// <summary>The canvas's scale for which the letters were laid out; 0 if they must be laid out again.</summary>
    private float m_Scale;
    private string m_Text = "";
    private TextStyle m_Style = TextStyles.Plain;
    private TextFrame m_Frame;
    private Vector2 m_Align = new(0.5f);
    private Vector2 m_TextSize;
    private bool m_IsMeasured;
    private bool m_Overflows;

    /// <summary>The canvas's age and the label's look when the canvas could last draw all letters.</summary>
    private (int Age, Colour Colour, bool IsGrey) m_DrawableLook;

    /// <summary>The text, including its colour marks.</summary>
    public string Text
    {
        get => m_Text;
        set => Change(ref m_Text, value);
    }

    /// <summary>
    /// Returns the text for each new copy of the label, since the language may have changed since the template was
    /// made. Null if copies keep the template's text.
    /// </summary>
    public Func<string>? Source { get; set; }

    public TextStyle Style
    {
        get => m_Style;
        set => Change(ref m_Style, value);
    }

    /// <summary>Position of the text in the label: (0, 0) is the bottom left, (1, 1) the top right.</summary>
    public Vector2 Align
    {
        get => m_Align;
        set => Change(ref m_Align, value);
    }

    /// <summary>True to break long lines at the label's width.</summary>
    public bool Wraps
    {
        get => m_Frame.Wraps;
        set => Change(ref m_Frame, m_Frame with { Wraps = value });
    }

    /// <summary>True to show the text exactly as it is, square brackets included: for texts by players.</summary>
    public bool IsRaw
    {
        get => m_Frame.IsRaw;
        set => Change(ref m_Frame, m_Frame with { IsRaw = value });
    }

    public TooLong TooLong
    {
        get => m_Frame.TooLong;
        set => Change(ref m_Frame, m_Frame with { TooLong = value });
    }

    public override Vector2 Size
    {
        get
        {
            var width = m_Frame.Size.X > 0 ? m_Frame.Size.X : TextSize.X;
            var height = m_Frame.Size.Y > 0 ? m_Frame.Size.Y : TextSize.Y;
            return new(width, height);
        }
        set => Change(ref m_Frame, m_Frame with { Size = value });
    }

    /// <summary>Size of the text itself; zero until the label is on a stage.</summary>
    public Vector2 TextSize
    {
        get
        {
            Measure();
            return m_TextSize;
        }
    }

    /// <summary>True if the text extends beyond the label even after it was fitted.</summary>
    public bool Overflows
    {
        get
        {
            Measure();
            return m_Overflows;
        }
    }

    public bool IsGrey { get; set; }

    private Ink Ink => IsGrey ? Ink.Letter | Ink.Grey : Ink.Letter;

    /// <summary>
    /// Sets the text. For texts that are set in every frame: if the text is the same as before, nothing is allocated.
    /// </summary>
    public void Write(ref DefaultInterpolatedStringHandler text)
    {
        Write(text.Text);
        text.Clear();
    }

    public void Write(ReadOnlySpan<char> text)
    {
        if (!text.SequenceEqual(m_Text))
            Text = text.ToString();
    }

    protected override void Copied()
    {
        m_Letters = [];
        m_Scale = 0;
        m_IsMeasured = false;
        if (Source is not null)
            m_Text = Source();
    }

    protected internal override void Draw(ICanvas canvas)
    {
        if (m_Text.Length == 0)
            return;
        if (m_Scale != canvas.Scale)
            Arrange(canvas.Scale);

        if (!CanDrawAll(canvas))
            return;

        var box = Box;
        var corner = PixelGrid.Snap(Node, new(box.Left, box.Top), m_Scale);
        foreach (ref readonly var letter in m_Letters.AsSpan(0, m_LetterCount))
        {
            var letterBox = letter.Box.Move(by: corner);
            var tint = TintOf(letter);
            var top = letter.Top * tint;
            var bottom = letter.Bottom * tint;
            canvas.Quad(letter.Picture, letterBox, Part.Whole, top, bottom, Ink, m_Style.Outline);
        }
    }

    /// <summary>
    /// True if the canvas can draw all letters. Until then the label draws nothing, since a text with gaps could be
    /// misread. Once true, the result is remembered until the canvas drops letters or the label's text or look changes.
    /// </summary>
    private bool CanDrawAll(ICanvas canvas)
    {
        var look = (canvas.Age, Colour.WithAlpha(1), IsGrey);
        if (m_DrawableLook == look)
            return true;

        // Asks for all letters, even after a missing one: the canvas then starts to paint those that it lacks.
        var canDrawAll = true;
        foreach (ref readonly var letter in m_Letters.AsSpan(0, m_LetterCount))
        {
            var tint = TintOf(letter);
            var top = letter.Top * tint;
            var bottom = letter.Bottom * tint;
            canDrawAll &= canvas.Has(letter.Picture, top, bottom, Ink, m_Style.Outline);
        }
        if (canDrawAll)
            m_DrawableLook = look;
        return canDrawAll;
    }

    /// <summary>Letters with a colour mark keep their colour and only fade with the label.</summary>
    private Colour TintOf(in Letter letter) => letter.IsMarked ? Colour.White.WithAlpha(Colour.Alpha / 255f) : Colour;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        m_Scale = 0;
        m_IsMeasured = false;
    }

    private void Measure()
    {
        if (!m_IsMeasured && Node.Stage is { } stage)
            Measure(stage.Gallery.Text);
    }

    private void Measure(TextBlock block)
    {
        block.Set(m_Text, m_Style, m_Frame);
        m_TextSize = block.Size;
        m_Overflows = block.Overflows;
        m_IsMeasured = true;
    }

    /// <summary>
    /// Lays out the text: finds each letter's picture, colours and position relative to the label's upper left corner,
    /// on whole pixels.
    /// </summary>
    private void Arrange(float scale)
    {
        var gallery = Node.Stage!.Gallery;
        var block = gallery.Text;
        Measure(block);
        m_Scale = scale;
        m_DrawableLook = default;
        m_LetterCount = 0;
        if (m_Letters.Length < block.Spots.Length)
            m_Letters = new Letter[block.Spots.Length];

        // Positions are counted to the right and down from the label's upper left corner.
        var size = Size;
        var textTop = (size.Y - m_TextSize.Y) * (1 - m_Align.Y);
        foreach (ref readonly var spot in block.Spots)
        {
            var lineLeft = (size.X - block.Widths[spot.Line]) * m_Align.X;
            var lineMiddle = textTop + (spot.Line + 0.5f) * block.LineHeight;
            var baseLine = lineMiddle + TextStyles.BaseLine * block.LetterSize;
            var start = new Vector2(lineLeft + spot.X, baseLine) * scale;
            AddLetter(spot, start, gallery.Letters, block.LetterSize);
        }
    }

    /// <summary>Adds a letter, unless it is a space.</summary>
    /// <param name="start">Where the letter starts on its base line, in pixels from the label's upper left corner, with
    /// y down.</param>
    private void AddLetter(in TextBlock.Spot spot, Vector2 start, Letters pictures, float letterSize)
    {
        // Chinese characters start on whole pixels, others on quarters of a pixel.
        var isEastern = spot.Rune.Value >= LineBreaks.FirstOfEast;
        var pixel = isEastern ? MathF.Round(start.X) : MathF.Floor(start.X);
        var quarter = isEastern ? 0 : (int)((start.X - pixel) * 4);

        var letter = pictures.Get(spot.Glyph, spot.Rune, m_Style, letterSize, m_Scale, quarter);
        if (letter.Picture is null)
            return;

        // The edges of the letter's picture, in pixels with y down. The box is in units with y up.
        var left = (int)pixel + letter.Left;
        var right = left + letter.Width;
        var top = (int)MathF.Round(start.Y) + letter.Top;
        var bottom = top + letter.Height;
        var box = new Box(left / m_Scale, -bottom / m_Scale, right / m_Scale, -top / m_Scale);

        // The style's colours depend on the distance from the base line, as a fraction of the letter size.
        var sizeInPixels = letterSize * m_Scale;
        var topDistance = letter.Top / sizeInPixels;
        var bottomDistance = (letter.Top + letter.Height) / sizeInPixels;
        m_Letters[m_LetterCount] = new()
        {
            Picture = letter.Picture,
            Box = box,
            Top = spot.Colour ?? m_Style.ColourAt(topDistance),
            Bottom = spot.Colour ?? m_Style.ColourAt(bottomDistance),
            IsMarked = spot.Colour is not null,
        };
        m_LetterCount++;
    }

    /// <summary>
    /// A letter's picture, its box relative to the label's upper left corner, and the colours at its top and bottom.
    /// </summary>
    private struct Letter
    {
        public Picture Picture;
        public Box Box;
        public Colour Top;
        public Colour Bottom;
        public bool IsMarked;
    }
}
