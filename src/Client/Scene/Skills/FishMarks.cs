/*
 * Turns marks on dying fish into short-lived pictures in two layers. Adding a mark only stores it;
 * nothing is drawn until the regular update advances its clock and finds that a set of pictures is
 * due. The set is then placed at the fish's current position on the screen, by the method for the
 * mark's kind. Marks and pictures have separate lives: a picture handed to a layer stays there
 * after its mark has been removed. Explosions and the shared colours can also be used without a
 * mark.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Draws the effects around fish that are killed by a skill or a laser.</summary>
/// <param name="front">Draws in front of the fish.</param>
/// <param name="behind">Draws behind the fish.</param>
internal sealed class FishMarks(Sparks front, Sparks behind, Random chance)
{
    public static readonly Colour Storm = new(150, 190, 255);
    public static readonly Colour Cold = new(165, 230, 255);
    public static readonly Colour Hot = new(255, 150, 60);

    /// <summary>Names of the pictures of lightning bolts.</summary>
    public static readonly string[] Bolts = ["Glow/lightning_0", "Glow/lightning_1", "Glow/lightning_2"];

    /// <summary>Almost half a turn to each side, in radians: pictures with this limit may have any angle.</summary>
    private const float AnyAngle = 3;

    private static readonly Colour m_Smoke = new(96, 74, 78, 120);

    /// <summary>
    /// Marks that wait for their delay or are playing. Each one carries its own clock, so marks of
    /// different ages need no common timer.
    /// </summary>
    private readonly List<FishMark> m_Marks = [];

    /// <summary>
    /// Shows an effect around a fish for <paramref name="life"/> seconds, after <paramref name="delay"/> seconds.
    /// </summary>
    public void Add(Fish fish, SkillMark kind, float delay, float life) => m_Marks.Add(new(fish, kind, delay, life));

    public void Update(float delta)
    {
        // FishMark is a struct that changes itself, so the loop needs references into the list's
        // own storage: on a copy, the time added by Advance would be lost. The list must not grow
        // or shrink inside the loop, because the span would then no longer match it.
        foreach (ref var mark in CollectionsMarshal.AsSpan(m_Marks))
        {
            // At most one set of pictures appears per update. After a long frame the mark is
            // behind its schedule and catches up by playing on each of the next updates.
            var playsNow = mark.Advance(delta);
            if (playsNow)
                Play(mark);
        }

        // Removal has to come after the loop: Advance reports a mark that has reached its end as
        // due, so its last pictures are played once before it goes.
        m_Marks.RemoveAll(static mark => mark.IsLast);
    }

    /// <summary>Shows an explosion with smoke, after <paramref name="delay"/> seconds.</summary>
    public void Burst(Sparks layer, Vector2 position, float size, float delay)
    {
        layer.Add(
            new("Glow/dot", position, from: size * 1.6f, to: size * 0.8f, life: 0.45f)
            {
                Delay = delay,
                Colour = Hot,
            }
        );
        layer.Add(
            new("Glow/hit", position, from: size * 0.3f, to: size * 0.9f, life: 0.25f)
            {
                Delay = delay,
                Turn = chance.PlusMinus(AnyAngle),
            }
        );
        layer.Add(
            new("Glow/ring", position, from: size * 0.2f, to: size * 1.5f, life: 0.4f)
            {
                Delay = delay,
                Colour = Hot.WithAlpha(0.6f),
            }
        );
        // The smoke goes behind the fish whichever layer the caller has chosen, and at 1.5 seconds
        // it outlasts the other three pictures.
        behind.Add(
            new("Glow/smoke", position, from: size * 0.4f, to: size * 1.2f, life: 1.5f)
            {
                Delay = delay,
                Speed = new(0, 45),
                Spin = chance.PlusMinus(0.5f),
                Colour = m_Smoke,
                IsLight = false,
            }
        );
    }

    /// <summary>Length of a fish in window units, within limits: its effects are drawn in proportion to it.</summary>
    private static float SizeOf(Fish fish)
    {
        // A fish at or behind the camera is treated as if it were one unit in front, which keeps
        // the depth positive for the scale.
        var depth = Math.Max(fish.Position.Z, 1);
        var lengthOnScreen = fish.Data.Size.X * fish.Scale * Lens.Scale(depth);
        // A fish 20 units long gets effects for 50, so that they stay visible, and one of 900 gets
        // effects for 420, so that they don't fill the screen.
        return Math.Clamp(lengthOnScreen, 50, 420);
    }

    private void Play(in FishMark mark)
    {
        // The position is read again for each set, so new pictures appear where a moving fish is
        // now, while earlier ones keep the position they were given.
        var position = Lens.ToScreen(mark.Fish.Position);
        var size = SizeOf(mark.Fish);
        switch (mark.Kind)
        {
            case SkillMark.Volts:
                PlayVolts(mark, position, size);
                break;
            case SkillMark.Ice:
                PlayIce(mark, position, size);
                break;
            case SkillMark.Fire:
                PlayFire(mark, position, size);
                break;
            case SkillMark.Heat:
                PlayHeat(mark, position, size);
                break;
        }
    }

    private void PlayVolts(in FishMark mark, Vector2 position, float size)
    {
        // The bolt strikes only once, with the first set. Each later set adds a shock that lives
        // 0.2 seconds; as sets are 0.09 seconds apart, two or three shocks overlap and the fish
        // seems to crackle without a gap.
        if (mark.IsFirst)
        {
            Strike(position, size);
            return;
        }

        var offset = new Vector2(chance.PlusMinus(size * 0.2f), chance.PlusMinus(size * 0.12f));
        front.Add(
            new("Glow/shock", position + offset, from: size * 0.9f, to: size * 1.15f, life: 0.2f)
            {
                Turn = chance.PlusMinus(AnyAngle),
                Colour = Colour.White.WithAlpha(0.8f),
            }
        );
    }

    private void PlayIce(in FishMark mark, Vector2 position, float size)
    {
        if (mark.IsFirst)
        {
            // The block lives 1.3 times as long as the mark, so it is still there when the
            // splinters fly: for a mark of 2 seconds it lasts 2.6.
            front.Add(
                new("Table/ice_block", position, from: size * 0.3f, to: size * 1.25f, life: mark.Life * 1.3f)
                {
                    Turn = chance.PlusMinus(0.4f),
                    Colour = Colour.White.WithAlpha(0.5f),
                    IsLight = false,
                }
            );
            return;
        }

        // This is tested before the random choice below, so that the breaking of the ice is not
        // left to chance.
        if (mark.IsLast)
        {
            Break(position, size);
            return;
        }

        // The ice glitters now and then.
        var glittersNow = chance.Next(3) == 0;
        // One set in three passes, which gives a glitter about every 0.27 seconds on average.
        if (!glittersNow)
            return;

        var offset = new Vector2(chance.PlusMinus(size * 0.45f), chance.PlusMinus(size * 0.25f));
        front.Add(new("Glow/spark", position + offset, from: 8, to: 30, life: 0.35f) { Turn = chance.PlusMinus(1) });
    }

    private void PlayFire(in FishMark mark, Vector2 position, float size)
    {
        // Only the end is special here: the first set is already a flame, and the last one is an
        // explosion instead of a flame.
        if (mark.IsLast)
        {
            Burst(front, position, size * 1.5f, delay: 0);
            return;
        }

        // Y points up, so the flames start a little above the middle of the fish and rise from
        // there.
        var offset = new Vector2(chance.PlusMinus(size * 0.35f), size * 0.15f);
        var initialSize = new Vector2(size * 0.2f, size * 0.26f);
        var finalSize = new Vector2(size * 0.3f, size * 0.5f);
        front.Add(
            new("Glow/flame", position + offset, initialSize, finalSize, Life: 0.45f)
            {
                Speed = new(chance.PlusMinus(20), 90),
                Turn = chance.PlusMinus(0.25f),
                IsLight = false,
            }
        );
    }

    private void PlayHeat(in FishMark mark, Vector2 position, float size)
    {
        // The flash and the ring mark the hit once; the later sets are sparks that shrink as they
        // rise.
        if (mark.IsFirst)
        {
            front.Add(
                new("Glow/hit", position, from: size * 0.3f, to: size * 0.9f, life: 0.3f)
                {
                    Turn = chance.PlusMinus(AnyAngle),
                }
            );
            front.Add(new("Glow/ring", position, from: size * 0.3f, to: size * 1.3f, life: 0.45f) { Colour = Hot });
            return;
        }

        var offset = new Vector2(chance.PlusMinus(size * 0.4f), chance.PlusMinus(size * 0.2f));
        front.Add(
            new("Glow/spark", position + offset, from: 22, to: 6, life: 0.6f)
            {
                Speed = new(chance.PlusMinus(60), 70),
                Colour = Hot,
            }
        );
    }

    /// <summary>Shows a lightning bolt from the top of the screen to a fish.</summary>
    private void Strike(Vector2 fish, float size)
    {
        // The origin is the middle of the screen. Starting 40 units above the top edge keeps the
        // upper end of the bolt out of sight.
        const float screenTop = Stage.Height / 2;
        var start = new Vector2(fish.X + chance.PlusMinus(140), screenTop + 40);
        var distance = fish - start;
        var middle = (start + fish) / 2;
        // The picture is centred halfway between start and fish, so a height equal to their
        // distance makes it reach exactly from one to the other. The width follows the fish within
        // limits: a size of 50 gives 70 rather than 35, and 420 gives 170 rather than 294.
        var boltSize = new Vector2(Math.Clamp(size * 0.7f, 70, 170), distance.Length());
        // Positive turns are counter-clockwise. For a fish 100 to the right of the start and 400
        // below it, the turn is about 0.24, which swings the lower end to the right.
        var turn = MathF.Atan2(distance.X, -distance.Y); // 0 if the bolt strikes straight down

        // Two bolts, one after the other, then a flash and a ring where they hit.
        for (var i = 0; i < 2; i++)
        {
            var bolt = Bolts[chance.Next(Bolts.Length)];
            front.Add(
                new(bolt, middle, From: boltSize, To: boltSize, Life: 0.2f)
                {
                    Delay = 0.13f * i,
                    Turn = turn,
                }
            );
        }

        front.Add(new("Glow/dot", fish, from: size * 2.2f, to: size, life: 0.25f) { Colour = Storm });
        front.Add(
            new("Glow/ring", fish, from: size * 0.3f, to: size * 1.8f, life: 0.35f) { Colour = Storm.WithAlpha(0.7f) }
        );
    }

    /// <summary>Shows the ice around a fish breaking into splinters.</summary>
    private void Break(Vector2 position, float size)
    {
        const int splinters = 9;
        front.Add(new("Glow/dot", position, from: size, to: size * 1.8f, life: 0.35f) { Colour = Cold });
        front.Add(new("Glow/ring", position, from: size * 0.4f, to: size * 1.6f, life: 0.45f) { Colour = Cold });
        for (var i = 0; i < splinters; i++)
        {
            // The splinters fly off in all directions, at about the same angle from each other.
            var angle = MathF.Tau * (i + chance.NextSingle()) / splinters;
            // Each splinter has its own sector of 40 degrees and a random angle within it: number
            // 2 flies off somewhere between 80 and 120 degrees. This avoids both large gaps and a
            // regular star.
            var (sin, cos) = MathF.SinCos(angle);
            var picture = i % 3 == 0 ? "Glow/snowflake" : "Glow/spark";
            var life = 0.7f + 0.3f * chance.NextSingle();
            // Multiplied by the size below, so that splinters of a large fish fly further: at a
            // size of 100 the speed is between 90 and 190.
            var speedFactor = 0.9f + chance.NextSingle();
            front.Add(
                new(picture, position, from: 34, to: 12, life)
                {
                    Speed = new Vector2(cos, sin) * size * speedFactor,
                    Weight = 420,
                    Spin = chance.PlusMinus(6),
                    Colour = Cold,
                    IsLight = false,
                }
            );
        }
    }
}
