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
    private float m_Rest;

    public Body Add(Body body)
    {
        body.Seen = body.Before = body.Place;
        m_All.Add(body);
        return body;
    }

    public void Remove(Body body)
    {
        if (m_All.IndexOf(body) is not (var at and >= 0))
            return;
        m_All[at] = m_All[^1];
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
        const float hair = 1e-5f;
        m_Rest = Math.Min(m_Rest + seconds, Longest);
        for (; m_Rest >= Length - hair; m_Rest -= Length)
            Step();
        foreach (var body in m_All)
            body.Seen = body.IsFree
                ? Vector2.Lerp(body.Before, body.Place, Math.Clamp(m_Rest / Length, 0, 1))
                : body.Place;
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
            foreach (var body in m_All)
                if (body.IsFree && body.IsOn)
                {
                    body.Speed -= new Vector2(0, body.Gravity * Weight * Length / Parts);
                    body.Place += body.Speed * (Length / Parts);
                }
            // Handlers of Touched may add and remove bodies, so the count can change during these loops.
            for (var i = 0; i < m_All.Count; i++)
                for (var k = 0; k < i && i < m_All.Count; k++)
                    Meet(m_All[i], m_All[k]);
        }
    }

    private static void Meet(Body one, Body other)
    {
        if (one is { IsFree: false, IsSolid: true } && other is { IsFree: false, IsSolid: true })
            return;
        if (!one.IsOn || !other.IsOn)
        {
            Part(one, other);
            return;
        }

        var depth = one.Depth(other, out var way);
        if (depth > 0)
        {
            if (one.IsFree && other.IsSolid)
                Bounce(one, way, depth);
            else if (other.IsFree && one.IsSolid)
                Bounce(other, -way, depth);
        }

        var isKnown = one.Touching.Contains(other);
        if (isKnown && depth < -Slack)
            Part(one, other);
        if (isKnown || depth <= 0)
            return;
        one.Touching.Add(other);
        other.Touching.Add(one);
        one.Tell(other);
        other.Tell(one);
    }

    private static void Bounce(Body body, Vector2 way, float depth)
    {
        body.Place += way * depth;
        var towards = Vector2.Dot(body.Speed, way);
        if (towards < 0)
            body.Speed -= way * (towards * (1 + body.Bounce));
    }

    private static void Part(Body one, Body other)
    {
        one.Touching.Remove(other);
        other.Touching.Remove(one);
    }

    private static void Part(Body body)
    {
        while (body.Touching.Count > 0)
            Part(body, body.Touching[^1]);
    }
}
