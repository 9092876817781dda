using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Cards;

/// <summary>
/// The lamps over the table. While a hand is revealed, they turn towards it and the rest of the table is darkened.
/// </summary>
public sealed class Lamps(Node shade, params IReadOnlyList<Node> lamps)
{
    private const float Seconds = 0.55f;
    private const float Calm = 0.25f;
    private const float Bright = 0.85f;
    private const float Dark = 0.42f;

    public void LeanTo(Vector2 place)
    {
        shade.Stage!.Motions.Alpha(shade, null, Dark, Seconds);
        foreach (var lamp in lamps)
        {
            var toPlace = place - new Vector2(lamp.Place.X, lamp.Place.Y);
            Swing(lamp, MathF.Atan2(toPlace.X, -toPlace.Y), Bright);
        }
    }

    public void Rest()
    {
        shade.Stage!.Motions.Alpha(shade, null, 0, Seconds);
        foreach (var lamp in lamps)
            Swing(lamp, 0, Calm);
    }

    private static void Swing(Node lamp, float angle, float light)
    {
        var motions = lamp.Stage!.Motions;
        motions.Turn(lamp, null, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle), Seconds, new(Ease.Spring));
        motions.Alpha(lamp.Find("Beam"), null, light, Seconds);
    }
}
