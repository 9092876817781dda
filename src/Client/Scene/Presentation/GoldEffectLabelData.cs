using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>An amount that pops up, rises and fades.</summary>
public sealed class GoldEffectLabelData
{
    private const float SwellSeconds = 0.16f;
    private const float FadeSeconds = 0.25f;
    private const float Rise = 40;

    private readonly Node m_Node;
    private readonly Label m_Label;
    private float m_Time;
    private float m_Life;

    public GoldEffectLabelData(Node parent)
    {
        m_Node = new("Amount", parent);
        m_Label = m_Node.Add(new Label());
    }

    /// <summary>Position from which the amount rises.</summary>
    public Vector2 At { get; private set; }

    /// <param name="style">Its size is the one at which the amount settles after it popped up.</param>
    /// <returns>The width of the text.</returns>
    public float Write(ReadOnlySpan<char> text, TextStyle style)
    {
        m_Label.Style = style;
        m_Label.Write(text);
        return m_Label.TextSize.X;
    }

    public void Show(Vector2 position, float life, float delay = 0)
    {
        At = position;
        m_Life = life;
        m_Time = -delay;
        // The newest amount is drawn on top.
        m_Node.SetNumber(int.MaxValue);
        Update(0);
    }

    /// <returns>False when the amount's time is over; it is then hidden.</returns>
    public bool Update(float delta)
    {
        m_Time += delta;
        var hasBegun = m_Time >= 0;
        var isOver = m_Time >= m_Life;
        m_Node.Shown = hasBegun && !isOver;
        if (isOver)
            return false;

        if (!hasBegun)
            return true;

        var risen = Rise * m_Time / m_Life;
        m_Node.Place = new(At + new Vector2(0, risen), 0);
        m_Node.Scale = new(ScaleAt(m_Time / SwellSeconds));
        m_Node.Alpha = Math.Min(1, (m_Life - m_Time) / FadeSeconds);
        return true;
    }

    /// <summary>
    /// Scale of the text: until <paramref name="swell"/> is 1, it grows to one and a half times its final size. Then it
    /// swings back.
    /// </summary>
    private static float ScaleAt(float swell)
    {
        if (swell < 1)
            return 0.4f + 1.1f * swell;

        var excess = 0.5f * MathF.Exp(1 - swell) * MathF.Cos((swell - 1) * 1.6f);
        return 1 + excess;
    }
}
