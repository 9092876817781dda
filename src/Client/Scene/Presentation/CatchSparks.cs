using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Light effects of hits and catches. They are drawn in front of the fish, or behind them where they would hide too
/// much.
/// </summary>
public sealed class CatchSparks(Sparks front, Sparks behind, Random chance)
{
    private static readonly Colour m_Golden = new(255, 214, 110);
    private static readonly Colour m_Ice = new(170, 235, 255);

    /// <summary>Colour of the hit effect, by cannon type.</summary>
    private static readonly Colour[] m_Shots =
    [new(255, 196, 120), new(255, 130, 160), new(130, 170, 255), new(170, 235, 255), new(255, 150, 90)];

    /// <summary>
    /// Names of the pictures that hits and catches use, to prepare them. Those of waves and lightning are in
    /// <see cref="SkillShow.Pictures"/>.
    /// </summary>
    public static IEnumerable<string> Pictures =>
        [
            "Glow/dot",
            "Glow/gold",
            "Glow/hit",
            "Glow/rays",
            "Glow/ring",
            "Glow/spark",
            .. Enumerable.Range(0, m_Shots.Length).Select(static cannon => $"Table/net_{cannon}"),
            .. Enumerable.Range(0, GoldEffectData.Frames).Select(static frame => $"Table/coin/{frame}"),
        ];

    /// <summary>
    /// Shows the net that a bullet opens where it hits. Other players' nets are smaller and fainter, so that four
    /// cannons don't hide the fish.
    /// </summary>
    public void Net(Vector2 at, byte launcherType, bool isMine)
    {
        if (launcherType >= m_Shots.Length)
            return;
        var colour = m_Shots[launcherType];
        var size = isMine ? 112f : 84;
        var strength = isMine ? 0.9f : 0.55f;
        // Piercing bullets fly through whole schools and leave a net at each fish, so their nets are smaller.
        if (launcherType == LauncherSetting.Piercing)
            size *= 0.65f;
        front.Add(
            new("Glow/hit", at, size * 0.3f, size * 0.7f, 0.14f)
            {
                Turn = Angle(),
                Colour = Colour.White.WithAlpha(strength),
                IsLight = false,
            }
        );
        front.Add(
            new($"Table/net_{launcherType}", at, size * 0.3f, size, 0.45f)
            {
                Turn = Angle(),
                Spin = 0.8f,
                Colour = Colour.White.WithAlpha(strength),
                IsLight = false,
            }
        );
        front.Add(
            new("Glow/ring", at, size * 0.3f, size * 1.25f, 0.3f) { Colour = colour.WithAlpha(0.35f * strength) }
        );
        Splinters("Glow/dot", at, isMine ? 6 : 3, 200, colour, 0.4f);
    }

    /// <summary>Shows a flash where a caught fish pays out.</summary>
    public void Catch(Vector2 at, float size)
    {
        behind.Add(new("Glow/dot", at, size, size * 2.4f, 0.5f) { Colour = m_Golden });
        Splinters("Glow/spark", at, 5, size * 2.2f, m_Golden, 0.6f);
    }

    /// <summary>Shows a frozen fish breaking apart after a delay.</summary>
    public void Ice(Vector2 at, float size, float delaySeconds)
    {
        size = Math.Clamp(size, 60, 360);
        front.Add(new("Glow/dot", at, size, size * 1.8f, 0.4f) { Delay = delaySeconds, Colour = m_Ice });
        front.Add(new("Glow/ring", at, size * 0.4f, size * 1.6f, 0.5f) { Delay = delaySeconds, Colour = m_Ice });
        Splinters("Glow/spark", at, 9, size * 2.4f, m_Ice, 0.8f, delaySeconds);
    }

    /// <summary>Shows a flash where a coin reaches its owner.</summary>
    public void Arrive(Vector2 at) =>
        front.Add(new("Glow/spark", at, 90, 30, 0.25f) { Colour = m_Golden, Turn = Angle() });

    /// <summary>
    /// Shows the catch of a valuable fish, or of one with a red packet, for all to notice: light bursts out behind the
    /// fish, and coins fly.
    /// </summary>
    public void Boss(Vector2 at, Colour light)
    {
        behind.Add(new("Glow/dot", at, 700, 1300, 1.9f) { Colour = light.WithAlpha(0.7f), IsLight = false });
        behind.Add(
            new("Glow/rays", at, 200, 1900, 2.3f)
            {
                Colour = light,
                Spin = 0.35f,
                IsLight = false,
            }
        );
        behind.Add(new("Glow/rays", at, 200, 1200, 2.3f) { Colour = light.WithAlpha(0.6f), Spin = -0.5f });
        front.Add(new("Glow/dot", at, 1800, 900, 0.25f) { Colour = light.WithAlpha(0.5f) });
        front.Add(new("Glow/gold", at, 120, 380, 0.28f) { Spin = 0.6f, IsLight = false });
        for (var i = 0; i < 3; i++)
            front.Add(
                new("Glow/ring", at, 60, 700 + 250 * i, 0.7f) { Delay = 0.16f * i, Colour = light.WithAlpha(0.2f) }
            );
        Splinters("Glow/spark", at, 40, 760, light, 1.5f);
        for (var i = 0; i < 36; i++)
            front.Add(
                new($"Table/coin/{chance.Next(GoldEffectData.Frames)}", at, 44, 30, 1.1f + chance.NextSingle())
                {
                    Speed = new((chance.NextSingle() - 0.5f) * 900, 250 + 550 * chance.NextSingle()),
                    Weight = 1100,
                    Turn = Angle(),
                    Spin = 6,
                    IsLight = false,
                }
            );
    }

    /// <summary>
    /// Shows the bubbles that a wave leaves behind. They rise for a few seconds, while the sea is empty.
    /// </summary>
    /// <param name="way">Direction of the wave: 1 to the right, -1 to the left.</param>
    /// <param name="startSeconds">Seconds until the wave enters the screen.</param>
    /// <param name="screenSeconds">Seconds that the wave takes to cross the screen.</param>
    public void Wake(int way, float startSeconds, float screenSeconds)
    {
        for (var i = 0; i < 160; i++)
        {
            var across = chance.NextSingle();
            var size = 10 + 24 * chance.NextSingle() * chance.NextSingle();
            behind.Add(
                new(
                    "Glow/bubble",
                    new((across - 0.5f) * way * Stage.Width, (chance.NextSingle() - 0.6f) * Stage.Height),
                    size * 0.5f,
                    size,
                    2 + 2.5f * chance.NextSingle()
                )
                {
                    Delay = startSeconds + screenSeconds * across,
                    Speed = new(way * (10 + 40 * chance.NextSingle()), 50 + 4 * size),
                    IsLight = false,
                }
            );
        }
    }

    /// <summary>Shows lightning between two fish, with a spark that runs along it.</summary>
    public void Lightning(Vector2 from, Vector2 to)
    {
        const float runs = 0.3f,
            life = 2,
            flicker = 0.12f;
        var way = to - from;
        var size = new Vector2(70, way.Length());
        var turn = MathF.Atan2(-way.X, way.Y);
        for (var i = 0; i * flicker < life; i++)
            front.Add(
                new($"Glow/lightning_{chance.Next(3)}", (from + to) / 2, size, size, flicker * 2)
                {
                    Delay = i * flicker,
                    Turn = turn,
                }
            );
        front.Add(
            new("Glow/shock", from, 60, 130, life)
            {
                Speed = way / runs,
                Moves = runs,
                Spin = 3,
            }
        );
    }

    /// <summary>Marks the fish from which lightning jumps to others.</summary>
    public void LightningHead(Vector2 at) => front.Add(new("Glow/shock", at, 60, 170, 2) { Spin = 2 });

    private void Splinters(
        string picture,
        Vector2 at,
        int count,
        float speed,
        Colour colour,
        float life,
        float delaySeconds = 0
    )
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(Angle());
            var strength = 0.35f + 0.65f * chance.NextSingle();
            var size = 18 + 26 * chance.NextSingle();
            front.Add(
                new(picture, at, size, size * 0.4f, life * (0.6f + 0.4f * chance.NextSingle()))
                {
                    Delay = delaySeconds,
                    Speed = new Vector2(cos, sin) * speed * strength,
                    Weight = speed * 0.9f,
                    Spin = 4,
                    Colour = colour,
                }
            );
        }
    }

    private float Angle() => chance.NextSingle() * MathF.Tau;
}
