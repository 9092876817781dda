using System.Numerics;

namespace Dorvane.Client.Games.Cars;

/// <summary>
/// The line along which the cars stand: a rectangle with round corners, clockwise from the middle of its upper side.
/// </summary>
/// <param name="reach">Distances from the centre to the sides.</param>
/// <param name="radius">Radius of the corners.</param>
public sealed class CarLap(Vector2 reach, float radius)
{
    private readonly Vector2 m_Straight = reach - new Vector2(radius);
    private readonly float m_Corner = MathF.PI / 2 * radius;

    /// <summary>Returns the point at a fraction of the lap, relative to the centre.</summary>
    /// <param name="fraction">0 to 1 is one lap; other values continue into the laps before and after it.</param>
    public Vector2 At(float fraction)
    {
        // A lap has four quarters, each of half a side, a corner and half of the next side. Each is calculated like the
        // first one and then rotated.
        var fractionOfThisLap = fraction - MathF.Floor(fraction);
        var quarters = fractionOfThisLap * 4;
        var quarter = Math.Min((int)quarters, 3);
        var quarterLength = m_Straight.X + m_Straight.Y + m_Corner;
        return PointIn(quarter, (quarters - quarter) * quarterLength);
    }

    /// <summary>Lengths of the straight parts before and after the corner of a quarter.</summary>
    private (float Along, float Down) SidesOf(int quarter) =>
        quarter % 2 == 0 ? (m_Straight.X, m_Straight.Y) : (m_Straight.Y, m_Straight.X);

    /// <summary>Returns a point of a quarter, relative to the centre of the lap.</summary>
    /// <param name="distance">Distance from the beginning of the quarter.</param>
    private Vector2 PointIn(int quarter, float distance)
    {
        var (along, down) = SidesOf(quarter);
        var point = PointInFirstQuarter(along, down, distance);
        // Each further quarter is turned clockwise by 90 degrees more.
        return quarter switch
        {
            0 => point,
            1 => new(point.Y, -point.X),
            2 => new(-point.X, -point.Y),
            _ => new(-point.Y, point.X),
        };
    }

    /// <summary>
    /// Returns a point of the first quarter, relative to the centre of the lap; y points up. The quarter begins in the
    /// middle of the upper side, leads to the right and round the corner, and ends in the middle of the right side.
    /// </summary>
    /// <param name="along">Length of the straight part before the corner.</param>
    /// <param name="down">Length of the straight part after the corner.</param>
    private Vector2 PointInFirstQuarter(float along, float down, float distance)
    {
        var halfWidth = along + radius;
        var halfHeight = down + radius;
        if (distance <= along)
            return new(distance, halfHeight);

        var distanceInCorner = distance - along;
        if (distanceInCorner <= m_Corner)
        {
            var (sin, cos) = MathF.SinCos(distanceInCorner / radius);
            return new(along + radius * sin, down + radius * cos);
        }

        var distanceDown = distanceInCorner - m_Corner;
        return new(halfWidth, down - distanceDown);
    }
}
