using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;

namespace Dorvane.Client.Scene;

/// <summary>The amounts that pop up over caught fish and at the seats. Their labels are reused.</summary>
public sealed class Amounts(Node parent)
{
    /// <summary>Text sizes: at a seat, and over fish by their value.</summary>
    public const float AtSeat = 30;
    public const float OfSmall = 34;
    public const float OfMiddle = 44;
    public const float OfPackets = 56;
    public const float OfGreat = 84;

    private static readonly TextStyle m_Win = TextStyles.Find("win")!;

    private readonly List<GoldEffectLabelData> m_Shown = [];
    private readonly Stack<GoldEffectLabelData> m_Spare = [];

    /// <summary>All text styles that amounts can have.</summary>
    public static IEnumerable<TextStyle> Styles =>
        from size in new[] { AtSeat, OfSmall, OfMiddle, OfPackets, OfGreat }
        from isMine in new[] { true, false }
        select Style(isMine, size);

    /// <summary>
    /// Style of an amount: the player's own wins are golden, those of others smaller and pale, so that he can tell them
    /// apart at a glance.
    /// </summary>
    public static TextStyle Style(bool isMine, float size) =>
        isMine
            ? m_Win with
            {
                Size = size,
                OutlineWidth = size / 14,
                Depth = size / 19,
            }
            : m_Win with
            {
                Size = size * 0.75f,
                OutlineWidth = size / 18,
                Depth = 0,
                Top = Colour.White,
                Bottom = new(180, 222, 255),
                Outline = new(16, 42, 92),
            };

    /// <param name="text">The amount.</param>
    /// <param name="style">One of <see cref="Styles"/>.</param>
    /// <param name="position">Centre of the text.</param>
    /// <param name="life">Seconds for which the amount is shown.</param>
    /// <param name="delay">Seconds until it appears.</param>
    /// <param name="room">Given the centre and half the text's width, returns a centre with enough room on both sides;
    /// null to use <paramref name="position"/>.</param>
    public void Show(
        ReadOnlySpan<char> text,
        TextStyle style,
        Vector2 position,
        float life,
        float delay = 0,
        Func<Vector2, float, Vector2>? room = null
    )
    {
        if (!m_Spare.TryPop(out var label))
            label = new(parent);
        var width = label.Write(text, style);
        if (room is not null)
            position = room(position, width / 2);
        var freePosition = FreePlace(position, style.Size);
        label.Show(freePosition, life, delay);
        m_Shown.Add(label);
    }

    public void Update(float delta)
    {
        for (var i = m_Shown.Count - 1; i >= 0; i--)
        {
            var label = m_Shown[i];
            var isShown = label.Update(delta);
            if (isShown)
                continue;

            m_Spare.Push(label);
            m_Shown.RemoveAt(i);
        }
    }

    /// <summary>Hides all amounts, by letting more time pass than any of them has.</summary>
    public void Clear() => Update(float.MaxValue);

    /// <summary>
    /// Returns a free position near <paramref name="position"/>: amounts at one spot stack up towards the middle of the
    /// screen, so that all can be read.
    /// </summary>
    private Vector2 FreePlace(Vector2 position, float size)
    {
        var towardsMiddle = position.Y > 0 ? -size : size;
        while (IsTaken(position, size))
            position.Y += towardsMiddle;
        return position;
    }

    /// <summary>Whether a text of this size at this position would cover an amount that is already shown.</summary>
    private bool IsTaken(Vector2 position, float size)
    {
        foreach (var shown in m_Shown)
        {
            var distance = Vector2.Abs(shown.At - position);
            if (distance.X < 2.5f * size && distance.Y < 0.9f * size)
                return true;
        }

        return false;
    }
}
