using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// Draws the wheel's animals, each with a body and a head that moves separately. An animal's position is that of its
/// feet.
/// </summary>
public sealed class Carving(Stamps sheet, Gallery gallery)
{
    private static readonly Vector2 m_BodySize = new(70, 64);
    private static readonly Vector2 m_HeadSize = new(78);
    private static readonly Vector2 m_PoleSize = new(12, 135);

    private readonly Picture[] m_Bodies =
    [.. Enumerable.Range(0, WheelResult.Animals).Select(animal => gallery.Find($"Wheel/body_{animal}"))];
    private readonly Picture[] m_Heads = [.. WheelSigns.Animals.Select(name => gallery.Find(name))];
    private readonly Picture m_Pole = gallery.Find("Wheel/pole");
    private readonly Picture m_Shadow = gallery.Find("glow", new(96));

    /// <summary>Draws an animal riding on its pole.</summary>
    /// <param name="lift">How high the animal is above the foot of the pole.</param>
    /// <param name="isAway">True to draw the pole without its animal.</param>
    public void Ride(int animal, Vector2 foot, float size, float lift, float sway, bool isAway)
    {
        // Animals at the far side are small, and drawn darker. They brighten as they grow from the darkest size.
        const float darkestSize = 0.7f;
        const float growthToFullLight = 0.35f;
        var brightness = Math.Clamp((size - darkestSize) / growthToFullLight, 0, 1);
        var light = Colour.Mix(new(166, 130, 190), Colour.White, brightness);
        var shadowSize = new Vector2(86, 30) * size;
        sheet.Add(new(m_Shadow, foot, shadowSize, 0, Colour.Black.WithAlpha(0.6f)));
        var poleCentre = foot + new Vector2(0, m_PoleSize.Y / 2 * size);
        sheet.Add(new(m_Pole, poleCentre, m_PoleSize * size, 0, light));
        if (isAway)
            return;
        var feet = foot + new Vector2(0, lift * size);
        Draw(animal, feet, size, sway, bow: 0, light);
    }

    /// <summary>Draws an animal standing on the floor.</summary>
    /// <param name="bow">How deep it bows, from 0 to 1.</param>
    public void Stand(int animal, Vector2 feet, float size, float hop, float sway, float bow)
    {
        var shadowSize = new Vector2(96, 34) * size;
        sheet.Add(new(m_Shadow, feet, shadowSize, 0, Colour.Black.WithAlpha(0.7f)));
        var feetInAir = feet + new Vector2(0, hop);
        Draw(animal, feetInAir, size, sway, bow, Colour.White);
    }

    private void Draw(int animal, Vector2 feet, float size, float sway, float bow, Colour light)
    {
        // An animal that bows is squeezed a little, and its head comes down and nearer, so it looks larger.
        var squeeze = new Vector2(1 + 0.06f * bow, 1 - 0.12f * bow);
        var bodySize = m_BodySize * squeeze * size;
        var bodyCentre = feet + new Vector2(0, bodySize.Y / 2);
        sheet.Add(new(m_Bodies[animal], bodyCentre, bodySize, 0, light));

        var headSize = m_HeadSize * (1 + 0.08f * bow) * size;
        // In a deep bow, the head's centre is lower than the top of the body.
        var heightAboveBody = 17 - 24 * bow;
        var headHeight = bodySize.Y + heightAboveBody * size;
        // The head tilts about its lower end, which moves its centre to the side.
        var headShift = -MathF.Sin(sway) * m_HeadSize.Y / 2 * size;
        var headCentre = feet + new Vector2(headShift, headHeight);
        sheet.Add(new(m_Heads[animal], headCentre, headSize, sway, light));
    }
}
