using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;

namespace Dorvane.Client.Scene;

/// <summary>The amounts that pop up over caught fish and at the seats. Ended ones are used again.</summary>
public sealed class Amounts(Node parent)
{
    /// <summary>Sizes: at a seat, and over fish by their worth.</summary>
    public const float AtSeat = 30, OfSmall = 34, OfMiddle = 44, OfPackets = 56, OfGreat = 84;

    private static readonly TextStyle m_Win = TextStyles.Find("win")!;

    private readonly List<GoldEffectLabelData> m_Shown = [];
    private readonly Stack<GoldEffectLabelData> m_Spare = [];

    /// <summary>All that amounts may look like.</summary>
    public static IEnumerable<TextStyle> Styles =>
        from size in new[] { AtSeat, OfSmall, OfMiddle, OfPackets, OfGreat } from isMine in new[] { true, false } select Style(isMine, size);

    /// <summary>Own wins are gold, those of the others smaller and pale: one look tells whose they are.</summary>
    public static TextStyle Style(bool isMine, float size) => isMine
        ? m_Win with { Size = size, OutlineWidth = size / 14, Depth = size / 19 }
        : m_Win with { Size = size * 0.75f, OutlineWidth = size / 18, Depth = 0, Top = Colour.White, Bottom = new(180, 222, 255), Outline = new(16, 42, 92) };

    /// <param name="text">The amount.</param>
    /// <param name="style">One of <see cref="Styles"/>.</param>
    /// <param name="at">Its middle.</param>
    /// <param name="life">Seconds.</param>
    /// <param name="delay">Seconds before that.</param>
    /// <param name="room">Moves a middle so that half the text's width has room at each side.</param>
    public void Show(ReadOnlySpan<char> text, TextStyle style, Vector2 at, float life, float delay = 0, Func<Vector2, float, Vector2>? room = null)
    {
        if (!m_Spare.TryPop(out var label))
            label = new(parent);
        var width = label.Write(text, style);
        label.Show(FreePlace(room?.Invoke(at, width / 2) ?? at, style.Size), life, delay);
        m_Shown.Add(label);
    }

    public void Update(float delta)
    {
        for (var i = m_Shown.Count - 1; i >= 0; i--)
            if (!m_Shown[i].Update(delta))
            {
                m_Spare.Push(m_Shown[i]);
                m_Shown.RemoveAt(i);
            }
    }

    public void Clear() => Update(float.MaxValue);

    /// <summary>Amounts of one spot stack up, towards the middle of the screen, so that all can be read.</summary>
    private Vector2 FreePlace(Vector2 at, float size)
    {
        var step = at.Y > 0 ? -size : size;
        for (var i = 0; i < m_Shown.Count; i++)
            if (Vector2.Abs(m_Shown[i].At - at) is var way && way.X < 2.5f * size && way.Y < 0.9f * size)
                (at.Y, i) = (at.Y + step, -1);
        return at;
    }
}
