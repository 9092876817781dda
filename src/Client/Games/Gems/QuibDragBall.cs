/*
 * Builds a physics world from the nodes of a panel and plays the ball's fall in it. The
 * constructor makes a body for each peg and wall and for the ball, and StartShow sets gravity and
 * gives the first push. Update advances the bodies and copies the ball's position to its node,
 * while touches arrive in OnTouched, which lights pegs, steers the ball and reports the floor.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// Simulates the bonus ball as it falls between its pegs. Forces that the configuration table defines for certain pegs
/// steer it to its target.
/// </summary>
public sealed class QuibDragBall
{
    private const float Bounciness = 0.5f;

    private readonly Bodies m_Bodies = new();
    private readonly Body m_Ball;
    private readonly Node m_Node;
    private readonly Dictionary<Body, Node> m_Lights = [];
    private tagQuibDragLine? m_Line;
    private Action? m_FloorTouched;

    /// <param name="panel">Contains the ball, the pegs and the walls. The floor is the wall named "wallBottom".</param>
    public QuibDragBall(Node panel)
    {
        m_Node = panel.At("DragBall");
        foreach (var peg in panel.At("Pegs").Children)
        {
            var body = new Body(peg.Name, PlaceOf(peg), RadiusOf(peg)) { IsSolid = true };
            m_Bodies.Add(body);
            m_Lights[body] = peg.At("Light");
        }
        foreach (var wall in panel.At("Walls").Children)
        {
            var size = wall.Need<Widget>().Size;
            var body = new Body(wall.Name, PlaceOf(wall), size) { IsSolid = true };
            m_Bodies.Add(body);
        }
        m_Ball = new(m_Node.Name, PlaceOf(m_Node), RadiusOf(m_Node)) { IsFree = true, Bounce = Bounciness };
        m_Bodies.Add(m_Ball);
        m_Ball.Touched += OnTouched;
    }

    /// <param name="end">Called each time the ball touches the floor.</param>
    public void StartShow(tagQuibDragLine line, Action end)
    {
        // Must be set before the ball can touch anything, since OnTouched reads the line without a
        // null check.
        m_Line = line;
        m_FloorTouched = end;
        m_Ball.Gravity = line.gravityScale;
        m_Ball.Push(new(line.StartForce, 0));
    }

    public void Update(float delta)
    {
        m_Bodies.Step(delta);
        m_Node.Place = new(m_Ball.Seen, 0);
        // The angle follows from the position, so the ball seems to roll: at X = 100 it is -3
        // radians, clockwise.
        m_Node.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, m_Ball.Seen.X * -0.03f);
    }

    /// <summary>
    /// Relative to the node's own parent, so pegs, walls and ball line up only while their parents
    /// share one origin and scale.
    /// </summary>
    private static Vector2 PlaceOf(Node node) => new(node.Place.X, node.Place.Y);

    private static float RadiusOf(Node node) => node.Need<Widget>().Size.X / 2;

    private void OnTouched(Body other)
    {
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.baoshixialuodange);
        if (m_Lights.TryGetValue(other, out var light))
        {
            light.Shown = true;
            light.Stage!.Motions.Scale(light, new(0.4f), new(1.3f), 0.4f, new(Ease.Out));
            light.Stage.Motions.Alpha(light, 1, 0, 0.4f);
        }
        // Matches by name, so pegs that share a name get the same sideways push, at each touch.
        foreach (var peg in m_Line!.m_ForceList)
            if (peg.BallName == other.Name)
                m_Ball.Push(new(peg.Force, 0));
        if (other.Name == "wallBottom")
            m_FloorTouched?.Invoke();
    }
}
