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
    private const float GrowSeconds = 0.5f;
    private const float FadeSeconds = 1;
    private const float Height = 520;

    /// <summary>Radius of the foam at the foot and at the top.</summary>
    private const float Narrow = 26;
    private const float Wide = 175;

    private const int Drops = 170;

    private static readonly Colour m_Foam = new(205, 255, 250);

    private readonly (float Angle, float Height, float Reach, float Size)[] m_Drops;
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
        m_Front = panel.Add(new Stamps());
        m_Behind = new Node("Vortex", SceneObjMgr.Instance.m_Background).Add(new Stamps());

        var gallery = panel.Stage!.Gallery;
        m_Funnel = gallery.Find("Glow/tornado");
        m_Drop = gallery.Find("Glow/bubble");
        m_Streak = gallery.Find("Glow/dot");

        m_Scale = 1000 / foot.Z;
        m_Foot = Lens.ToScreen(foot) - new Vector2(0, Height / 4 * m_Scale);

        m_Drops = new (float, float, float, float)[Drops];
        for (var i = 0; i < Drops; i++)
            m_Drops[i] = (
                Angle: MathF.Tau * chance.NextSingle(),
                Height: chance.NextSingle(),
                Reach: 0.75f + 0.5f * chance.NextSingle(),
                Size: 9 + 17 * chance.NextSingle()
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

        var strength = Math.Clamp(Math.Min(m_Time / GrowSeconds, (Seconds - m_Time) / FadeSeconds), 0, 1);
        DrawFunnel(strength);
        DrawFoam(strength);
        return true;
    }

    public void Shutdown()
    {
        m_Front.Node.Drop();
        m_Behind.Node.Drop();
    }

    /// <summary>Draws the funnel as three pictures that sway and breathe. The outer two are mirrored.</summary>
    private void DrawFunnel(float strength)
    {
        var sway = 14 * MathF.Sin(m_Time * 4.1f);
        for (var i = 0; i < 3; i++)
        {
            var position = OnAxis(0.5f) + new Vector2(sway * (i - 1), 0);
            var width = 2.1f * Wide + 30 * MathF.Sin(m_Time * 7 + 2 * i);
            var size = new Vector2(i == 1 ? width : -width, Height) * (m_Scale * strength);
            var angle = 0.05f * MathF.Sin(m_Time * 5 + i);
            m_Behind.Add(new(m_Funnel, position, size, angle, Colour.White.WithAlpha(0.6f * strength)));
        }
    }

    private void DrawFoam(float strength)
    {
        foreach (var (startAngle, startHeight, reach, size) in m_Drops)
        {
            // Each drop rises from the foot to the top, again and again, and circles the axis faster at the foot.
            var height = (startHeight + m_Time * 0.42f) % 1;
            var angle = startAngle - m_Time * (11 - 6 * height);
            var (sin, cos) = MathF.SinCos(angle);
            var radius = (Narrow + (Wide - Narrow) * MathF.Pow(height, 1.4f)) * reach;

            // The player sees the circle from the side, as a flat ellipse.
            var fromAxis = new Vector2(cos * radius, -sin * radius * 0.24f);
            var position = OnAxis(height) + fromAxis * m_Scale;

            var isNear = sin > 0;
            var layer = isNear ? m_Front : m_Behind;
            var fade = Math.Min(1, 5 * (1 - height));
            var alpha = strength * fade * (isNear ? 0.95f : 0.6f);
            if (size > 18)
            {
                // Large drops are drawn as streaks, the longer the faster they move sideways.
                var streak = new Vector2(size * (1 + 3 * MathF.Abs(sin)), size * 0.45f) * m_Scale;
                layer.Add(new(m_Streak, position, streak, -0.2f * cos, m_Foam.WithAlpha(alpha), Ink.Light));
            }
            else
                layer.Add(new(m_Drop, position, new(size * m_Scale), 0, Colour.White.WithAlpha(alpha)));
        }
    }

    /// <summary>
    /// Screen position on the tornado's axis, which sways like a rope. <paramref name="height"/> is 0 at the foot and 1
    /// at the top.
    /// </summary>
    private Vector2 OnAxis(float height) =>
        m_Foot + new Vector2(26 * height * MathF.Sin(m_Time * 2.3f + 3 * height), Height * height) * m_Scale;
}
