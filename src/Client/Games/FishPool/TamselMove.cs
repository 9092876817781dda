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

    /// <summary>Number of random points on a path.</summary>
    private const int RandomPoints = 4;

    /// <summary>Length of a fish of scale 1.</summary>
    private const float Length = 150;

    /// <summary>Size of the front model, relative to that of the side model.</summary>
    private const float FrontSize = 0.6f;

    /// <summary>The fish shows its front model if it faces the player to within this angle, in radians.</summary>
    private const float WidestFrontAngle = MathF.PI / 2 - 0.95f;

    /// <summary>Largest angle from the side view, in radians, at which the fish swims away from the player.</summary>
    private const float MostAwayAngle = 0.9f;

    /// <summary>In radians a second.</summary>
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

    /// <summary>Points of the path that the fish swims along; empty if it has none.</summary>
    private readonly List<Vector3> m_Points = [];
    private Vector3 m_Place = new(0, 0, Pos_Z_Min);
    private Vector3 m_Course = Vector3.UnitX;
    private Looks m_Looks = m_Plain;
    private float m_FishScale = 1;

    /// <summary>
    /// Where the fish is on its path: the index of the last point, plus the fraction of the distance to the next one.
    /// </summary>
    private float m_PathPosition;

    /// <summary>Angle about the vertical axis, in radians: 0 if the fish faces right, π/2 towards the player.</summary>
    private float m_Turn;

    /// <summary>Seconds for which the fish still laughs.</summary>
    private float m_LaughSecondsLeft;
    private bool m_HasCrown;
    private bool m_IsCaught;

    /// <summary>Whether the current path ends with a laugh. The first one always does.</summary>
    private bool m_EndsWithLaugh = true;

    public TamselMove(Vista vista, Random chance)
    {
        m_Vista = vista;
        m_Chance = chance;
        vista.World.DropChildren();
        m_Shoal = new("Shoal", vista.World);
        m_Shoal.Add(new Shoal());
        foreach (var name in Bodies)
            CreateBody(name);
    }

    public bool IsLaughing => m_LaughSecondsLeft > 0;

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
        m_PathPosition = 0;
        m_LaughSecondsLeft = 0;
        m_Points.Clear();
        m_Points.Add(m_Place);
        for (var i = 0; i < RandomPoints; i++)
            m_Points.Add(GetRandomPos());
        if (!m_EndsWithLaugh)
            return;
        // Comes towards the player, and ends in front of him.
        m_Points.Add(new(0, 0, 600));
        m_Points.Add(new(0, 0, 400));
    }

    /// <summary>Stops the fish, and moves it to a random position at once.</summary>
    public void EndMove()
    {
        m_Points.Clear();
        m_Place = GetRandomPos();
    }

    /// <summary>Makes the fish struggle on the spot, or swim on.</summary>
    public void SetStruggling(bool isShown)
    {
        m_IsCaught = isShown;
        Play(isShown ? ReliefClip.Attack : ReliefClip.Swim);
    }

    public void Update(float delta)
    {
        if (IsLaughing)
        {
            m_LaughSecondsLeft -= delta;
            if (m_LaughSecondsLeft <= 0)
            {
                Play(ReliefClip.Swim);
                StartMove();
            }
        }
        else if (m_Points.Count > 1 && !m_IsCaught)
            Swim(delta);
        TurnToCourse(delta);
        ShowFish(delta);
    }

    /// <summary>
    /// Position and direction on a Catmull-Rom spline from <paramref name="b"/> to <paramref name="c"/>, at
    /// <paramref name="t"/> from 0 to 1.
    /// </summary>
    private static (Vector3 Place, Vector3 Course) Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        // Twice the factors of t, t² and t³.
        var linear = c - a;
        var square = 2 * a - 5 * b + 4 * c - d;
        var cubic = 3 * b - a - 3 * c + d;
        var place = b + 0.5f * (linear * t + square * (t * t) + cubic * (t * t * t));
        var course = 0.5f * (linear + 2 * square * t + 3 * cubic * (t * t));
        return (place, course);
    }

    /// <summary>Adds one of the models that <see cref="ShowBodies"/> chooses from, hidden at first.</summary>
    private void CreateBody(string name)
    {
        if (FishResManager.Instance.GetGuest(name) is not { } body)
            return;
        var node = new Node(name, m_Shoal) { Shown = false };
        m_Bodies[name] = node.Add(new Swimmer(body));
    }

    private Vector3 GetRandomPos()
    {
        var x = 200 + 650 * m_Chance.NextSingle();
        var y = 200 + 320 * m_Chance.NextSingle();
        var onScreen = Lens.FromCorner(new(x, y));
        return Lens.ToWorld(onScreen, DepthOf(y));
    }

    /// <summary>Moves the fish along its path, at the same speed however far the points are apart.</summary>
    private void Swim(float delta)
    {
        var last = m_Points.Count - 1;
        var index = Math.Min((int)m_PathPosition, last - 1);
        var progress = m_PathPosition - index;
        var before = m_Points[Math.Max(index - 1, 0)];
        var after = m_Points[Math.Min(index + 2, last)];
        var (place, course) = Curve(before, m_Points[index], m_Points[index + 1], after, progress);
        m_Place = place;
        if (course.LengthSquared() > 1)
            m_Course = Vector3.Normalize(course);

        // m_PathPosition grows by 1 from point to point. The length of the course is the distance that this takes,
        // measured where the fish is now. Where it is nearly 0, the minimum keeps the fish from skipping points.
        const float leastDistance = 5;
        var distanceToNextPoint = Math.Max(course.Length(), leastDistance);
        m_PathPosition += Speed * delta / distanceToNextPoint;
        if (m_PathPosition >= last)
            EndPath();
    }

    private void EndPath()
    {
        var endsWithLaugh = m_EndsWithLaugh;
        m_EndsWithLaugh = m_Chance.Next(2) == 1;
        if (!endsWithLaugh)
        {
            StartMove();
            return;
        }
        m_LaughSecondsLeft = LaughSeconds;
        m_Course = -Vector3.UnitZ;
        Play(ReliefClip.Taunt);
    }

    private void Play(ReliefClip clip)
    {
        foreach (var body in m_Bodies.Values)
            body.Play(clip);
    }

    /// <summary>Turns the fish towards its direction, but not too fast, and not too far away from the player.</summary>
    private void TurnToCourse(float delta)
    {
        // Angles about the vertical axis: at 0 the fish faces right, at π left, at π/2 towards the player, and at -π/2
        // away from him.
        const float backToPlayer = -MathF.PI / 2;
        var wanted = MathF.Atan2(-m_Course.Z, m_Course.X);

        // The fish never ends up with its back to the player: it turns to an angle at least this far to one side, the
        // one to which it swims. Only while it turns may its back face the player for a moment.
        const float leastGap = MathF.PI / 2 - MostAwayAngle;
        var gap = wanted - backToPlayer;
        if (MathF.Abs(gap) < leastGap)
            wanted = gap > 0 ? backToPlayer + leastGap : backToPlayer - leastGap;

        var difference = MathF.IEEERemainder(wanted - m_Turn, MathF.Tau);
        var step = Math.Clamp(difference, -TurnSpeed * delta, TurnSpeed * delta);
        m_Turn = MathF.IEEERemainder(m_Turn + step, MathF.Tau);
    }

    /// <summary>
    /// Shows the model for the direction in which the fish is turned. Unturned, the front model faces the player, and
    /// the side model faces right.
    /// </summary>
    private void ShowFish(float delta)
    {
        // At π/2, the fish faces the player.
        var angleToPlayer = m_Turn - MathF.PI / 2;
        var isFront = MathF.Abs(angleToPlayer) < WidestFrontAngle;
        if (isFront)
        {
            var look = IsLaughing ? m_Looks.Laugh : m_Looks.Face;
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, angleToPlayer);
            ShowBodies(delta, look, "koi_crown_front", turn, Length * m_FishScale * FrontSize);
        }
        else
        {
            // The fish points up or down when it swims so, but less steeply.
            var slope = Math.Clamp(m_Course.Y, -0.7f, 0.7f);
            var pitch = 0.6f * MathF.Asin(slope);
            var heading = Quaternion.CreateFromAxisAngle(Vector3.UnitY, m_Turn);
            var tilt = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, pitch);
            ShowBodies(delta, m_Looks.Side, "koi_crown", heading * tilt, Length * m_FishScale);
        }
    }

    /// <summary>Shows one model of the fish and, if it has a crown, one of the crown; hides the others.</summary>
    private void ShowBodies(float delta, string look, string crown, Quaternion turn, float size)
    {
        foreach (var (name, body) in m_Bodies)
        {
            body.Advance(delta);
            body.Node.Shown = name == look || (m_HasCrown && name == crown);
            body.Node.Place = m_Place;
            body.Node.Turn = turn;
            body.Node.Scale = new(size);
        }
    }

    /// <summary>Names of the models for one colour of the fish.</summary>
    private sealed record Looks(string Side, string Face, string Laugh);
}
