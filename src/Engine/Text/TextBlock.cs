using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Text;

/// <summary>
/// Breaks a text into lines and fits it into its frame, in window units. An instance holds one text at a time and
/// reuses its memory, so that it soon allocates nothing more.
/// </summary>
public sealed class TextBlock(Fonts fonts)
{
    /// <summary>Letters aren't shrunk below this size, since smaller ones can't be read on every screen.</summary>
    private const float Smallest = 14;

    // Tolerance in units: rounding must not send the last letter of a measured text to a new line.
    private const float Slack = 0.5f;

    /// <summary>
    /// Shortest first line that <see cref="TryBreakAtPause"/> may leave, as a fraction of the frame's width. A shorter
    /// one wouldn't look like a line of its own.
    /// </summary>
    private const float ShortestFirstLine = 0.25f;

    private readonly List<Spot> m_Spots = [];
    private readonly List<float> m_Widths = [];
    private readonly Stack<Colour> m_Colours = [];
    private TextStyle m_Style = null!;
    private TextFrame m_Frame;

    /// <summary>Size of the letters after fitting.</summary>
    public float LetterSize { get; private set; }

    public float LineHeight => LetterSize * m_Style.LineHeight;

    public Vector2 Size
    {
        get
        {
            var widest = m_Widths.Count == 0 ? 0 : m_Widths.Max();
            return new(widest, m_Widths.Count * LineHeight);
        }
    }

    /// <summary>True if the text exceeds its frame even after fitting.</summary>
    public bool Overflows
    {
        get
        {
            // The last line needs only the height of its letters.
            var height = (m_Widths.Count - 1) * LineHeight + LetterSize;
            return Size.X > m_Frame.Width + Slack || height > m_Frame.Height + Slack;
        }
    }

    /// <summary>Width of each line.</summary>
    public IReadOnlyList<float> Widths => m_Widths;

    internal ReadOnlySpan<Spot> Spots => CollectionsMarshal.AsSpan(m_Spots);

    public void Set(ReadOnlySpan<char> text, TextStyle style, TextFrame frame = default)
    {
        m_Style = style;
        m_Frame = frame;
        Arrange(text, style.Size);
        if (frame.TooLong == TooLong.Shrink)
            while (Overflows && LetterSize > Smallest)
                Arrange(text, SmallerSize());

        // Also cuts off a player's text that is still too long after shrinking, since it can have any length. Our own
        // texts are written to fit.
        var isPlayersText = frame.IsRaw;
        var mayCut = frame.TooLong == TooLong.Cut || (frame.TooLong == TooLong.Shrink && isPlayersText);
        if (mayCut && Overflows)
            Cut();
    }

    /// <summary>
    /// Returns the next letter size to try, in steps of half a unit. The size at which a single line fits can be
    /// calculated; that of several lines can't, since they break elsewhere.
    /// </summary>
    private float SmallerSize()
    {
        var factor = m_Frame.Wraps ? 0.95f : m_Frame.Width / Size.X;
        var halfUnits = MathF.Floor(LetterSize * Math.Clamp(factor, 0.5f, 0.95f) * 2);
        return Math.Max(Smallest, halfUnits / 2);
    }

    private void Arrange(ReadOnlySpan<char> text, float letterSize)
    {
        LetterSize = letterSize;
        m_Spots.Clear();
        m_Widths.Clear();
        m_Colours.Clear();
        if (text.IsEmpty)
            return;

        var marks = new ColourMarks(text, m_Colours, m_Frame.IsRaw);
        bool isLast;
        do
        {
            ArrangeParagraph(ref marks, out isLast);
        } while (!isLast);
    }

    /// <summary>Breaks the text up to the next newline into lines.</summary>
    /// <param name="isLast">True if the text ended before a newline.</param>
    private void ArrangeParagraph(ref ColourMarks marks, out bool isLast)
    {
        var font = fonts[m_Style.Face];
        var widest = m_Frame.Wraps ? m_Frame.Width + Slack : float.PositiveInfinity;
        // The character before the current one: at first, the newline that began the paragraph.
        var before = new Rune('\n');
        var breaks = 0;
        var lineWidth = 0f;
        // The indices at which the current line and the current word begin.
        var lineStart = m_Spots.Count;
        var wordStart = m_Spots.Count;
        isLast = true;
        while (marks.Next(out var rune))
        {
            if (rune.Value == '\r')
                continue;
            if (rune.Value == '\n')
            {
                isLast = false;
                break;
            }
            if (LineBreaks.AreAllowedBetween(before, rune))
                wordStart = m_Spots.Count;
            before = rune;

            var glyph = font.Find(rune.Value);
            var width = glyph.Advance * LetterSize;
            // A line takes at least one character, and spaces at its end may exceed it.
            var isTooWide = lineWidth + width > widest && !Rune.IsWhiteSpace(rune);
            var isLineEmpty = m_Spots.Count == lineStart;
            if (isTooWide && !isLineEmpty)
            {
                // Starts the new line with the current word. A word that fills the whole current line is broken before
                // this character instead. Such a word began with this line, or was already broken before it.
                var isWordTooLong = wordStart <= lineStart;
                lineStart = isWordTooLong ? m_Spots.Count : wordStart;
                lineWidth = MoveToNewLine(lineStart, lineWidth);
                breaks++;
            }
            // Only finished lines have a width yet, so their number is the index of the current one.
            var line = m_Widths.Count;
            m_Spots.Add(new(glyph, lineWidth, line, rune, marks.Colour));
            lineWidth += width;
        }
        EndParagraph(lineWidth, lineStart, breaks);
    }

    /// <param name="width">Width of the paragraph's last line.</param>
    /// <param name="lineStart">Index of that line's first character.</param>
    /// <param name="breaks">How many times the paragraph was broken to fit the frame's width.</param>
    private void EndParagraph(float width, int lineStart, int breaks)
    {
        m_Widths.Add(width);
        // Moves the line break to a pause, but not in a player's text: it must not jump while he types.
        var mayMoveBreak = breaks == 1 && !m_Frame.IsRaw;
        if (mayMoveBreak)
        {
            var hasMoved = TryBreakAtPause(lineStart);
            if (hasMoved)
                return;
        }

        var lastLine = CollectionsMarshal.AsSpan(m_Spots)[lineStart..];
        if (breaks > 0 && LineBreaks.IsAlone(lastLine))
            AvoidSingleWord(lineStart);
    }

    /// <summary>
    /// Ends the first of two lines where a reader pauses, such as after a full stop. Returns false, and changes
    /// nothing, if there is no such place, if the line already ends there, or if the first line would become too short
    /// or the second too long.
    /// </summary>
    private bool TryBreakAtPause(int lineStart)
    {
        if (StartAfterPause(lineStart) is not { } first)
            return false;
        if (first == lineStart)
            return false;
        var firstLineWidth = EndOfWordsBefore(first);
        if (firstLineWidth <= m_Frame.Width * ShortestFirstLine)
            return false;
        return TryCarryOver(first, lineStart, m_Frame.Width);
    }

    /// <summary>
    /// Returns the index of the first character after the last pause in the line before <paramref name="lineStart"/>;
    /// null if there is no pause. If the line ends with one, this is <paramref name="lineStart"/> itself.
    /// </summary>
    private int? StartAfterPause(int lineStart)
    {
        var spots = CollectionsMarshal.AsSpan(m_Spots);
        var previousLine = spots[lineStart].Line - 1;
        for (var index = lineStart; index > 0 && spots[index - 1].Line == previousLine; index--)
            if (LineBreaks.IsPause(spots[..index], spots[index]))
                return index;
        return null;
    }

    /// <summary>
    /// Moves the last word or Chinese character of the previous line to the last line, so that the last line isn't a
    /// single word. Does nothing if the previous line would be left empty, or if the last line would become the longer
    /// one.
    /// </summary>
    private void AvoidSingleWord(int lineStart)
    {
        var spots = CollectionsMarshal.AsSpan(m_Spots);

        // Goes back to the start of the previous line's last word.
        var first = lineStart - 1;
        while (first > 0 && !LineBreaks.AreAllowedBetween(spots[first - 1].Rune, spots[first].Rune))
            first--;

        var isWholeLine = first == 0 || spots[first - 1].Line != spots[first].Line;
        if (!isWholeLine)
            TryCarryOver(first, lineStart, EndOfWordsBefore(first));
    }

    /// <summary>
    /// Moves the end of the previous line, from the character at index <paramref name="first"/>, to the start of the
    /// last line. Returns false, and changes nothing, if the last line would become wider than
    /// <paramref name="widest"/>.
    /// </summary>
    private bool TryCarryOver(int first, int lineStart, float widest)
    {
        var spots = CollectionsMarshal.AsSpan(m_Spots);
        var start = spots[first].X;
        var movedWidth = EndOf(spots[lineStart - 1]) - start;
        var line = spots[lineStart].Line;
        if (m_Widths[line] + movedWidth > widest + Slack)
            return false;

        // The moved characters come to the line's start. Those that are already there make room for them.
        for (var i = first; i < lineStart; i++)
            spots[i] = spots[i] with { X = spots[i].X - start, Line = line };
        for (var i = lineStart; i < spots.Length; i++)
            spots[i] = spots[i] with { X = spots[i].X + movedWidth };
        m_Widths[line - 1] = EndOfWordsBefore(first);
        m_Widths[line] += movedWidth;
        return true;
    }

    /// <summary>
    /// Ends the current line, and moves its characters from index <paramref name="first"/> to a new one. Returns the
    /// new line's width, which is 0 if there are no such characters.
    /// </summary>
    /// <param name="lineWidth">Width of the current line, including the characters that are moved.</param>
    private float MoveToNewLine(int first, float lineWidth)
    {
        var moved = CollectionsMarshal.AsSpan(m_Spots)[first..];
        var distance = moved.IsEmpty ? lineWidth : moved[0].X;
        foreach (ref var spot in moved)
            spot = spot with { X = spot.X - distance, Line = spot.Line + 1 };

        m_Widths.Add(EndOfWordsBefore(first));
        return lineWidth - distance;
    }

    /// <summary>
    /// X of the end of the last word before the character at index <paramref name="spot"/>. Spaces at the end of a line
    /// don't count.
    /// </summary>
    private float EndOfWordsBefore(int spot)
    {
        var last = spot - 1;
        while (last >= 0 && Rune.IsWhiteSpace(m_Spots[last].Rune))
            last--;
        return last < 0 ? 0 : EndOf(m_Spots[last]);
    }

    /// <summary>Removes the lines that exceed the frame, and ends the last one that is left with an ellipsis.</summary>
    private void Cut()
    {
        // The last line needs only the height of its letters.
        var linesBelowFirst = (int)((m_Frame.Height + Slack - LetterSize) / LineHeight);
        var lines = Math.Clamp(linesBelowFirst + 1, 1, m_Widths.Count);
        var lastLine = lines - 1;
        m_Spots.RemoveAll(spot => spot.Line > lastLine);
        m_Widths.RemoveRange(lines, m_Widths.Count - lines);
        AddEllipsis(lastLine);
    }

    private void AddEllipsis(int lastLine)
    {
        // Removes letters from the last line until the ellipsis fits behind them.
        const char sign = '\u2026';
        var ellipsis = fonts[m_Style.Face].Find(sign);
        var dotsWidth = ellipsis.Advance * LetterSize;
        var widest = m_Frame.Width + Slack;
        while (!IsLineEmpty() && EndOf(m_Spots[^1]) + dotsWidth > widest)
            m_Spots.RemoveAt(m_Spots.Count - 1);

        var x = IsLineEmpty() ? 0 : EndOf(m_Spots[^1]);
        Colour? colour = m_Spots.Count == 0 ? null : m_Spots[^1].Colour;
        var dots = new Spot(ellipsis, x, lastLine, new(sign), colour);
        m_Spots.Add(dots);
        m_Widths[^1] = EndOf(dots);

        bool IsLineEmpty() => m_Spots.Count == 0 || m_Spots[^1].Line < lastLine;
    }

    private float EndOf(in Spot spot) => spot.X + spot.Glyph.Advance * LetterSize;

    /// <summary>
    /// A character, and where it is: its line's index and the distance from the line's start. Colour is null for the
    /// style's own.
    /// </summary>
    internal readonly record struct Spot(Glyph Glyph, float X, int Line, Rune Rune, Colour? Colour);
}
