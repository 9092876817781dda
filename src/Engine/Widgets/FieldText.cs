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
    private const float Padding = 14;
    private const float CaretWidth = 2;
    private static readonly Colour m_SelectionColour = new(70, 140, 230, 170);
    private static readonly Colour m_HintColour = new(150, 175, 215);

    private Label m_Label = NewLabel();

    /// <summary>Width of the text that is scrolled out on the left side.</summary>
    private float m_ScrolledWidth;

    private TextStyle Style => m_Label.Style;

    /// <summary>
    /// Index of the caret position nearest to <paramref name="x"/>, which is in the node's own units.
    /// </summary>
    internal int CharacterAt(float x)
    {
        var text = Node.Need<TextField>().Shown;
        var left = Box.Left + Padding - m_ScrolledWidth;
        var index = 0;
        while (index < text.Length && MiddleOf(index) < x)
            index++;
        return index;

        float MiddleOf(int character)
        {
            var start = WidthBefore(text, character);
            var end = WidthBefore(text, character + 1);
            return left + (start + end) / 2;
        }
    }

    protected override void Copied() => m_Label = NewLabel();

    protected internal override void Draw(ICanvas canvas)
    {
        var field = Node.Need<TextField>();
        var text = field.Shown;
        var inner = Box.Grow(-Padding);
        var caretX = WidthBefore(text, field.Caret);
        var textWidth = WidthBefore(text, text.Length);
        ScrollTo(caretX, textWidth, inner.Width);
        // The text starts on a whole pixel, as the label's letters do.
        var start = PixelGrid.Round(inner.Left - m_ScrolledWidth, canvas.Scale);

        var space = WindowTree.Space(Node);
        var clip = Box with { Left = inner.Left - CaretWidth, Right = inner.Right + CaretWidth };
        canvas.PushClip(clip.Through(space));
        try
        {
            canvas.Place(Matrix3x2.CreateTranslation(start, 0) * space);
            if (field.HasFocus)
                MarkPart(canvas, text, field.Selected, height: Style.Size * 1.3f, middle: 0, m_SelectionColour);
            DrawText(canvas, text, field.Hint);
            if (field.HasFocus)
            {
                DrawCaret(canvas, field, caretX);
                // Tells the input method where the caret is, since it shows its candidates there.
                var caretFromLeft = start - Box.Left + caretX;
                Node.Stage!.Host.Typing.Place(Box.Through(space), caretFromLeft);
            }
        }
        finally
        {
            canvas.PopClip();
        }
    }

    /// <summary>Scrolls only as far as needed to show the caret, and leaves no empty space after the text.</summary>
    private void ScrollTo(float caretX, float textWidth, float seenWidth)
    {
        var leastScrolled = Math.Max(0, caretX + CaretWidth - seenWidth);
        var excess = Math.Max(0, textWidth + CaretWidth - seenWidth);
        var mostScrolled = Math.Min(caretX, excess);
        m_ScrolledWidth = Math.Clamp(m_ScrolledWidth, leastScrolled, mostScrolled);
    }

    private void DrawText(ICanvas canvas, string text, string hint)
    {
        m_Label.Node = Node;
        m_Label.Text = text.Length > 0 ? text : hint;
        m_Label.Colour = text.Length > 0 ? Colour.White : m_HintColour;
        m_Label.Draw(canvas);
    }

    /// <summary>Draws the caret, and a line below the unfinished text of an input method.</summary>
    private void DrawCaret(ICanvas canvas, TextField field, float caretX)
    {
        const float lineThickness = 2;
        var lineY = -Style.Size * 0.6f;
        MarkPart(canvas, field.Shown, field.Unfinished, height: lineThickness, middle: lineY, Colour.White);
        if (!field.IsCaretLit)
            return;
        var caretSize = new Vector2(CaretWidth, Style.Size * 1.2f);
        var caret = Box.Around(new(caretX, 0), caretSize, pivot: new(0, 0.5f));
        Fill(canvas, caret, Colour.White);
    }

    private static Label NewLabel() =>
        new()
        {
            IsRaw = true,
            TooLong = TooLong.Show,
            Pivot = new(0, 0.5f),
        };

    /// <summary>Returns the width of the text before the character at <paramref name="index"/>.</summary>
    private float WidthBefore(string text, int index)
    {
        var font = Node.Stage!.Gallery.Fonts[Style.Face];
        var before = text.AsSpan(0, Math.Min(index, text.Length));
        return font.Measure(before) * Style.Size;
    }

    /// <summary>Draws a box behind or below a part of the text.</summary>
    /// <param name="middle">Y of the box's middle; 0 is the middle of the line.</param>
    private void MarkPart(ICanvas canvas, string text, Range part, float height, float middle, Colour colour)
    {
        var left = WidthBefore(text, part.Start.Value);
        var right = WidthBefore(text, part.End.Value);
        if (right > left)
            Fill(canvas, new(left, middle - height / 2, right, middle + height / 2), colour);
    }

    private void Fill(ICanvas canvas, in Box box, Colour colour) =>
        canvas.Quad(Node.Stage!.Gallery.Find("solid"), box, Part.Whole, colour, colour);
}
