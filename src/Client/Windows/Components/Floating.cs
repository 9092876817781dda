using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Moves its node up and down and tilts it a little, as if it floated in water. Nodes in different positions don't move
/// in step.
/// </summary>
public sealed class Floating(float height) : Behaviour
{
    private const float Beat = 1.7f;
    private const float Tilt = 0.02f;

    private Vector3 m_Rest;
    private float m_Passed;

    protected override void Start()
    {
        m_Rest = Node.Place;
        // Starts at a time that depends on the node's position.
        m_Passed = Node.World.M41 * 2 + Node.World.M42;
    }

    protected override void Update(float seconds)
    {
        m_Passed += seconds;
        Node.Place = m_Rest + new Vector3(0, height * MathF.Sin(m_Passed * Beat), 0);
        Node.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Tilt * MathF.Sin(m_Passed * Beat * 0.7f));
    }
}
