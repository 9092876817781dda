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
    private Ink[] m_Letters = [];
    private int m_Count;
    private float m_Scale;
    private string m_Text = "";
    private TextStyle m_Style = TextStyles.Plain;
    private TextFrame m_Frame;
    private Vector2 m_Align = new(0.5f);
    private Vector2 m_Measured;
    private bool m_IsMeasured;
    private bool m_Overflows;
    private (int Age, Colour Colour, bool IsGrey) m_Whole;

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
        get => new(m_Frame.Size.X > 0 ? m_Frame.Size.X : TextSize.X, m_Frame.Size.Y > 0 ? m_Frame.Size.Y : TextSize.Y);
        set => Change(ref m_Frame, m_Frame with { Size = value });
    }

    /// <summary>Size of the text itself; zero until the label is on a stage.</summary>
    public Vector2 TextSize
    {
        get
        {
            Measure();
            return m_Measured;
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

    private Drawing.Ink InkFlags => IsGrey ? Drawing.Ink.Letter | Drawing.Ink.Grey : Drawing.Ink.Letter;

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

        if (!IsWhole(canvas))
            return;

        var box = Box;
        var corner = PixelGrid.Snap(Node, new(box.Left, box.Top), m_Scale);
        foreach (ref readonly var letter in m_Letters.AsSpan(0, m_Count))
        {
            ref readonly var at = ref letter.Box;
            var tint = TintOf(letter);
            canvas.Quad(
                letter.Picture,
                new(corner.X + at.Left, corner.Y + at.Bottom, corner.X + at.Right, corner.Y + at.Top),
                Part.Whole,
                letter.Top * tint,
                letter.Bottom * tint,
                InkFlags,
                m_Style.Outline
            );
        }
    }

    /// <summary>
    /// True if the canvas can draw all letters. Until then the label draws nothing, since a text with gaps could be
    /// misread. Once true, the result is remembered until the canvas drops letters or the label's text or look changes.
    /// </summary>
    private bool IsWhole(ICanvas canvas)
    {
        var asked = (canvas.Age, Colour.WithAlpha(1), IsGrey);
        if (m_Whole == asked)
            return true;
        var isWhole = true;
        foreach (ref readonly var letter in m_Letters.AsSpan(0, m_Count))
            isWhole &= canvas.Has(
                letter.Picture, letter.Top * TintOf(letter), letter.Bottom * TintOf(letter), InkFlags, m_Style.Outline
            );
        if (isWhole)
            m_Whole = asked;
        return isWhole;
    }

    private Colour TintOf(in Ink letter) => letter.IsMarked ? Colour.White.WithAlpha(Colour.Alpha / 255f) : Colour;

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
        m_Measured = block.Size;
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
        m_Whole = default;
        m_Count = 0;
        if (m_Letters.Length < block.Spots.Length)
            m_Letters = new Ink[block.Spots.Length];

        var size = Size;
        var letterSize = block.LetterSize;
        foreach (ref readonly var spot in block.Spots)
        {
            var x = (spot.X + (size.X - block.Widths[spot.Line]) * m_Align.X) * scale;
            var y =
                (
                    (size.Y - m_Measured.Y) * (1 - m_Align.Y)
                    + (spot.Line + 0.5f) * block.LineHeight
                    + TextStyles.BaseLine * letterSize
                ) * scale;
            var isEastern = spot.Rune.Value >= 0x2e80;
            var (left, quarter) = isEastern
                ? ((int)MathF.Round(x), 0)
                : ((int)MathF.Floor(x), (int)((x - MathF.Floor(x)) * 4));

            var letter = gallery.Letters.Get(spot.Glyph, spot.Rune, m_Style, letterSize, scale, quarter);
            if (letter.Picture is null)
                continue;
            left += letter.Left;
            var top = (int)MathF.Round(y) + letter.Top;
            m_Letters[m_Count++] = new()
            {
                Picture = letter.Picture,
                Box = new(left / scale, -(top + letter.Height) / scale, (left + letter.Width) / scale, -top / scale),
                Top = spot.Colour ?? m_Style.ColourAt(letter.Top / (letterSize * scale)),
                Bottom = spot.Colour ?? m_Style.ColourAt((letter.Top + letter.Height) / (letterSize * scale)),
                IsMarked = spot.Colour is not null,
            };
        }
    }

    private struct Ink
    {
        public Picture Picture;
        public Box Box;
        public Colour Top;
        public Colour Bottom;
        public bool IsMarked;
    }
}
