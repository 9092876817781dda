/*
 * Composes short light effects out of sparks and hands them to one sheet, which Update moves on by
 * the frame's time. Star and Burst each add a few glowing pictures and then scatter splinters at
 * random angles; Burst can throw coins as well. The sheet exists only from Init to ShutDown, and
 * outside that span requests for effects draw nothing and don't fail.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Scene;

/// <summary>Flashes and sparks for the moment in which something opens or arrives.</summary>
/// <param name="over">The layer of windows above which they are drawn.</param>
public sealed class Glitter(PanleLayer over)
{
    private static readonly Colour m_Golden = new(255, 220, 120);

    /// <summary>
    /// Null before Init and after ShutDown, which is why each use is conditional. A repeated Init
    /// would replace the sheet without shutting down the previous one.
    /// </summary>
    private Sparks? m_Sheet;

    /// <summary>
    /// Also used by DropItemManager to scatter dropped items, so both draw from the same random
    /// sequence.
    /// </summary>
    public Random Chance { get; } = new((int)GlobalTimer.Instance.Ticks);

    public void Init() => m_Sheet = new(SceneObjMgr.Instance.m_UIPanelTransform, (int)over + 1);

    public void Update(float delta) => m_Sheet?.Update(delta);

    public void ShutDown()
    {
        m_Sheet?.Shutdown();
        m_Sheet = null;
    }

    /// <summary>A small flash that draws the player's attention to a position.</summary>
    public void Star(Vector2 position, float size)
    {
        m_Sheet?.Add(new("Glow/gold", position, from: size * 0.4f, to: size, life: 0.3f) { Spin = 0.8f });
        Splinters(position, count: 6, speed: size * 1.6f, m_Golden, life: 0.6f);
    }

    /// <summary>A flash with a ring, sparks and coins, for a chest that opens or a card that is turned over.</summary>
    /// <param name="coins">Number of coins that jump out.</param>
    public void Burst(Vector2 position, float size, Colour light, int coins = 0)
    {
        m_Sheet?.Add(
            new("Glow/dot", position, from: size * 2.2f, to: size * 1.1f, life: 0.28f)
            {
                Colour = light.WithAlpha(0.8f),
            }
        );
        m_Sheet?.Add(new("Glow/gold", position, from: size * 0.5f, to: size * 1.7f, life: 0.34f) { Spin = 0.9f });
        // The second ring starts 0.1 seconds later and grows wider: at size 170 they end at 374
        // and 544.
        for (var i = 0; i < 2; i++)
            m_Sheet?.Add(
                new("Glow/ring", position, from: size * 0.4f, to: size * (2.2f + i), life: 0.6f)
                {
                    Delay = 0.1f * i,
                    Colour = light.WithAlpha(0.2f),
                }
            );
        Splinters(position, count: 22, speed: size * 3.4f, light, life: 1.1f);
        for (var i = 0; i < coins; i++)
            m_Sheet?.Add(JumpingCoin(position, size));
    }

    private Spark JumpingCoin(Vector2 position, float size)
    {
        // Next excludes its upper bound, so the frame number runs from 0 to Frames - 1.
        var picture = $"Table/coin/{Chance.Next(GoldEffectData.Frames)}";
        var life = 0.8f + 0.6f * Chance.NextSingle();
        // Centred on zero, so coins go left or right: at size 170, up to 405 either way.
        var sideways = (Chance.NextSingle() - 0.5f) * (300 + size * 3);
        var upwards = 260 + size * (0.5f + 1.5f * Chance.NextSingle());
        return new(picture, position, from: 34, to: 26, life)
        {
            Speed = new(sideways, upwards),
            Weight = 900,
            Turn = Angle(),
            Spin = 6,
            IsLight = false,
        };
    }

    private void Splinters(Vector2 position, int count, float speed, Colour colour, float life)
    {
        for (var i = 0; i < count; i++)
        {
            // Sine and cosine give a direction of length 1, so the speed alone decides how fast a
            // splinter flies.
            var (sin, cos) = MathF.SinCos(Angle());
            var size = 16 + 30 * Chance.NextSingle();
            m_Sheet?.Add(Splinter(new(cos, sin), size));
        }

        Spark Splinter(Vector2 direction, float size)
        {
            // Each splinter lives for half to all of the given life, so they don't vanish
            // together.
            var ownLife = life * (0.5f + 0.5f * Chance.NextSingle());
            var ownSpeed = direction * speed * (0.3f + 0.7f * Chance.NextSingle());
            return new("Glow/spark", position, from: size, to: size * 0.4f, ownLife)
            {
                Speed = ownSpeed,
                Weight = speed * 0.8f,
                Turn = Angle(),
                Colour = colour,
            };
        }
    }

    private float Angle() => Chance.NextSingle() * 2 * MathF.PI;
}
