using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>The outline of an ellipsoid on the screen: an ellipse around the origin.</summary>
internal readonly struct EllipsoidOutline
{
    // The ellipse as a symmetric matrix M = (xx xy, xy yy): the sum of a * transpose(a) for each half axis a, of which
    // only x and y count. A point p is inside if transpose(p) * inverse(M) * p <= 1.
    private readonly float m_XX;
    private readonly float m_YY;
    private readonly float m_XY;

    /// <summary>Takes the three half axes of the ellipsoid, which is seen along z.</summary>
    public EllipsoidOutline(Vector3 along, Vector3 up, Vector3 across)
    {
        m_XX = along.X * along.X + up.X * up.X + across.X * across.X;
        m_YY = along.Y * along.Y + up.Y * up.Y + across.Y * across.Y;
        m_XY = along.X * along.Y + up.X * up.Y + across.X * across.Y;
    }

    public bool Contains(Vector2 point)
    {
        // inverse(M) is (yy -xy, -xy xx) / determinant. Both sides of the condition are multiplied by the determinant.
        var determinant = m_XX * m_YY - m_XY * m_XY;
        var squareOfX = m_YY * point.X * point.X;
        var mixed = 2 * m_XY * point.X * point.Y;
        var squareOfY = m_XX * point.Y * point.Y;
        return squareOfX - mixed + squareOfY <= determinant;
    }
}
