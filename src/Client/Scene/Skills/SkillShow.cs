using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Draws the effects of skills and lasers. Skills that affect the whole sea are mostly drawn behind the fish, so that
/// the player can still tell the fish apart.
/// </summary>
public sealed class SkillShow
{
    private const float Top = Stage.Height / 2;
    private const float Right = Stage.Width / 2;

    private const int Crystals = 44;

    private static readonly string[] m_Bolts = ["Glow/lightning_0", "Glow/lightning_1", "Glow/lightning_2"];
    private static readonly string[] m_Lasers =
    ["Glow/laser_0", "Glow/laser_1", "Glow/laser_2", "Glow/laser_3", "Glow/laser_4"];
    private static readonly Colour m_Storm = new(150, 190, 255);
    private static readonly Colour m_Cold = new(165, 230, 255);
    private static readonly Colour m_Hot = new(255, 150, 60);
    private static readonly Colour m_Smoke = new(96, 74, 78, 120);

    /// <summary>Colour of the laser, by cannon type.</summary>
    private static readonly Colour[] m_Beams =
    [new(255, 196, 120), new(255, 130, 160), new(130, 170, 255), new(170, 235, 255), new(255, 150, 90)];

    private readonly List<FishMark> m_Marks = [];
    private readonly List<Vortex> m_Vortexes = [];
    private readonly Random m_Chance = new((int)GlobalTimer.Instance.Ticks);
    private readonly Sparks m_Front = new(SceneObjMgr.Instance.m_UIPanelTransform, depth: -1);
    private readonly Sparks m_Behind = new(SceneObjMgr.Instance.m_Background);

    /// <summary>
    /// Names of the pictures used here, so that they can be drawn once before they are needed. Those that catches use,
    /// too, are in <see cref="CatchSparks.Pictures"/>.
    /// </summary>
    public static IEnumerable<string> Pictures =>
        [
            .. m_Bolts, .. m_Lasers, "Glow/laser", "Glow/shaft", "Glow/snowflake", "Glow/flame", "Glow/smoke",
            "Glow/meteor_tail", "Glow/shock", "Glow/tornado", "Glow/bubble", "Table/ice", "Table/ice_block",
            "Table/meteor",
        ];

    public void Update(float delta)
    {
        foreach (ref var mark in CollectionsMarshal.AsSpan(m_Marks))
            if (mark.IsDue(delta))
                Play(mark);
        m_Marks.RemoveAll(static mark => mark.IsOver);
        for (var i = m_Vortexes.Count - 1; i >= 0; i--)
            if (!m_Vortexes[i].Update(delta))
                m_Vortexes.RemoveAt(i);
        m_Front.Update(delta);
        m_Behind.Update(delta);
    }

    public void Shutdown()
    {
        m_Vortexes.ForEach(static vortex => vortex.Shutdown());
        m_Front.Shutdown();
        m_Behind.Shutdown();
    }

    /// <summary>
    /// Shows an effect around a fish for <paramref name="life"/> seconds, after <paramref name="delay"/> seconds.
    /// </summary>
    public void Mark(Fish fish, SkillMark kind, float delay, float life) => m_Marks.Add(new(fish, kind, delay, life));

    /// <summary>Lightning skill: shafts of light fall through the water, with lightning bolts between them.</summary>
    public void Lightning()
    {
        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_SD);
        m_Front.Add(new("Glow/dot", new(0, Top), 1900, 1500, 0.25f) { Colour = m_Storm.WithAlpha(0.2f) });
        for (var i = 0; i < 7; i++)
        {
            var x = Right * (i / 3f - 1) + Some(60);
            var delay = 0.9f * m_Chance.NextSingle();
            m_Behind.Add(
                new("Glow/shaft", new(x, 60), new Vector2(180, 760), new(330, 800), 1.2f)
                {
                    Delay = delay,
                    Turn = x / 3000,
                    Colour = m_Storm.WithAlpha(0.55f),
                }
            );
            m_Behind.Add(
                new(m_Bolts[i % 3], new(x, 120), new Vector2(120, 520), new(120, 520), 0.28f)
                {
                    Delay = delay,
                    Turn = Some(0.2f),
                    Colour = Colour.White.WithAlpha(0.6f),
                }
            );
            m_Behind.Add(
                new("Glow/dot", new(x, Top), 420, 360, 0.3f) { Delay = delay, Colour = m_Storm.WithAlpha(0.5f) }
            );
        }
    }

    /// <summary>Freezing skill: ice grows in from the edges of the screen, and snow falls through the sea.</summary>
    public void Freeze()
    {
        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_BD);
        m_Behind.Add(new("Glow/ring", new(-35, -38), 200, 1900, 1.1f) { Colour = m_Cold.WithAlpha(0.8f) });
        m_Front.Add(new("Glow/ring", new(-35, -38), 100, 1500, 0.8f) { Colour = m_Cold.WithAlpha(0.3f) });
        for (var i = 0; i < Crystals; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.7f * m_Chance.NextSingle()) / Crystals);
            var edge = Vector2.Clamp(new Vector2(cos, sin) * 900, new(-Right, -Top), new(Right, Top));
            var length = 110 + 150 * m_Chance.NextSingle();
            var turn = MathF.Atan2(edge.X, -edge.Y) + Some(0.45f);
            m_Front.Add(
                new("Table/ice", edge, new Vector2(length * 0.1f, 10), new(length * 0.5f, length), 4.6f)
                {
                    Delay = 0.5f * m_Chance.NextSingle(),
                    Turn = turn,
                    Colour = Colour.White.WithAlpha(0.9f),
                    IsLight = false,
                }
            );
        }
        for (var i = 0; i < 70; i++)
        {
            var size = 12 + 26 * m_Chance.NextSingle() * m_Chance.NextSingle();
            (i % 3 == 0 ? m_Front : m_Behind).Add(
                new(
                    "Glow/snowflake",
                    new(Some(Right), Top * (1.1f - 1.6f * m_Chance.NextSingle())),
                    size * 0.3f,
                    size,
                    2.4f + 2 * m_Chance.NextSingle()
                )
                {
                    Delay = 1.6f * m_Chance.NextSingle(),
                    Speed = new(Some(40), -45 - 2 * size),
                    Spin = Some(1.5f),
                    IsLight = false,
                }
            );
        }
    }

    /// <param name="feet">Position of each tornado in world coordinates, a quarter of its height above its lower
    /// end.</param>
    public void Tornado(ReadOnlySpan<Vector3> feet)
    {
        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_JF);
        foreach (var foot in feet)
            m_Vortexes.Add(new(foot, m_Chance));
    }

    /// <summary>Disaster skill: burning rocks fall into the sea.</summary>
    public void Disaster()
    {
        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_TZ);
        m_Behind.Add(
            new("Glow/dot", new(0, -Top), new Vector2(2400, 900), new(2000, 700), 4.5f)
            {
                Colour = m_Hot.WithAlpha(0.5f),
            }
        );
        for (var i = 0; i < 16; i++)
        {
            const float falls = 0.55f;
            var target = new Vector2(
                Right * 0.95f * ((i * 7 % 16 + m_Chance.NextSingle()) / 8 - 1),
                -Top * (0.1f + 0.8f * m_Chance.NextSingle())
            );
            var way = new Vector2(-330, -900);
            var delay = 0.14f * i;
            var size = 46 + 60 * m_Chance.NextSingle();
            var layer = i % 3 == 0 ? m_Front : m_Behind;
            var turn = MathF.Atan2(-way.X, way.Y) + MathF.PI;
            layer.Add(
                new(
                    "Glow/meteor_tail",
                    target - way * falls,
                    new Vector2(size, size * 3.4f),
                    new(size, size * 3.4f),
                    falls
                )
                {
                    Delay = delay,
                    Speed = way,
                    Turn = turn,
                    IsLight = false,
                }
            );
            layer.Add(
                new("Table/meteor", target - way * falls - Vector2.Normalize(way) * size * -1.1f, size, size, falls)
                {
                    Delay = delay,
                    Speed = way,
                    Spin = Some(9),
                    IsLight = false,
                }
            );
            Burst(layer, target, size * 2.6f, delay + falls * 0.9f);
        }
        for (var i = 0; i < 60; i++)
            m_Behind.Add(
                new(
                    "Glow/dot",
                    new(Some(Right), -Top + 60 * m_Chance.NextSingle()),
                    16,
                    6,
                    1.5f + 2 * m_Chance.NextSingle()
                )
                {
                    Delay = 0.6f + 2.4f * m_Chance.NextSingle(),
                    Speed = new(Some(50), 90 + 170 * m_Chance.NextSingle()),
                    Colour = m_Hot,
                }
            );
    }

    /// <summary>Shows the laser beam of a cannon.</summary>
    public void Laser(byte seat, short degree, byte kind, Launcher cannon)
    {
        const float life = 0.9f,
            length = 1500;
        cannon.BulletPosInfo.GetBulletPosAndDir(degree, out var dir, out var muzzle);
        var from = Lens.ToScreen(muzzle);
        var way = Vector2.Normalize(dir.AsVector2());
        var turn = MathF.Atan2(-way.X, way.Y);
        var middle = from + way * (length / 2);
        m_Front.Add(
            new(m_Lasers[kind], middle, new Vector2(130, length), new(74, length), life)
            {
                Turn = turn,
                Colour = Colour.White.WithAlpha(0.9f),
                IsLight = false,
            }
        );
        m_Front.Add(
            new("Glow/laser", middle, new Vector2(190, length), new(90, length), life * 0.5f)
            {
                Turn = turn,
                Colour = m_Beams[kind].WithAlpha(0.3f),
            }
        );
        m_Front.Add(new("Glow/rays", from, 120, 260, life) { Spin = 3, Colour = m_Beams[kind].WithAlpha(0.6f) });
        m_Front.Add(new("Glow/ring", from, 60, 260, 0.4f) { Colour = m_Beams[kind] });
        for (var i = 0; i < 24; i++)
            m_Front.Add(
                new(
                    "Glow/spark",
                    from + way * (length * m_Chance.NextSingle()),
                    34,
                    8,
                    0.5f + 0.6f * m_Chance.NextSingle()
                )
                {
                    Speed = new Vector2(-way.Y, way.X) * Some(170) + way * 120,
                    Colour = m_Beams[kind],
                    Delay = 0.2f * m_Chance.NextSingle(),
                }
            );
    }

    private static float SizeOf(Fish fish) =>
        Math.Clamp(fish.Data.Size.X * fish.Scale * Lens.Scale(Math.Max(fish.Position.Z, 1)), 50, 420);

    private void Play(in FishMark mark)
    {
        var at = Lens.ToScreen(mark.Fish.Position);
        var size = SizeOf(mark.Fish);
        switch (mark.Kind)
        {
            case SkillMark.Volts when mark.IsFirst:
                Strike(at, size);
                break;
            case SkillMark.Volts:
                m_Front.Add(
                    new(
                        "Glow/shock",
                        at + new Vector2(Some(size * 0.2f), Some(size * 0.12f)),
                        size * 0.9f,
                        size * 1.15f,
                        0.2f
                    )
                    {
                        Turn = Some(3),
                        Colour = Colour.White.WithAlpha(0.8f),
                    }
                );
                break;
            case SkillMark.Ice when mark.IsFirst:
                m_Front.Add(
                    new("Table/ice_block", at, size * 0.3f, size * 1.25f, mark.Life * 1.3f)
                    {
                        Turn = Some(0.4f),
                        Colour = Colour.White.WithAlpha(0.5f),
                        IsLight = false,
                    }
                );
                break;
            case SkillMark.Ice when mark.IsLast:
                Break(at, size);
                break;
            case SkillMark.Ice when m_Chance.Next(3) == 0:
                m_Front.Add(
                    new("Glow/spark", at + new Vector2(Some(size * 0.45f), Some(size * 0.25f)), 8, 30, 0.35f)
                    {
                        Turn = Some(1),
                    }
                );
                break;
            case SkillMark.Fire when mark.IsLast:
                Burst(m_Front, at, size * 1.5f, 0);
                break;
            case SkillMark.Fire:
                m_Front.Add(
                    new(
                        "Glow/flame",
                        at + new Vector2(Some(size * 0.35f), size * 0.15f),
                        new Vector2(size * 0.2f, size * 0.26f),
                        new(size * 0.3f, size * 0.5f),
                        0.45f
                    )
                    {
                        Speed = new(Some(20), 90),
                        Turn = Some(0.25f),
                        IsLight = false,
                    }
                );
                break;
            case SkillMark.Heat when mark.IsFirst:
                m_Front.Add(new("Glow/hit", at, size * 0.3f, size * 0.9f, 0.3f) { Turn = Some(3) });
                m_Front.Add(new("Glow/ring", at, size * 0.3f, size * 1.3f, 0.45f) { Colour = m_Hot });
                break;
            case SkillMark.Heat:
                m_Front.Add(
                    new("Glow/spark", at + new Vector2(Some(size * 0.4f), Some(size * 0.2f)), 22, 6, 0.6f)
                    {
                        Speed = new(Some(60), 70),
                        Colour = m_Hot,
                    }
                );
                break;
        }
    }

    /// <summary>Shows a lightning bolt from the top of the screen to a fish.</summary>
    private void Strike(Vector2 at, float size)
    {
        var sky = new Vector2(at.X + Some(140), Top + 40);
        var way = at - sky;
        var middle = (sky + at) / 2;
        var length = new Vector2(Math.Clamp(size * 0.7f, 70, 170), way.Length());
        var turn = MathF.Atan2(way.X, -way.Y);
        for (var i = 0; i < 2; i++)
            m_Front.Add(
                new(m_Bolts[m_Chance.Next(m_Bolts.Length)], middle, length, length, 0.2f)
                {
                    Delay = 0.13f * i,
                    Turn = turn,
                }
            );
        m_Front.Add(new("Glow/dot", at, size * 2.2f, size, 0.25f) { Colour = m_Storm });
        m_Front.Add(new("Glow/ring", at, size * 0.3f, size * 1.8f, 0.35f) { Colour = m_Storm.WithAlpha(0.7f) });
    }

    private void Break(Vector2 at, float size)
    {
        m_Front.Add(new("Glow/dot", at, size, size * 1.8f, 0.35f) { Colour = m_Cold });
        m_Front.Add(new("Glow/ring", at, size * 0.4f, size * 1.6f, 0.45f) { Colour = m_Cold });
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + m_Chance.NextSingle()) / 9);
            m_Front.Add(
                new(i % 3 == 0 ? "Glow/snowflake" : "Glow/spark", at, 34, 12, 0.7f + 0.3f * m_Chance.NextSingle())
                {
                    Speed = new Vector2(cos, sin) * size * (0.9f + m_Chance.NextSingle()),
                    Weight = 420,
                    Spin = Some(6),
                    Colour = m_Cold,
                    IsLight = false,
                }
            );
        }
    }

    private void Burst(Sparks layer, Vector2 at, float size, float delay)
    {
        layer.Add(new("Glow/dot", at, size * 1.6f, size * 0.8f, 0.45f) { Delay = delay, Colour = m_Hot });
        layer.Add(new("Glow/hit", at, size * 0.3f, size * 0.9f, 0.25f) { Delay = delay, Turn = Some(3) });
        layer.Add(
            new("Glow/ring", at, size * 0.2f, size * 1.5f, 0.4f) { Delay = delay, Colour = m_Hot.WithAlpha(0.6f) }
        );
        m_Behind.Add(
            new("Glow/smoke", at, size * 0.4f, size * 1.2f, 1.5f)
            {
                Delay = delay,
                Speed = new(0, 45),
                Spin = Some(0.5f),
                Colour = m_Smoke,
                IsLight = false,
            }
        );
    }

    private float Some(float most) => most * (2 * m_Chance.NextSingle() - 1);
}
