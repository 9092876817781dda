using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Runner;

/// <summary>Draws a run: the penguin, the pieces that it flies past, and the background layers.</summary>
internal sealed class SkellanScene
{
    private const float RunPicturesASecond = 8;
    private const float DiePicturesASecond = 12;

    /// <summary>
    /// Angle in radians by which the penguin looks up or down at most. It does so from <see cref="SpeedOfMostTilt"/>
    /// on, in units a second.
    /// </summary>
    private const float MostTilt = 0.35f;
    private const float SpeedOfMostTilt = 1600;

    private static readonly string[] m_RunPictures = [.. Enumerable.Range(0, 8).Select(static i => $"Runner/Run_{i}")];
    private static readonly string[] m_DiePictures = [.. Enumerable.Range(0, 12).Select(static i => $"Runner/Die_{i}")];
    private static readonly string[] m_DigitPictures = [.. Enumerable.Range(0, 4).Select(static i => $"Runner/{i}")];

    /// <summary>
    /// Background layers, with their speed relative to the ground's: the farther away a layer is, the slower it moves.
    /// </summary>
    private static readonly (string Name, float Speed)[] m_BackgroundSpeeds =
    [("far", 0.05f), ("middle", 0.21f), ("near", 1.4f)];

    private readonly SkellanManager m_Run;
    private readonly SkellanPlayer m_Player;
    private readonly Bodies m_Bodies;
    private readonly SkellanBgFactory m_Pieces;
    private readonly Node m_Figure;
    private readonly Sprite m_FigureSprite;
    private readonly (Node Node, float Speed)[] m_Backgrounds;

    /// <summary>Seconds since the scene was created or the penguin last hit something; chooses its picture.</summary>
    private float m_PictureSeconds;

    /// <summary>Distance that the ground has moved, in units.</summary>
    private double m_Distance;

    public SkellanScene(Node scene, SkellanManager run, SkellanPlayer player, Bodies bodies)
    {
        m_Run = run;
        m_Player = player;
        m_Bodies = bodies;
        var layers = RoleSkellan.Config.SkellanPillarConfigDic.Values;
        var chance = new Random((int)GlobalTimer.Instance.Ticks);
        m_Pieces = new(layers, scene.At("Pieces"), scene.At("BgTop"), scene.At("BgBottom"), bodies, chance);
        m_Figure = scene.At("Player");
        m_FigureSprite = m_Figure.Need<Sprite>();
        m_Backgrounds = [.. m_BackgroundSpeeds.Select(depth => (scene.At(depth.Name), depth.Speed))];
        run.Hit += OnHit;
        Begin();
    }

    /// <summary>Where the penguin starts.</summary>
    public static Vector2 PlaceOf(Node scene)
    {
        var place = scene.At("Player").Place;
        return new(place.X, place.Y);
    }

    public static string DigitPictureOf(int number) =>
        m_DigitPictures[Math.Clamp(number, 0, m_DigitPictures.Length - 1)];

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
        m_PictureSeconds += delta;
        if (!m_Run.IsPause)
        {
            m_Pieces.Update(delta, m_Run.LastChangeSpeedRate);
            var ground = RoleSkellan.Config.SkellanPillarConfigDic[Config.SkellanBgType.Bottom_Stone];
            m_Distance += ground.GetSpeed(m_Run.LastChangeSpeedRate) * delta;
        }
        m_Bodies.Step(delta);
        foreach (var (background, speed) in m_Backgrounds)
        {
            // The picture repeats itself after the width of the window.
            var shift = (float)(m_Distance * speed % Stage.Width);
            background.Place = new(-shift, 0, 0);
        }
        ShowPlayer();
    }

    private void ShowPlayer()
    {
        // The penguin looks up when it rises, and down when it falls.
        var tilt = Math.Clamp(m_Player.Rise / SpeedOfMostTilt, -1, 1) * MostTilt;
        m_Figure.Place = new(m_Player.Place, 0);
        m_Figure.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, tilt);
        if (m_Run.IsDying)
        {
            var frame = (int)(m_PictureSeconds * DiePicturesASecond);
            m_FigureSprite.Name = m_DiePictures[Math.Min(frame, m_DiePictures.Length - 1)];
        }
        else
        {
            var frame = (int)(m_PictureSeconds * RunPicturesASecond);
            m_FigureSprite.Name = m_RunPictures[frame % m_RunPictures.Length];
        }
    }

    private void OnHit()
    {
        m_PictureSeconds = 0;
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.SkellanHitClip);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.SkellanDeadClip);
    }
}
