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

    /// <summary>
    /// Distance from the player, in world units, at which the tornado has the sizes given here. The further away it is,
    /// the smaller it is drawn.
    /// </summary>
    private const float DepthOfFullSize = 1000;

    /// <summary>Radius of the foam at the foot and at the top.</summary>
    private const float Narrow = 26;
    private const float Wide = 175;

    private const int Drops = 170;

    /// <summary>How often a drop of foam rises from the foot to the top in a second.</summary>
    private const float RisesEachSecond = 0.42f;

    /// <summary>The player sees the circles of the foam from the side, as ellipses this high for their width.</summary>
    private const float Flatness = 0.24f;

    /// <summary>Size from which a drop is drawn as a streak.</summary>
    private const float StreakSize = 18;

    private static readonly Colour m_Foam = new(205, 255, 250);

    private readonly FoamDrop[] m_Drops;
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
        var background = new Node("Vortex", SceneObjMgr.Instance.m_Background);
        m_Behind = background.Add(new Stamps());

        var gallery = panel.Stage!.Gallery;
        m_Funnel = gallery.Find("Glow/tornado");
        m_Drop = gallery.Find("Glow/bubble");
        m_Streak = gallery.Find("Glow/dot");

        m_Scale = DepthOfFullSize / foot.Z;
        m_Foot = Lens.ToScreen(foot) - new Vector2(0, Height / 4 * m_Scale);

        m_Drops = new FoamDrop[Drops];
        for (var i = 0; i < Drops; i++)
            m_Drops[i] = new(
                StartAngle: MathF.Tau * chance.NextSingle(),
                StartHeight: chance.NextSingle(),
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

        var fadeIn = m_Time / GrowSeconds;
        var fadeOut = (Seconds - m_Time) / FadeSeconds;
        var strength = Math.Clamp(Math.Min(fadeIn, fadeOut), 0, 1);
        DrawFunnel(strength);
        DrawFoam(strength);
        return true;
    }

    public void Shutdown()
    {
        m_Front.Node.Drop();
        m_Behind.Node.Drop();
    }

    /// <summary>
    /// Draws the funnel as three pictures over each other, which sway, change their width and tilt, each at a different
    /// moment. The outer two are mirrored.
    /// </summary>
    private void DrawFunnel(float strength)
    {
        const float halfway = 0.5f;
        var sway = 14 * MathF.Sin(m_Time * 4.1f);
        for (var i = 0; i < 3; i++)
        {
            var side = i - 1; // -1 for the left picture, 0 for the middle one, 1 for the right one
            var position = OnAxis(halfway) + new Vector2(sway * side, 0);
            var tilt = 0.05f * MathF.Sin(m_Time * 5 + i);

            var width = 2.1f * Wide + 30 * MathF.Sin(m_Time * 7 + 2 * i);
            var mirroredWidth = side == 0 ? width : -width;
            var size = new Vector2(mirroredWidth, Height) * (m_Scale * strength);
            m_Behind.Add(new(m_Funnel, position, size, tilt, Colour.White.WithAlpha(0.6f * strength)));
        }
    }

    /// <summary>Draws the foam: its drops circle the axis and rise from the foot to the top, again and again.</summary>
    private void DrawFoam(float strength)
    {
        foreach (var drop in m_Drops)
        {
            var height = (drop.StartHeight + m_Time * RisesEachSecond) % 1;
            var radiansPerSecond = 11 - 6 * height; // faster at the foot
            var angle = drop.StartAngle - m_Time * radiansPerSecond;
            var (sin, cos) = MathF.SinCos(angle);
            var onCircle = new Vector2(cos, sin);
            var position = PositionOnCircle(height, onCircle, drop.Reach);

            var fadeOut = Math.Min(1, 5 * (1 - height)); // in the uppermost fifth
            DrawDrop(drop.Size, position, onCircle, strength * fadeOut);
        }
    }

    /// <summary>Screen position of a drop that circles the axis at a height.</summary>
    /// <param name="height">0 at the foot, 1 at the top.</param>
    /// <param name="onCircle">Where the drop is on its circle, seen from above: x to the right, y towards the player.
    /// The radius is 1 here.</param>
    /// <param name="reach">The drop's distance from the axis, as a factor of the usual one at this height.</param>
    private Vector2 PositionOnCircle(float height, Vector2 onCircle, float reach)
    {
        var radius = (Narrow + (Wide - Narrow) * MathF.Pow(height, 1.4f)) * reach;
        var fromAxis = new Vector2(onCircle.X * radius, -onCircle.Y * radius * Flatness);
        return OnAxis(height) + fromAxis * m_Scale;
    }

    /// <param name="onCircle">As for <see cref="PositionOnCircle"/>. In the nearer half, the drop is in front of the
    /// fish.</param>
    private void DrawDrop(float size, Vector2 position, Vector2 onCircle, float strength)
    {
        var isInFront = onCircle.Y > 0;
        var layer = isInFront ? m_Front : m_Behind;
        var alpha = strength * (isInFront ? 0.95f : 0.6f);
        if (size <= StreakSize)
        {
            layer.Add(new(m_Drop, position, new(size * m_Scale), Turn: 0, Colour.White.WithAlpha(alpha)));
            return;
        }

        // The faster a streak moves sideways on the screen, the longer it is.
        var sidewaysSpeed = MathF.Abs(onCircle.Y);
        var length = size * (1 + 3 * sidewaysSpeed);
        var streak = new Vector2(length, size * 0.45f) * m_Scale;
        var tilt = -0.2f * onCircle.X;
        layer.Add(new(m_Streak, position, streak, tilt, m_Foam.WithAlpha(alpha), Ink.Light));
    }

    /// <summary>
    /// Screen position on the tornado's axis, which sways like a rope. <paramref name="height"/> is 0 at the foot and 1
    /// at the top.
    /// </summary>
    private Vector2 OnAxis(float height)
    {
        var sway = 26 * height * MathF.Sin(m_Time * 2.3f + 3 * height);
        return m_Foot + new Vector2(sway, Height * height) * m_Scale;
    }

    /// <param name="StartAngle">Angle on its circle at the beginning, in radians.</param>
    /// <param name="StartHeight">Height at the beginning: 0 at the foot, 1 at the top.</param>
    /// <param name="Reach">Distance from the axis, as a factor of the usual one.</param>
    private readonly record struct FoamDrop(float StartAngle, float StartHeight, float Reach, float Size);
}
