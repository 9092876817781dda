using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.FishPool;

/// <summary>
/// The pool's fish. It swims along random paths; half of them end in front of the player, where the fish stops and
/// laughs. It has one model for the side view and another for the front view, and changes between them at an angle
/// where this hardly shows.
/// </summary>
public sealed class TamselMove
{
    public const float Pos_Z_Min = 500;
    public const float Pos_Z_Max = 800;

    private const float Speed = 25;
    private const float LaughSeconds = 3.1f;
    private const int PointsOfWay = 4;

    /// <summary>Length of a fish of scale 1, and the size of its front model as a fraction of that.</summary>
    private const float Length = 150;
    private const float FaceShare = 0.6f;

    /// <summary>
    /// Angles from the side view, in radians: turned further than FaceFrom towards the player, the fish shows its front
    /// model; away from him it never turns further than AwayMost. TurnSpeed is in radians a second.
    /// </summary>
    private const float FaceFrom = 0.95f;
    private const float AwayMost = 0.9f;
    private const float TurnSpeed = 2.6f;

    private static readonly Looks m_Plain = new("koi", "koi_look", "koi_laugh");
    private static readonly Looks m_Golden = new("koi_gold", "koi_gold_look", "koi_gold_laugh");

    /// <summary>Names of all models, to be loaded before the fish is shown.</summary>
    public static readonly string[] Bodies =
    ["koi", "koi_gold", "koi_crown", "koi_look", "koi_laugh", "koi_gold_look", "koi_gold_laugh", "koi_crown_front"];

    private readonly Vista m_Vista;
    private readonly Random m_Chance;
    private readonly Node m_Shoal;
    private readonly Dictionary<string, Swimmer> m_Bodies = [];
    private readonly List<Vector3> m_Way = [];
    private Vector3 m_Place = new(0, 0, Pos_Z_Min);
    private Vector3 m_Course = Vector3.UnitX;
    private Looks m_Looks = m_Plain;
    private float m_FishScale = 1;
    private float m_Along;
    private float m_Turn;
    private float m_Laughing;
    private bool m_HasCrown;
    private bool m_IsCaught;

    /// <summary>Whether the current path ends with a laugh. The first one always does.</summary>
    private bool m_IsLastShowLaugh = true;

    public TamselMove(Vista vista, Random chance)
    {
        m_Vista = vista;
        m_Chance = chance;
        vista.World.DropChildren();
        m_Shoal = new("Shoal", vista.World);
        m_Shoal.Add(new Shoal());
        foreach (var name in Bodies)
            if (FishResManager.Instance.GetGuest(name) is { } body)
                m_Bodies[name] = new Node(name, m_Shoal) { Shown = false }.Add(new Swimmer(body));
    }

    public bool IsLaughing => m_Laughing > 0;

    /// <summary>Where the fish appears in the <see cref="Vista"/>, in the units of its node.</summary>
    public Vector2 GetFishScreenPos() => m_Vista.ToPicture(m_Place);

    public float ShadowScale => CaculateShadowScale(m_Place.Z);

    public static float CaculateShadowScale(float z) => Math.Max(1 - z / Pos_Z_Max, 0.5f);

    /// <summary>Distance for a height on the screen: what is higher is farther away.</summary>
    public static float DepthOf(float screenY) => Math.Max(screenY * Pos_Z_Max / 520, Pos_Z_Min);

    /// <param name="material">0 for the plain fish, else the golden one.</param>
    public void Dress(byte material, float scale, bool hasCrown)
    {
        m_Looks = material == 0 ? m_Plain : m_Golden;
        m_FishScale = scale;
        m_HasCrown = hasCrown;
    }

    /// <summary>Starts a new random path from the fish's position.</summary>
    public void StartMove()
    {
        m_Along = 0;
        m_Laughing = 0;
        m_Way.Clear();
        m_Way.Add(m_Place);
        for (var i = 0; i < PointsOfWay; i++)
            m_Way.Add(GetRandomPos());
        if (!m_IsLastShowLaugh)
            return;
        m_Way.Add(new(0, 0, 600));
        m_Way.Add(new(0, 0, 400));
    }

    /// <summary>Stops the fish, and moves it to a random position at once.</summary>
    public void EndMove()
    {
        m_Way.Clear();
        m_Place = GetRandomPos();
    }

    /// <summary>Makes the fish struggle on the spot, or swim on.</summary>
    public void AnimationAttack(bool isShown)
    {
        m_IsCaught = isShown;
        Play(isShown ? ReliefClip.Attack : ReliefClip.Swim);
    }

    public void Update(float delta)
    {
        if (IsLaughing)
        {
            m_Laughing -= delta;
            if (m_Laughing <= 0)
            {
                Play(ReliefClip.Swim);
                StartMove();
            }
        }
        else if (m_Way.Count > 1 && !m_IsCaught)
            Swim(delta);
        Show(delta);
    }

    /// <summary>
    /// Position and direction on a Catmull-Rom spline from <paramref name="b"/> to <paramref name="c"/>, at
    /// <paramref name="t"/> from 0 to 1.
    /// </summary>
    private static (Vector3 Place, Vector3 Course) Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        var p = c - a;
        var q = 2 * a - 5 * b + 4 * c - d;
        var r = 3 * b - a - 3 * c + d;
        return (b + 0.5f * (p * t + q * (t * t) + r * (t * t * t)), 0.5f * (p + 2 * q * t + 3 * r * (t * t)));
    }

    private Vector3 GetRandomPos()
    {
        var x = 200 + 650 * m_Chance.NextSingle();
        var y = 200 + 320 * m_Chance.NextSingle();
        return Lens.ToWorld(Lens.FromCorner(new(x, y)), DepthOf(y));
    }

    private void Swim(float delta)
    {
        var last = m_Way.Count - 1;
        var leg = Math.Min((int)m_Along, last - 1);
        var (place, course) = Curve(
            m_Way[Math.Max(leg - 1, 0)], m_Way[leg], m_Way[leg + 1], m_Way[Math.Min(leg + 2, last)], m_Along - leg
        );
        m_Place = place;
        if (course.LengthSquared() > 1)
            m_Course = Vector3.Normalize(course);
        m_Along += Speed * delta / Math.Max(course.Length(), 5);
        if (m_Along >= last)
            AnimationEnd();
    }

    private void AnimationEnd()
    {
        var hasLaughed = m_IsLastShowLaugh;
        m_IsLastShowLaugh = m_Chance.Next(2) == 1;
        if (!hasLaughed)
        {
            StartMove();
            return;
        }
        m_Laughing = LaughSeconds;
        m_Course = -Vector3.UnitZ;
        Play(ReliefClip.Taunt);
    }

    private void Play(ReliefClip clip)
    {
        foreach (var body in m_Bodies.Values)
            body.Play(clip);
    }

    private void Show(float delta)
    {
        // Angles about the vertical axis: at 0 the fish faces right, at π left, at π/2 towards the player, and at -π/2
        // away from him.
        var wanted = MathF.Atan2(-m_Course.Z, m_Course.X);
        if (wanted is < -AwayMost and > AwayMost - MathF.PI)
            wanted = wanted > -MathF.PI / 2 ? -AwayMost : AwayMost - MathF.PI;
        var rest = MathF.IEEERemainder(wanted - m_Turn, MathF.Tau);
        m_Turn = MathF.IEEERemainder(m_Turn + Math.Clamp(rest, -TurnSpeed * delta, TurnSpeed * delta), MathF.Tau);

        var toPlayer = m_Turn - MathF.PI / 2;
        var isFront = MathF.Abs(toPlayer) < MathF.PI / 2 - FaceFrom;
        var shown =
            !isFront ? m_Looks.Side
            : IsLaughing ? m_Looks.Laugh
            : m_Looks.Face;
        var crown =
            !m_HasCrown ? ""
            : isFront ? "koi_crown_front"
            : "koi_crown";
        var lean = isFront ? 0 : 0.6f * MathF.Asin(Math.Clamp(m_Course.Y, -0.7f, 0.7f));
        var turn =
            Quaternion.CreateFromAxisAngle(Vector3.UnitY, isFront ? toPlayer : m_Turn)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, lean);
        foreach (var (name, body) in m_Bodies)
        {
            body.Advance(delta);
            body.Node.Shown = name == shown || name == crown;
            body.Node.Place = m_Place;
            body.Node.Turn = turn;
            body.Node.Scale = new(Length * m_FishScale * (isFront ? FaceShare : 1));
        }
    }

    /// <summary>Names of the models for one colour of the fish.</summary>
    private sealed record Looks(string Side, string Face, string Laugh);
}
