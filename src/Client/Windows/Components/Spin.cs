using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Turns its node for as long as it can be seen, so many degrees a second, clockwise.</summary>
public sealed class Spin(float degrees) : Behaviour
{
    private float m_Angle;

    protected override void Update(float seconds)
    {
        m_Angle = (m_Angle - degrees * seconds) % 360;
        Node.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, m_Angle * MathF.PI / 180);
    }
}
