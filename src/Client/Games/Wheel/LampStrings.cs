using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// Draws the lamps on the four wires above the pier. They twinkle slowly, and faster while a winner is celebrated.
/// </summary>
public sealed class LampStrings(Stamps sheet, Gallery gallery)
{
    private const int Lamps = 13;

    // Start, control point and end of each wire's curve, as painted on the backdrop.
    private static readonly (Vector2 From, Vector2 Pull, Vector2 To)[] m_Wires =
    [
        (new(-640, 300), new(-320, 185), new(0, 350)), (new(640, 300), new(320, 185), new(0, 350)),
        (new(-640, 170), new(-320, 100), new(0, 350)), (new(640, 170), new(320, 100), new(0, 350)),
    ];

    private static readonly Vector2 m_BulbSize = new(13);
    private static readonly Vector2 m_GlowSize = new(58);

    private readonly Picture m_Bulb = gallery.Find("Wheel/bulb");
    private readonly Picture m_Glow = gallery.Find("glow", new(64));
    private float m_Time;

    /// <param name="pace">Speed of the twinkling: 1 is normal.</param>
    public void Step(float seconds, float pace)
    {
        m_Time += seconds * pace;
        sheet.Clear();
        foreach (var (from, pull, to) in m_Wires)
            for (var lamp = 1; lamp < Lamps; lamp++)
            {
                // The wire hangs in a Bézier curve.
                var progress = (float)lamp / Lamps;
                var start = Vector2.Lerp(from, pull, progress);
                var end = Vector2.Lerp(pull, to, progress);
                var onWire = Vector2.Lerp(start, end, progress);
                var position = onWire - new Vector2(0, 7);
                var light = 0.6f + 0.4f * MathF.Sin(m_Time * 2.2f - lamp * 1.9f);
                var glow = new Colour(255, 190, 96).WithAlpha(0.25f + 0.6f * light);
                var bulb = Colour.Mix(new(214, 150, 90), Colour.White, light);
                sheet.Add(new(m_Glow, position, m_GlowSize, 0, glow, Ink.Light));
                sheet.Add(new(m_Bulb, position, m_BulbSize, 0, bulb));
            }
    }
}
