using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Rotates its node clockwise while it is visible, by the given degrees per second.</summary>
public sealed class Spin(float degrees) : Behaviour
{
    private float m_Angle;

    protected override void Update(float seconds)
    {
        m_Angle = (m_Angle - degrees * seconds) % 360;
        Node.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, m_Angle * MathF.PI / 180);
    }
}
