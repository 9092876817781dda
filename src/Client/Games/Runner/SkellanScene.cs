using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Runner;

/// <summary>Draws a run: the penguin, the pieces that it flies past, and the background layers.</summary>
internal sealed class SkellanScene
{
    private const float RunFrames = 8;
    private const float DieFrames = 12;
    private const float MostTilt = 0.35f;
    private const float TiltSpeed = 1600;

    private static readonly string[] m_Runs = [.. Enumerable.Range(0, 8).Select(static i => $"Runner/Run_{i}")];
    private static readonly string[] m_Dies = [.. Enumerable.Range(0, 12).Select(static i => $"Runner/Die_{i}")];
    private static readonly string[] m_Digits = [.. Enumerable.Range(0, 4).Select(static i => $"Runner/{i}")];

    /// <summary>
    /// Background layers, with their speed relative to the ground's: the farther away a layer is, the slower it moves.
    /// </summary>
    private static readonly (string Name, float Speed)[] m_Depths = [("far", 0.05f), ("middle", 0.21f), ("near", 1.4f)];

    private readonly SkellanManager m_Run;
    private readonly SkellanPlayer m_Player;
    private readonly Bodies m_Bodies;
    private readonly SkellanBgFactory m_Pieces;
    private readonly Node m_Figure;
    private readonly Sprite m_Look;
    private readonly (Node Node, float Speed)[] m_Panels;

    /// <summary>Seconds since the scene was created or the penguin last hit something; chooses its picture.</summary>
    private float m_Time;

    /// <summary>Distance that the ground has moved, in units.</summary>
    private double m_Distance;

    public SkellanScene(Node scene, SkellanManager run, SkellanPlayer player, Bodies bodies)
    {
        m_Run = run;
        m_Player = player;
        m_Bodies = bodies;
        m_Pieces = new(
            RoleSkellan.Config.SkellanPillarConfigDic.Values,
            scene.At("Pieces"),
            scene.At("BgTop"),
            scene.At("BgBottom"),
            bodies,
            new Random((int)GlobalTimer.Instance.Ticks)
        );
        m_Figure = scene.At("Player");
        m_Look = m_Figure.Need<Sprite>();
        m_Panels = [.. m_Depths.Select(depth => (scene.At(depth.Name), depth.Speed))];
        run.Hit += OnHit;
        Begin();
    }

    /// <summary>Where the penguin starts.</summary>
    public static Vector2 PlaceOf(Node scene)
    {
        var place = scene.At("Player").Place;
        return new(place.X, place.Y);
    }

    public static string DigitOf(int number) => m_Digits[Math.Clamp(number, 0, m_Digits.Length - 1)];

    /// <summary>Resets the scene for a new run.</summary>
    public void Begin()
    {
        m_Run.Reset();
        m_Pieces.Init();
        m_Figure.Shown = true;
    }

    /// <summary>Hides the penguin after a run, since the result panel would cover half of it.</summary>
    public void End() => m_Figure.Shown = false;

    public void Update(float delta)
    {
        m_Time += delta;
        if (!m_Run.IsPause)
        {
            m_Pieces.Update(delta, m_Run.LastChangeSpeedRate);
            var ground = RoleSkellan.Config.SkellanPillarConfigDic[Config.SkellanBgType.Bottom_Stone];
            m_Distance += ground.GetSpeed(m_Run.LastChangeSpeedRate) * delta;
        }
        m_Bodies.Step(delta);
        foreach (var (panel, speed) in m_Panels)
            panel.Place = new(-(float)(m_Distance * speed % Stage.Width), 0, 0);
        ShowPlayer();
    }

    private void ShowPlayer()
    {
        // The penguin looks up when it rises, and down when it falls.
        var tilt = Math.Clamp(m_Player.Rise / TiltSpeed, -1, 1) * MostTilt;
        m_Figure.Place = new(m_Player.Place, 0);
        m_Figure.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, tilt);
        if (m_Run.IsDying)
        {
            var frame = (int)(m_Time * DieFrames);
            m_Look.Name = m_Dies[Math.Min(frame, m_Dies.Length - 1)];
        }
        else
        {
            var frame = (int)(m_Time * RunFrames);
            m_Look.Name = m_Runs[frame % m_Runs.Length];
        }
    }

    private void OnHit()
    {
        m_Time = 0;
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.SkellanHitClip);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.SkellanDeadClip);
    }
}
