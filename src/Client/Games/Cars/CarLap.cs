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
    /// <param name="share">0 to 1 is one lap; other values continue into the laps before and after it.</param>
    public Vector2 At(float share)
    {
        // A lap has four quarters, each of half a side, a corner and half of the next side. Each is calculated like the
        // first one and then rotated.
        var way = (share - MathF.Floor(share)) * 4 * (m_Straight.X + m_Straight.Y + m_Corner);
        for (var quarter = 0; ; quarter++)
        {
            var (along, down) = quarter % 2 == 0 ? (m_Straight.X, m_Straight.Y) : (m_Straight.Y, m_Straight.X);
            if (way > along + m_Corner + down && quarter < 3)
            {
                way -= along + m_Corner + down;
                continue;
            }
            var turn = Math.Clamp((way - along) / radius, 0, MathF.PI / 2);
            var (sin, cos) = MathF.SinCos(turn);
            var at = new Vector2(
                Math.Min(way, along) + radius * sin,
                down + radius * cos - Math.Max(0, way - along - m_Corner)
            );
            return quarter switch
            {
                0 => at,
                1 => new(at.Y, -at.X),
                2 => -at,
                _ => new(-at.Y, at.X),
            };
        }
    }
}
