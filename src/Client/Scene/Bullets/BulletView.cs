using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Draws all bullets with their trails, and the fading trails of bullets that have ended.</summary>
public sealed class BulletView
{
    /// <summary>Drawing order: below the cannons and the nets.</summary>
    private const int Depth = -2;

    private const float FadeSeconds = 0.25f;
    private const float GrowSeconds = 0.06f;

    private static readonly Vector2 m_BulletSize = new(50, 56);
    private static readonly Vector2 m_TrailSize = new(36, 108);

    private readonly Node m_Layer;
    private readonly Stamps m_Sheet;

    /// <summary>Pictures of the bullets, by cannon type, then by <see cref="LookOf"/>.</summary>
    private readonly Picture[,] m_BulletObj;

    /// <summary>Pictures of the trails, by cannon type.</summary>
    private readonly Picture[] m_BulletParObj;
    private readonly List<Trail> m_FadingTrails = [];

    public BulletView(Node parent)
    {
        m_Layer = new("Bullets", parent);
        m_Layer.Add(new Pane { Depth = Depth });
        m_Sheet = m_Layer.Add(new Stamps());

        var gallery = m_Layer.Stage!.Gallery;
        m_BulletObj = new Picture[ConstValue.MAX_LAUNCHER_NUM, ConstValue.Max_LAUNCHER_BULLET_NUM];
        m_BulletParObj = new Picture[ConstValue.MAX_LAUNCHER_NUM];
        for (var kind = 0; kind < ConstValue.MAX_LAUNCHER_NUM; kind++)
        {
            // For ordinary shots, and for triple and fivefold rapid fire.
            m_BulletObj[kind, 0] = gallery.Find($"Table/bullet_{kind}_1", m_BulletSize);
            m_BulletObj[kind, 1] = gallery.Find($"Table/bullet_{kind}_2", m_BulletSize);
            m_BulletObj[kind, 2] = gallery.Find($"Table/bullet_{kind}_5", m_BulletSize);
            m_BulletParObj[kind] = gallery.Find($"Glow/trail_{kind}", m_TrailSize);
        }
    }

    /// <summary>Clears the last frame's bullets, and draws the trails that are still fading.</summary>
    public void BeginFrame(float delta)
    {
        m_Sheet.Clear();
        for (var i = m_FadingTrails.Count - 1; i >= 0; i--)
        {
            ref var trail = ref CollectionsMarshal.AsSpan(m_FadingTrails)[i];
            trail.SecondsLeft -= delta;
            if (trail.SecondsLeft > 0)
                DrawTrail(trail.Kind, trail.Position, trail.Angle, trail.SecondsLeft / FadeSeconds);
            else
                Utility.ListRemoveAt(m_FadingTrails, i);
        }
    }

    public void Draw(Bullet bullet)
    {
        var position = Lens.ToScreen(bullet.Position);
        var turn = bullet.Angle * MathF.PI / 180;
        // A new bullet quickly grows from half its size to the full one.
        var grown = Math.Min(1, 0.5f + bullet.Time / GrowSeconds);
        DrawTrail(bullet.LauncherType, position, turn, grown);
        var picture = m_BulletObj[bullet.LauncherType, LookOf(bullet.CrazyMultiple)];
        m_Sheet.Add(new(picture, position, m_BulletSize * grown, turn, Colour.White));
    }

    /// <summary>Lets the trail of a bullet fade after the bullet has ended.</summary>
    public void LeaveTrail(Bullet bullet) =>
        m_FadingTrails.Add(
            new()
            {
                Kind = bullet.LauncherType,
                Position = Lens.ToScreen(bullet.Position),
                Angle = bullet.Angle * MathF.PI / 180,
                SecondsLeft = FadeSeconds,
            }
        );

    public void Shutdown() => m_Layer.Drop();

    /// <summary>Returns which of a cannon's three pictures shows a bullet with this rapid-fire multiple.</summary>
    private static int LookOf(byte crazyMultiple) =>
        crazyMultiple switch
        {
            3 => 1,
            5 => 2,
            _ => 0,
        };

    private void DrawTrail(byte kind, Vector2 position, float turn, float strength)
    {
        var (sin, cos) = MathF.SinCos(turn);
        var direction = new Vector2(-sin, cos);
        var size = m_TrailSize * new Vector2(1, strength); // the weaker, the shorter
        // The trail lies behind the bullet, and reaches a little into it.
        var middle = position - direction * (size.Y * 0.42f);
        m_Sheet.Add(new(m_BulletParObj[kind], middle, size, turn, Colour.White.WithAlpha(strength)));
    }

    private struct Trail
    {
        public byte Kind;
        public Vector2 Position;
        public float Angle;
        public float SecondsLeft;
    }
}
