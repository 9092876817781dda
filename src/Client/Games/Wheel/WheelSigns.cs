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

    /// <summary>Sums on the table count single gold or tens of thousands. Which of them, only the unit beside a large one tells.</summary>
    public static void ShowSum(Label sum, decimal amount)
    {
        sum.Text = Money.WheelBet.Write(amount);
        var unit = sum.Node.At("Unit");
        unit.Shown = amount >= 10_000;
        unit.Place = new(Math.Min(sum.TextSize.X, sum.Size.X) + (unit.Need<Label>().Size.X - sum.Size.X) / 2 + 3, 0, 0);
    }
}
