using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// Confetti thrown up from both sides. Each scrap's position depends only on the time since the throw.
/// </summary>
public sealed class Confetti(Stamps sheet, Gallery gallery)
{
    private const float Seconds = 3.4f;

    /// <summary>How fast the air slows the throw down: after 1 / Drag seconds, a third of its speed is left.</summary>
    private const float Drag = 1.6f;

    /// <summary>
    /// The scraps sink at the first speed from the start, and at the sum of both when the throw has lost its own. In
    /// units a second.
    /// </summary>
    private const float FirstSinkSpeed = 30;
    private const float MoreSinkSpeed = 120;

    private static readonly Colour[] m_Colours =
    [new(255, 96, 84), new(255, 212, 72), new(96, 226, 110), new(110, 190, 255), new(236, 130, 255), Colour.White];

    private readonly Scrap[] m_Scraps = Throw(new Random(3));
    private readonly Picture m_Paper = gallery.Find("solid");

    public void Show(float seconds)
    {
        if (seconds >= Seconds)
            return;
        // The drag slows the scraps down: they have only come as far as they would at full speed in this time.
        var flightSeconds = (1 - MathF.Exp(-Drag * seconds)) / Drag;
        // They always sink at FirstSinkSpeed, and faster the more of the throw's speed is lost.
        var fasterSinkSeconds = seconds - flightSeconds;
        var sunk = MoreSinkSpeed * fasterSinkSeconds + FirstSinkSpeed * seconds;
        foreach (var scrap in m_Scraps)
        {
            var position = scrap.From + scrap.Speed * flightSeconds - new Vector2(0, sunk);
            var flutter = 9 * MathF.Sin(seconds * 3 + scrap.Spin);
            position.X += flutter;
            // A turning scrap looks narrower.
            var width = 11 * MathF.Abs(MathF.Sin(seconds * scrap.Spin)) + 1;
            var size = new Vector2(width, 7);
            var angle = seconds * scrap.Spin / 2;
            // Fades within the last second.
            var colour = scrap.Colour.WithAlpha(Math.Min(1, Seconds - seconds));
            sheet.Add(new(m_Paper, position, size, angle, colour));
        }
    }

    private static Scrap[] Throw(Random chance)
    {
        var scraps = new Scrap[110];
        for (var i = 0; i < scraps.Length; i++)
        {
            // The scraps fly in from the left and from the right in turn.
            var side = i % 2 == 0 ? -1 : 1;
            var inwards = 60 + 420 * chance.NextSingle();
            var upwards = 420 + 620 * chance.NextSingle();
            var spin = 3 + 6 * chance.NextSingle();
            var colour = m_Colours[i % m_Colours.Length];
            var from = new Vector2(side * 250, -70);
            var speed = new Vector2(-side * inwards, upwards);
            scraps[i] = new(from, speed, spin, colour);
        }
        return scraps;
    }

    private readonly record struct Scrap(Vector2 From, Vector2 Speed, float Spin, Colour Colour);
}
