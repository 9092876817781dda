using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cars;

/// <summary>
/// The lights over the start. One more turns red when the betting countdown shows 3, 2 and 1; during the race, all are
/// green.
/// </summary>
public sealed class StartLights
{
    private const int Lamps = 3;

    private static readonly Colour m_Red = new(255, 64, 56);
    private static readonly Colour m_Green = new(90, 255, 130);
    private static readonly Colour m_Off = new(120, 100, 170);

    [At("Lamps/Lamp{0}", Lamps)] private readonly Sprite[] m_Lamps = null!;
    [At("Lamps/Lamp{0}/Glow", Lamps)] private readonly Sprite[] m_Glows = null!;

    public StartLights(Node node) => Lookup.Bind(this, node);

    /// <param name="secondsLeft">Seconds left to bet; null when betting is closed.</param>
    public void Show(int? secondsLeft, bool isRace)
    {
        for (var lamp = 0; lamp < Lamps; lamp++)
        {
            // Lamp 0 turns on at 3 seconds, lamp 1 at 2, lamp 2 at 1. Null turns none on.
            var isOn = isRace || secondsLeft + lamp <= Lamps;
            var colour = isRace ? m_Green : m_Red;
            if (!isOn)
                colour = m_Off;
            m_Lamps[lamp].Colour = colour;
            m_Glows[lamp].Colour = colour;
            m_Glows[lamp].Node.Shown = isOn;
        }
    }
}
