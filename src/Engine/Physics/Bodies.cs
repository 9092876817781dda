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

    /// <summary>Weight is the normal gravity, Unit the acceleration by a force of 1; both in window units/s².</summary>
    private const float Weight = 9.81f * Stage.UnitsOfWorld;
    private const float Unit = Stage.UnitsOfWorld;

    // Each step moves the bodies in this many parts, since fast ones would otherwise pass through thin ones.
    private const int Parts = 4;

    // The longest time that one frame simulates, in seconds. The rest of a longer frame is skipped.
    private const float Longest = 0.25f;

    // Bodies that touch only separate at more than this distance, in window units, since a body that lies on another
    // one moves up and down a little.
    private const float Slack = 1;

    private readonly List<Body> m_All = [];

    /// <summary>Seconds that have passed and aren't simulated yet: less than one step.</summary>
    private float m_Rest;

    public Body Add(Body body)
    {
        body.Before = body.Place;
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
        Part(body);
    }

    public void Clear()
    {
        foreach (var body in m_All)
            body.Touching.Clear();
        m_All.Clear();
        m_Rest = 0;
    }

    public void Step(float seconds)
    {
        // The sum of many frames may be slightly less than a step because of rounding.
        const float tolerance = 1e-5f;
        m_Rest = Math.Min(m_Rest + seconds, Longest);
        while (m_Rest >= Length - tolerance)
        {
            Step();
            m_Rest -= Length;
        }
        var progress = Math.Clamp(m_Rest / Length, 0, 1);
        foreach (var body in m_All)
            body.Seen = body.IsFree ? Vector2.Lerp(body.Before, body.Place, progress) : body.Place;
    }

    private void Step()
    {
        foreach (var body in m_All)
        {
            body.Before = body.Place;
            if (body.IsFree && body.IsOn)
                body.Speed += body.Force * (Unit * Length);
            body.Force = default;
        }
        for (var part = 0; part < Parts; part++)
        {
            Fall();
            MeetAll();
        }
    }

    /// <summary>Moves the free bodies by one part of a step.</summary>
    private void Fall()
    {
        foreach (var body in m_All)
        {
            if (!body.IsFree || !body.IsOn)
                continue;
            body.Speed -= new Vector2(0, body.Gravity * Weight * Length / Parts);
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
        if (body is { IsFree: false, IsSolid: true } && other is { IsFree: false, IsSolid: true })
            return;
        if (!body.IsOn || !other.IsOn)
        {
            Part(body, other);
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

        var hasTouched = body.Touching.Contains(other);
        if (hasTouched && depth < -Slack)
            Part(body, other);
        if (!hasTouched && depth > 0)
            Touch(body, other);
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

    private static void Touch(Body body, Body other)
    {
        body.Touching.Add(other);
        other.Touching.Add(body);
        body.Tell(other);
        other.Tell(body);
    }

    private static void Part(Body body, Body other)
    {
        body.Touching.Remove(other);
        other.Touching.Remove(body);
    }

    private static void Part(Body body)
    {
        while (body.Touching.Count > 0)
            Part(body, body.Touching[^1]);
    }
}
