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
    public void Net(Vector2 position, byte launcherType, bool isMine)
    {
        if (launcherType >= m_Shots.Length)
            return;
        var colour = m_Shots[launcherType];
        var strength = isMine ? 0.9f : 0.55f;
        var size = isMine ? 112f : 84;
        // Piercing bullets fly through whole schools and leave a net at each fish, so their nets are smaller.
        if (launcherType == LauncherSetting.Piercing)
            size *= 0.65f;

        // A flash, the net, and a ring of light that grows beyond it.
        front.Add(
            new("Glow/hit", position, from: size * 0.3f, to: size * 0.7f, life: 0.14f)
            {
                Turn = Angle(),
                Colour = Colour.White.WithAlpha(strength),
                IsLight = false,
            }
        );
        front.Add(
            new($"Table/net_{launcherType}", position, from: size * 0.3f, to: size, life: 0.45f)
            {
                Turn = Angle(),
                Spin = 0.8f,
                Colour = Colour.White.WithAlpha(strength),
                IsLight = false,
            }
        );
        front.Add(
            new("Glow/ring", position, from: size * 0.3f, to: size * 1.25f, life: 0.3f)
            {
                Colour = colour.WithAlpha(0.35f * strength),
            }
        );
        Splinters("Glow/dot", position, count: isMine ? 6 : 3, speed: 200, colour, life: 0.4f);
    }

    /// <summary>Shows a flash where a caught fish pays out.</summary>
    public void Catch(Vector2 position, float size)
    {
        behind.Add(new("Glow/dot", position, from: size, to: size * 2.4f, life: 0.5f) { Colour = m_Golden });
        Splinters("Glow/spark", position, count: 5, speed: size * 2.2f, m_Golden, life: 0.6f);
    }

    /// <summary>Shows a frozen fish breaking apart after a delay.</summary>
    public void Ice(Vector2 position, float size, float delaySeconds)
    {
        size = Math.Clamp(size, 60, 360);
        front.Add(
            new("Glow/dot", position, from: size, to: size * 1.8f, life: 0.4f)
            {
                Delay = delaySeconds,
                Colour = m_Ice,
            }
        );
        front.Add(
            new("Glow/ring", position, from: size * 0.4f, to: size * 1.6f, life: 0.5f)
            {
                Delay = delaySeconds,
                Colour = m_Ice,
            }
        );
        Splinters("Glow/spark", position, count: 9, speed: size * 2.4f, m_Ice, life: 0.8f, delaySeconds);
    }

    /// <summary>Shows a flash where a coin reaches its owner.</summary>
    public void Arrive(Vector2 position) =>
        front.Add(new("Glow/spark", position, from: 90, to: 30, life: 0.25f) { Colour = m_Golden, Turn = Angle() });

    /// <summary>
    /// Shows the catch of a valuable fish, or of one with a red packet, for all to notice: light bursts out behind the
    /// fish, and coins fly.
    /// </summary>
    public void Boss(Vector2 position, Colour light)
    {
        ShineBehind(position, light);

        // A short flash at the fish, and three rings, each larger and later than the one before.
        front.Add(new("Glow/dot", position, from: 1800, to: 900, life: 0.25f) { Colour = light.WithAlpha(0.5f) });
        front.Add(new("Glow/gold", position, from: 120, to: 380, life: 0.28f) { Spin = 0.6f, IsLight = false });
        for (var i = 0; i < 3; i++)
            front.Add(
                new("Glow/ring", position, from: 60, to: 700 + 250 * i, life: 0.7f)
                {
                    Delay = 0.16f * i,
                    Colour = light.WithAlpha(0.2f),
                }
            );

        const int coins = 36;
        Splinters("Glow/spark", position, count: 40, speed: 760, light, life: 1.5f);
        for (var i = 0; i < coins; i++)
            front.Add(JumpingCoin(position));
    }

    /// <summary>
    /// Shows the bubbles that a wave leaves behind. They rise for a few seconds, while the sea is empty.
    /// </summary>
    /// <param name="direction">Direction of the wave: 1 to the right, -1 to the left.</param>
    /// <param name="startSeconds">Seconds until the wave enters the screen.</param>
    /// <param name="screenSeconds">Seconds that the wave takes to cross the screen.</param>
    public void Wake(int direction, float startSeconds, float screenSeconds)
    {
        const int bubbles = 160;
        for (var i = 0; i < bubbles; i++)
        {
            // Fraction of the screen that the wave has crossed when it leaves this bubble.
            var crossed = chance.NextSingle();
            var size = 10 + 24 * chance.NextSingle() * chance.NextSingle(); // most are small
            var x = (crossed - 0.5f) * direction * Stage.Width;
            var y = (chance.NextSingle() - 0.6f) * Stage.Height; // some begin below the screen
            var life = 2 + 2.5f * chance.NextSingle();

            // The bubble drifts after the wave, and rises faster if it is large.
            var drift = direction * (10 + 40 * chance.NextSingle());
            var rise = 50 + 4 * size;
            behind.Add(
                new("Glow/bubble", new(x, y), from: size * 0.5f, to: size, life)
                {
                    Delay = startSeconds + screenSeconds * crossed,
                    Speed = new(drift, rise),
                    IsLight = false,
                }
            );
        }
    }

    /// <summary>Shows lightning between two fish, with a spark that runs along it.</summary>
    public void Lightning(Vector2 from, Vector2 to)
    {
        const float runSeconds = 0.3f;
        const float life = 2;
        const float flickerSeconds = 0.12f;
        const int bolts = (int)(life / flickerSeconds) + 1;

        var distance = to - from;
        var middle = (from + to) / 2;
        var size = new Vector2(70, distance.Length());
        var turn = MathF.Atan2(-distance.X, distance.Y); // 0 if the lightning runs straight up

        // The lightning flickers: another bolt appears before the last one has faded.
        for (var i = 0; i < bolts; i++)
        {
            var bolt = FishMarks.Bolts[chance.Next(FishMarks.Bolts.Length)];
            front.Add(
                new(bolt, middle, From: size, To: size, Life: flickerSeconds * 2)
                {
                    Delay = i * flickerSeconds,
                    Turn = turn,
                }
            );
        }

        front.Add(
            new("Glow/shock", from, from: 60, to: 130, life)
            {
                Speed = distance / runSeconds,
                Moves = runSeconds,
                Spin = 3,
            }
        );
    }

    /// <summary>Marks the fish from which lightning jumps to others.</summary>
    public void LightningHead(Vector2 position) =>
        front.Add(new("Glow/shock", position, from: 60, to: 170, life: 2) { Spin = 2 });

    /// <summary>Shows a glow behind a fish, with two wheels of rays that turn in opposite directions.</summary>
    private void ShineBehind(Vector2 position, Colour light)
    {
        behind.Add(
            new("Glow/dot", position, from: 700, to: 1300, life: 1.9f)
            {
                Colour = light.WithAlpha(0.7f),
                IsLight = false,
            }
        );
        behind.Add(
            new("Glow/rays", position, from: 200, to: 1900, life: 2.3f)
            {
                Colour = light,
                Spin = 0.35f,
                IsLight = false,
            }
        );
        behind.Add(
            new("Glow/rays", position, from: 200, to: 1200, life: 2.3f)
            {
                Colour = light.WithAlpha(0.6f),
                Spin = -0.5f,
            }
        );
    }

    private Spark JumpingCoin(Vector2 position)
    {
        var picture = $"Table/coin/{chance.Next(GoldEffectData.Frames)}";
        var life = 1.1f + chance.NextSingle();
        var sideways = (chance.NextSingle() - 0.5f) * 900;
        var upwards = 250 + 550 * chance.NextSingle();
        return new(picture, position, from: 44, to: 30, life)
        {
            Speed = new(sideways, upwards),
            Weight = 1100,
            Turn = Angle(),
            Spin = 6,
            IsLight = false,
        };
    }

    private void Splinters(
        string picture,
        Vector2 position,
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
            var speedFactor = 0.35f + 0.65f * chance.NextSingle();
            var size = 18 + 26 * chance.NextSingle();
            var ownLife = life * (0.6f + 0.4f * chance.NextSingle());
            front.Add(
                new(picture, position, from: size, to: size * 0.4f, ownLife)
                {
                    Delay = delaySeconds,
                    Speed = new Vector2(cos, sin) * speed * speedFactor,
                    Weight = speed * 0.9f,
                    Spin = 4,
                    Colour = colour,
                }
            );
        }
    }

    private float Angle() => chance.NextSingle() * MathF.Tau;
}
