using System.Numerics;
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

    private const int Rocks = 16;
    private const int Embers = 60;

    private static readonly string[] m_Lasers =
    ["Glow/laser_0", "Glow/laser_1", "Glow/laser_2", "Glow/laser_3", "Glow/laser_4"];

    /// <summary>Colour of the laser, by cannon type.</summary>
    private static readonly Colour[] m_Beams =
    [new(255, 196, 120), new(255, 130, 160), new(130, 170, 255), new(170, 235, 255), new(255, 150, 90)];

    private readonly List<Vortex> m_Vortexes = [];
    private readonly Random m_Chance = new((int)GlobalTimer.Instance.Ticks);
    private readonly Sparks m_Front = new(SceneObjMgr.Instance.m_UIPanelTransform, depth: -1);
    private readonly Sparks m_Behind = new(SceneObjMgr.Instance.m_Background);
    private readonly FishMarks m_Marks;
    private readonly Frost m_Frost;

    public SkillShow()
    {
        m_Marks = new(m_Front, m_Behind, m_Chance);
        m_Frost = new(m_Front, m_Behind, m_Chance);
    }

    /// <summary>
    /// Names of the pictures used here, so that they can be drawn once before they are needed. Those that catches use,
    /// too, are in <see cref="CatchSparks.Pictures"/>.
    /// </summary>
    public static IEnumerable<string> Pictures =>
        [
            .. FishMarks.Bolts, .. m_Lasers, "Glow/laser", "Glow/shaft", "Glow/snowflake", "Glow/flame", "Glow/smoke",
            "Glow/meteor_tail", "Glow/shock", "Glow/tornado", "Glow/bubble", "Table/ice", "Table/ice_block",
            "Table/meteor",
        ];

    public void Update(float delta)
    {
        m_Marks.Update(delta);
        for (var i = m_Vortexes.Count - 1; i >= 0; i--)
        {
            var isTurning = m_Vortexes[i].Update(delta);
            if (!isTurning)
                m_Vortexes.RemoveAt(i);
        }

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
    public void Mark(Fish fish, SkillMark kind, float delay, float life) => m_Marks.Add(fish, kind, delay, life);

    /// <summary>Lightning skill: shafts of light fall through the water, with lightning bolts between them.</summary>
    public void Lightning()
    {
        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_SD);
        // A flash that lights up the upper part of the screen.
        m_Front.Add(
            new Spark("Glow/dot", new(0, Top), from: 1900, to: 1500, life: 0.25f)
            {
                Colour = FishMarks.Storm.WithAlpha(0.2f),
            }
        );

        const int shafts = 7;
        const float shaftsToMiddle = (shafts - 1) / 2f;
        for (var i = 0; i < shafts; i++)
        {
            var across = i / shaftsToMiddle - 1; // -1 at the left edge, 1 at the right one
            var x = Right * across + m_Chance.PlusMinus(60);
            AddShaft(x, bolt: FishMarks.Bolts[i % FishMarks.Bolts.Length]);
        }
    }

    /// <summary>Freezing skill: ice grows in from the edges of the screen, and snow falls through the sea.</summary>
    public void Freeze()
    {
        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_BD);
        m_Frost.Show();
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
        // A wide glow on the ground, at the lower edge of the screen.
        m_Behind.Add(
            new Spark("Glow/dot", new(0, -Top), From: new Vector2(2400, 900), To: new(2000, 700), Life: 4.5f)
            {
                Colour = FishMarks.Hot.WithAlpha(0.5f),
            }
        );
        for (var i = 0; i < Rocks; i++)
            DropRock(i);
        for (var i = 0; i < Embers; i++)
            RaiseEmber();
    }

    /// <summary>Shows the laser beam of a cannon.</summary>
    /// <param name="seat">Not used.</param>
    /// <param name="degree">Angle of the cannon on this client's screen; 32767 is 90 degrees.</param>
    /// <param name="kind">Type of the cannon.</param>
    public void Laser(byte seat, short degree, byte kind, Launcher cannon)
    {
        const float life = 0.9f;
        const float length = 1500;
        cannon.BulletPosInfo.GetBulletPosAndDir(degree, out var worldDirection, out var worldMuzzle);
        var muzzle = Lens.ToScreen(worldMuzzle);
        var direction = Vector2.Normalize(worldDirection.AsVector2());
        var turn = MathF.Atan2(-direction.X, direction.Y); // 0 if the beam points up
        var middle = muzzle + direction * (length / 2);

        // The beam, a brighter flash in it, and light around the muzzle.
        m_Front.Add(
            new(m_Lasers[kind], middle, From: new Vector2(130, length), To: new(74, length), life)
            {
                Turn = turn,
                Colour = Colour.White.WithAlpha(0.9f),
                IsLight = false,
            }
        );
        m_Front.Add(
            new("Glow/laser", middle, From: new Vector2(190, length), To: new(90, length), Life: life * 0.5f)
            {
                Turn = turn,
                Colour = m_Beams[kind].WithAlpha(0.3f),
            }
        );
        m_Front.Add(
            new("Glow/rays", muzzle, from: 120, to: 260, life)
            {
                Spin = 3,
                Colour = m_Beams[kind].WithAlpha(0.6f),
            }
        );
        m_Front.Add(new("Glow/ring", muzzle, from: 60, to: 260, life: 0.4f) { Colour = m_Beams[kind] });

        const int sparks = 24;
        for (var i = 0; i < sparks; i++)
        {
            var position = muzzle + direction * (length * m_Chance.NextSingle());
            AddBeamSpark(position, direction, m_Beams[kind]);
        }
    }

    /// <summary>Shows a shaft of light, a lightning bolt in it, and a flash at the top of the screen.</summary>
    private void AddShaft(float x, string bolt)
    {
        var delay = 0.9f * m_Chance.NextSingle();
        m_Behind.Add(
            new("Glow/shaft", new(x, 60), From: new Vector2(180, 760), To: new(330, 800), Life: 1.2f)
            {
                Delay = delay,
                Turn = x / 3000, // the further from the middle, the more the shaft leans
                Colour = FishMarks.Storm.WithAlpha(0.55f),
            }
        );
        m_Behind.Add(
            new(bolt, new(x, 120), From: new Vector2(120, 520), To: new(120, 520), Life: 0.28f)
            {
                Delay = delay,
                Turn = m_Chance.PlusMinus(0.2f),
                Colour = Colour.White.WithAlpha(0.6f),
            }
        );
        m_Behind.Add(
            new("Glow/dot", new(x, Top), from: 420, to: 360, life: 0.3f)
            {
                Delay = delay,
                Colour = FishMarks.Storm.WithAlpha(0.5f),
            }
        );
    }

    /// <summary>Lets a spark fly off a laser beam: to one side, and a little in the beam's direction.</summary>
    private void AddBeamSpark(Vector2 position, Vector2 direction, Colour colour)
    {
        var sideways = new Vector2(-direction.Y, direction.X);
        var life = 0.5f + 0.6f * m_Chance.NextSingle();
        m_Front.Add(
            new("Glow/spark", position, from: 34, to: 8, life)
            {
                Speed = sideways * m_Chance.PlusMinus(170) + direction * 120,
                Colour = colour,
                Delay = 0.2f * m_Chance.NextSingle(),
            }
        );
    }

    /// <summary>Lets an ember rise from the ground, after a random delay.</summary>
    private void RaiseEmber()
    {
        var x = m_Chance.PlusMinus(Right);
        var y = -Top + 60 * m_Chance.NextSingle();
        var life = 1.5f + 2 * m_Chance.NextSingle();
        var delay = 0.6f + 2.4f * m_Chance.NextSingle();
        var sideways = m_Chance.PlusMinus(50);
        var upwards = 90 + 170 * m_Chance.NextSingle();
        m_Behind.Add(
            new("Glow/dot", new(x, y), from: 16, to: 6, life)
            {
                Delay = delay,
                Speed = new(sideways, upwards),
                Colour = FishMarks.Hot,
            }
        );
    }

    /// <summary>Lets a burning rock fall into the sea and explode there.</summary>
    /// <param name="number">Index of the rock. Each one falls a little later than the one before.</param>
    private void DropRock(int number)
    {
        const float fallSeconds = 0.55f;
        var speed = new Vector2(-330, -900);
        var target = TargetOfRock(number);
        // Where the middle of the rock's tail is when the fall begins. It ends at the target.
        var tailStart = target - speed * fallSeconds;

        var delay = 0.14f * number;
        var size = 46 + 60 * m_Chance.NextSingle();
        var tailSize = new Vector2(size, size * 3.4f);
        var layer = number % 3 == 0 ? m_Front : m_Behind;
        var heading = MathF.Atan2(-speed.X, speed.Y); // 0 would be up
        layer.Add(
            new("Glow/meteor_tail", tailStart, From: tailSize, To: tailSize, fallSeconds)
            {
                Delay = delay,
                Speed = speed,
                Turn = heading + MathF.PI, // the tail points backwards
                IsLight = false,
            }
        );

        // The rock is at the lower end of its tail, 1.1 times its size ahead of the tail's middle.
        var rockStart = tailStart + Vector2.Normalize(speed) * size * 1.1f;
        layer.Add(
            new("Table/meteor", rockStart, from: size, to: size, life: fallSeconds)
            {
                Delay = delay,
                Speed = speed,
                Spin = m_Chance.PlusMinus(9),
                IsLight = false,
            }
        );
        // Since the rock is ahead of its tail's middle, it reaches the target, and explodes, a little earlier.
        var hitsAfter = delay + fallSeconds * 0.9f;
        m_Marks.Burst(layer, target, size * 2.6f, hitsAfter);
    }

    /// <summary>
    /// Returns where a rock hits the ground, in the lower half of the screen. Each rock has a column of its own; their
    /// order is mixed.
    /// </summary>
    private Vector2 TargetOfRock(int number)
    {
        const float columnsToMiddle = Rocks / 2f;
        var column = number * 7 % Rocks;
        var across = (column + m_Chance.NextSingle()) / columnsToMiddle - 1; // -1 at the left edge, 1 at the right one
        var x = Right * 0.95f * across;
        var y = -Top * (0.1f + 0.8f * m_Chance.NextSingle());
        return new(x, y);
    }
}
