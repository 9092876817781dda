using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Draws the freezing skill: a cold wave, ice crystals at the edges of the screen, and snow.</summary>
/// <param name="front">Draws in front of the fish.</param>
/// <param name="behind">Draws behind the fish.</param>
internal sealed class Frost(Sparks front, Sparks behind, Random chance)
{
    private const float Top = Stage.Height / 2;
    private const float Right = Stage.Width / 2;

    private const int Crystals = 44;
    private const int Snowflakes = 70;

    public void Show()
    {
        var center = new Vector2(-35, -38);
        behind.Add(
            new("Glow/ring", center, from: 200, to: 1900, life: 1.1f)
            {
                Colour = FishMarks.Cold.WithAlpha(0.8f),
            }
        );
        front.Add(
            new("Glow/ring", center, from: 100, to: 1500, life: 0.8f)
            {
                Colour = FishMarks.Cold.WithAlpha(0.3f),
            }
        );

        for (var i = 0; i < Crystals; i++)
            GrowCrystal(i);
        for (var i = 0; i < Snowflakes; i++)
            DropSnowflake(isInFront: i % 3 == 0);
    }

    /// <summary>Lets an ice crystal grow from an edge of the screen towards the middle.</summary>
    /// <param name="number">Index of the crystal. They are spread evenly around the screen.</param>
    private void GrowCrystal(int number)
    {
        // A point on a circle around the screen, moved inwards to the edge.
        const float circleRadius = 900;
        var angle = MathF.Tau * (number + 0.7f * chance.NextSingle()) / Crystals;
        var (sin, cos) = MathF.SinCos(angle);
        var onCircle = new Vector2(cos, sin) * circleRadius;
        var position = Vector2.Clamp(onCircle, new(-Right, -Top), new(Right, Top));

        var length = 110 + 150 * chance.NextSingle();
        // At a turn of 0, the crystal points up.
        var inwards = MathF.Atan2(position.X, -position.Y);
        var turn = inwards + chance.PlusMinus(0.45f);
        var initialSize = new Vector2(length * 0.1f, 10);
        var finalSize = new Vector2(length * 0.5f, length);
        front.Add(
            new("Table/ice", position, initialSize, finalSize, Life: 4.6f)
            {
                Delay = 0.5f * chance.NextSingle(),
                Turn = turn,
                Colour = Colour.White.WithAlpha(0.9f),
                IsLight = false,
            }
        );
    }

    private void DropSnowflake(bool isInFront)
    {
        var size = 12 + 26 * chance.NextSingle() * chance.NextSingle(); // most are small
        var x = chance.PlusMinus(Right);
        var y = Top * (1.1f - 1.6f * chance.NextSingle()); // from just above the screen to its lower half
        var life = 2.4f + 2 * chance.NextSingle();
        var layer = isInFront ? front : behind;
        layer.Add(
            new("Glow/snowflake", new(x, y), from: size * 0.3f, to: size, life)
            {
                Delay = 1.6f * chance.NextSingle(),
                Speed = new(chance.PlusMinus(40), -45 - 2 * size), // large ones fall faster
                Spin = chance.PlusMinus(1.5f),
                IsLight = false,
            }
        );
    }
}
