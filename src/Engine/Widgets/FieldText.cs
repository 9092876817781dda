using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Shows the text of the <see cref="TextField"/> on the same node, with caret and selection. Scrolls a long text so
/// that the caret stays visible.
/// </summary>
public sealed class FieldText : Widget
{
    private const float Edge = 14;
    private const float CaretWidth = 2;
    private static readonly Colour m_Selection = new(70, 140, 230, 170);
    private static readonly Colour m_Hint = new(150, 175, 215);

    private Label m_Label = NewLabel();
    private float m_Hidden;

    private TextStyle Style => m_Label.Style;

    /// <summary>
    /// Index of the caret position nearest to <paramref name="x"/>, which is in the node's own units.
    /// </summary>
    internal int CharacterAt(float x)
    {
        var text = Node.Need<TextField>().Shown;
        var left = Box.Left + Edge - m_Hidden;
        var place = 0;
        while (place < text.Length && left + (Width(text, place) + Width(text, place + 1)) / 2 < x)
            place++;
        return place;
    }

    protected override void Copied() => m_Label = NewLabel();

    protected internal override void Draw(ICanvas canvas)
    {
        var field = Node.Need<TextField>();
        var text = field.Shown;
        var inner = Box.Grow(-Edge);
        var caret = Width(text, field.Caret);
        m_Hidden = Math.Clamp(
            m_Hidden,
            Math.Max(0, caret + CaretWidth - inner.Width),
            Math.Min(caret, Math.Max(0, Width(text, text.Length) + CaretWidth - inner.Width))
        );
        // The text starts on a whole pixel, as the label's letters do.
        var start = MathF.Round((inner.Left - m_Hidden) * canvas.Scale) / canvas.Scale;

        var space = WindowTree.Space(Node);
        canvas.PushClip((Box with { Left = inner.Left - CaretWidth, Right = inner.Right + CaretWidth }).Through(space));
        try
        {
            canvas.Place(Matrix3x2.CreateTranslation(start, 0) * space);
            if (field.HasFocus)
                Mark(canvas, text, field.Selected, Style.Size * 1.3f, 0, m_Selection);

            m_Label.Node = Node;
            m_Label.Text = text.Length > 0 ? text : field.Hint;
            m_Label.Colour = text.Length > 0 ? Colour.White : m_Hint;
            m_Label.Draw(canvas);

            if (field.HasFocus)
            {
                Mark(canvas, text, field.Unfinished, CaretWidth, -Style.Size * 0.6f, Colour.White);
                if (field.IsCaretLit)
                    Fill(
                        canvas,
                        Box.Around(new(caret, 0), new(CaretWidth, Style.Size * 1.2f), new(0, 0.5f)),
                        Colour.White
                    );
                // Tells the input method where the caret is, since it shows its candidates there.
                Node.Stage!.Host.Typing.Place(Box.Through(space), start - Box.Left + caret);
            }
        }
        finally
        {
            canvas.PopClip();
        }
    }

    private static Label NewLabel() =>
        new()
        {
            IsRaw = true,
            TooLong = TooLong.Show,
            Pivot = new(0, 0.5f),
        };

    private float Width(string text, int length) =>
        Node.Stage!.Gallery.Fonts[Style.Face].Measure(text.AsSpan(0, Math.Min(length, text.Length))) * Style.Size;

    private void Mark(ICanvas canvas, string text, Range part, float height, float middle, Colour colour)
    {
        float from = Width(text, part.Start.Value),
            to = Width(text, part.End.Value);
        if (to > from)
            Fill(canvas, new(from, middle - height / 2, to, middle + height / 2), colour);
    }

    private void Fill(ICanvas canvas, in Box box, Colour colour) =>
        canvas.Quad(Node.Stage!.Gallery.Find("solid"), box, Part.Whole, colour, colour);
}
