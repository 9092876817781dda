using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// An underwater tornado: a funnel, and foam that spirals up around the fish in it, half of it in front of them and
/// half behind.
/// </summary>
internal sealed class Vortex
{
    private const float Seconds = 5;
    private const float Grows = 0.5f;
    private const float Fades = 1;
    private const float Height = 520;
    private const float Narrow = 26;
    private const float Wide = 175;

    private const int Drops = 170;

    private static readonly Colour m_Foam = new(205, 255, 250);

    private readonly (float Angle, float Height, float Reach, float Size)[] m_Drops = new (float, float, float, float)[
        Drops
    ];
    private readonly Stamps m_Front;
    private readonly Stamps m_Behind;
    private readonly Picture m_Funnel;
    private readonly Picture m_Drop;
    private readonly Picture m_Streak;
    private readonly Vector2 m_Foot;
    private readonly float m_Scale;
    private float m_Time;

    /// <param name="foot">Position of the tornado in world coordinates, a quarter of its height above its lower
    /// end.</param>
    public Vortex(Vector3 foot, Random chance)
    {
        var panel = new Node("Vortex", SceneObjMgr.Instance.m_UIPanelTransform);
        panel.Add(new Pane { Depth = -1 });
        (m_Front, m_Behind) = (
            panel.Add(new Stamps()),
            new Node("Vortex", SceneObjMgr.Instance.m_Background).Add(new Stamps())
        );
        var gallery = panel.Stage!.Gallery;
        (m_Funnel, m_Drop, m_Streak) = (
            gallery.Find("Glow/tornado"),
            gallery.Find("Glow/bubble"),
            gallery.Find("Glow/dot")
        );
        m_Scale = 1000 / foot.Z;
        m_Foot = Lens.ToScreen(foot) - new Vector2(0, 130 * m_Scale);
        for (var i = 0; i < Drops; i++)
            m_Drops[i] = (
                MathF.Tau * chance.NextSingle(),
                chance.NextSingle(),
                0.75f + 0.5f * chance.NextSingle(),
                9 + 17 * chance.NextSingle()
            );
    }

    /// <returns>False when the tornado is over.</returns>
    public bool Update(float delta)
    {
        m_Time += delta;
        m_Front.Clear();
        m_Behind.Clear();
        if (m_Time >= Seconds)
        {
            Shutdown();
            return false;
        }
        var strength = Math.Clamp(Math.Min(m_Time / Grows, (Seconds - m_Time) / Fades), 0, 1);
        var sway = 14 * MathF.Sin(m_Time * 4.1f);
        for (var i = 0; i < 3; i++)
            m_Behind.Add(
                new(
                    m_Funnel,
                    At(0.5f) + new Vector2(sway * (i - 1), 0),
                    new Vector2((i == 1 ? 1 : -1) * (2.1f * Wide + 30 * MathF.Sin(m_Time * 7 + 2 * i)), Height)
                        * (m_Scale * strength),
                    0.05f * MathF.Sin(m_Time * 5 + i),
                    Colour.White.WithAlpha(0.6f * strength)
                )
            );
        foreach (var (angle, start, reach, size) in m_Drops)
        {
            var height = (start + m_Time * 0.42f) % 1;
            var (sin, cos) = MathF.SinCos(angle - m_Time * (11 - 6 * height));
            var radius = (Narrow + (Wide - Narrow) * MathF.Pow(height, 1.4f)) * reach;
            var at = At(height) + new Vector2(cos * radius, -sin * radius * 0.24f) * m_Scale;
            var near = sin > 0;
            var alpha = strength * Math.Min(1, 5 * (1 - height)) * (near ? 0.95f : 0.6f);
            // Large drops are drawn as streaks, the longer the faster they move sideways.
            (near ? m_Front : m_Behind).Add(
                size > 18
                    ? new(
                        m_Streak,
                        at,
                        new Vector2(size * (1 + 3 * MathF.Abs(sin)), size * 0.45f) * m_Scale,
                        -0.2f * cos,
                        m_Foam.WithAlpha(alpha),
                        Ink.Light
                    )
                    : new(m_Drop, at, new Vector2(size * m_Scale), 0, Colour.White.WithAlpha(alpha))
            );
        }
        return true;
    }

    public void Shutdown()
    {
        m_Front.Node.Drop();
        m_Behind.Node.Drop();
    }

    /// <summary>
    /// Screen position on the tornado's axis, which sways like a rope. <paramref name="height"/> is 0 at the foot and 1
    /// at the top.
    /// </summary>
    private Vector2 At(float height) =>
        m_Foot + new Vector2(26 * height * MathF.Sin(m_Time * 2.3f + 3 * height), Height * height) * m_Scale;
}
