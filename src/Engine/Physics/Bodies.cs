using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Physics;

/// <summary>
/// A simple physics simulation: bodies fall, bounce and touch. Its steps always have the same length, so the same
/// forces have the same result at every frame rate.
/// <code>
/// var ball = m_Bodies.Add(new Body("Ball", new(0, 200), radius: 16) { IsFree = true, Gravity = 1, Bounce = 0.4f });
/// m_Bodies.Add(new Body("Floor", new(0, -300), size: new(600, 40)) { IsSolid = true });
/// ball.Touched += other => ...;   // other.Name
/// m_Bodies.Step(seconds);         // each frame; then draw it at ball.Seen
/// </code>
/// </summary>
public sealed class Bodies
{
    /// <summary>Length of a simulation step, in seconds.</summary>
    public const float Length = 0.02f;

    /// <summary>The acceleration by normal gravity, and by a force of 1; both in window units/s².</summary>
    private const float NormalGravity = 9.81f * Stage.UnitsOfWorld;
    private const float ForceUnit = Stage.UnitsOfWorld;

    // Each step moves the bodies in this many parts, since fast ones would otherwise pass through thin ones.
    private const int Parts = 4;

    // The longest time that one frame simulates, in seconds. The rest of a longer frame is skipped.
    private const float LongestFrame = 0.25f;

    // Bodies that touch only separate at more than this distance, in window units, since a body that lies on another
    // one moves up and down a little.
    private const float SeparationDistance = 1;

    private readonly List<Body> m_All = [];

    /// <summary>Seconds that have passed and aren't simulated yet: less than one step.</summary>
    private float m_UnsimulatedSeconds;

    public Body Add(Body body)
    {
        body.PlaceBefore = body.Place;
        body.Seen = body.Place;
        m_All.Add(body);
        return body;
    }

    public void Remove(Body body)
    {
        var index = m_All.IndexOf(body);
        if (index < 0)
            return;
        m_All[index] = m_All[^1];
        m_All.RemoveAt(m_All.Count - 1);
        Separate(body);
    }

    public void Clear()
    {
        foreach (var body in m_All)
            body.Touching.Clear();
        m_All.Clear();
        m_UnsimulatedSeconds = 0;
    }

    public void Step(float seconds)
    {
        // The sum of many frames may be slightly less than a step because of rounding.
        const float tolerance = 1e-5f;
        m_UnsimulatedSeconds = Math.Min(m_UnsimulatedSeconds + seconds, LongestFrame);
        while (m_UnsimulatedSeconds >= Length - tolerance)
        {
            Step();
            m_UnsimulatedSeconds -= Length;
        }
        var progress = Math.Clamp(m_UnsimulatedSeconds / Length, 0, 1);
        foreach (var body in m_All)
            body.Seen = body.IsFree ? Vector2.Lerp(body.PlaceBefore, body.Place, progress) : body.Place;
    }

    private void Step()
    {
        foreach (var body in m_All)
        {
            body.PlaceBefore = body.Place;
            if (body.IsFree && body.IsOn)
                body.Speed += body.Force * (ForceUnit * Length);
            body.Force = default;
        }
        for (var part = 0; part < Parts; part++)
        {
            MoveFreeBodies();
            MeetAll();
        }
    }

    /// <summary>Moves the free bodies by one part of a step.</summary>
    private void MoveFreeBodies()
    {
        foreach (var body in m_All)
        {
            if (!body.IsFree || !body.IsOn)
                continue;
            body.Speed -= new Vector2(0, body.Gravity * NormalGravity * Length / Parts);
            body.Place += body.Speed * (Length / Parts);
        }
    }

    private void MeetAll()
    {
        // Handlers of Touched may add and remove bodies, so the count can change during these loops.
        for (var i = 0; i < m_All.Count; i++)
            for (var k = 0; k < i && i < m_All.Count; k++)
                Meet(m_All[i], m_All[k]);
    }

    /// <summary>Lets two bodies bounce off each other, and notes whether they touch.</summary>
    private static void Meet(Body body, Body other)
    {
        if (IsWall(body) && IsWall(other))
            return;
        if (!body.IsOn || !other.IsOn)
        {
            Separate(body, other);
            return;
        }

        var depth = body.Depth(other, out var wayOut);
        if (depth > 0)
        {
            if (body.IsFree && other.IsSolid)
                Bounce(body, wayOut, depth);
            else if (other.IsFree && body.IsSolid)
                Bounce(other, -wayOut, depth);
        }

        var areTouching = body.Touching.Contains(other);
        if (areTouching && depth < -SeparationDistance)
            Separate(body, other);
        if (!areTouching && depth > 0)
            BeginTouch(body, other);

        static bool IsWall(Body body) => body is { IsFree: false, IsSolid: true };
    }

    /// <param name="wayOut">Direction of the shortest way out of the other body.</param>
    /// <param name="depth">How far the body is inside the other one.</param>
    private static void Bounce(Body body, Vector2 wayOut, float depth)
    {
        body.Place += wayOut * depth;
        var outwardSpeed = Vector2.Dot(body.Speed, wayOut);
        if (outwardSpeed < 0)
            body.Speed -= wayOut * (outwardSpeed * (1 + body.Bounce));
    }

    private static void BeginTouch(Body body, Body other)
    {
        body.Touching.Add(other);
        other.Touching.Add(body);
        body.RaiseTouched(other);
        other.RaiseTouched(body);
    }

    private static void Separate(Body body, Body other)
    {
        body.Touching.Remove(other);
        other.Touching.Remove(body);
    }

    /// <summary>Ends all contacts of a body.</summary>
    private static void Separate(Body body)
    {
        while (body.Touching.Count > 0)
            Separate(body, body.Touching[^1]);
    }
}
