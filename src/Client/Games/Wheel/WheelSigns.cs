using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Wheel;

/// <summary>How an area is shown wherever it stands: its animal on its colour.</summary>
public static class WheelSigns
{
    public static readonly string[] Colours = ["Wheel/RedCircle", "Wheel/YellowCircle", "Wheel/GreenCircle"];

    public static readonly string[] Animals = ["Wheel/Xiongmao", "Wheel/Houzi", "Wheel/Tuzi", "Wheel/Shizi"];

    /// <param name="sign">Has a sprite for the colour, and one for the animal.</param>
    public static void Show(Node sign, int area)
    {
        if (area / WheelResult.Animals < Colours.Length)
            sign.SetSprite("Colour", Colours[area / WheelResult.Animals]);
        sign.SetSprite("Animal", Animals[area % WheelResult.Animals]);
    }
}
