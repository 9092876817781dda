using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Wheel;

/// <summary>Shows the sign of a betting area: its animal on a circle of its colour.</summary>
public static class WheelSigns
{
    public static readonly string[] Colours = ["Wheel/RedCircle", "Wheel/YellowCircle", "Wheel/GreenCircle"];

    public static readonly string[] Animals = ["Wheel/Xiongmao", "Wheel/Houzi", "Wheel/Tuzi", "Wheel/Shizi"];

    /// <param name="sign">A node with the sprites "Colour" and "Animal".</param>
    public static void Show(Node sign, int area)
    {
        var colour = WheelResult.ColourOfArea(area);
        if (colour < Colours.Length)
            sign.SetSprite("Colour", Colours[colour]);
        sign.SetSprite("Animal", Animals[WheelResult.AnimalOfArea(area)]);
    }

    /// <summary>
    /// Writes a sum of bets. From 10,000 on it is written in units of 10,000, and the label "Unit" appears beside it.
    /// </summary>
    public static void ShowSum(Label sum, decimal amount)
    {
        const float gap = 3;
        sum.Text = Money.WheelBet.Write(amount);
        var unit = sum.Node.At("Unit");
        unit.Shown = amount >= 10_000;
        // The unit follows the sum's text, which begins at the left edge of its label. All positions are measured from
        // the centre of that label, and the unit's position is that of its own centre.
        var textWidth = Math.Min(sum.TextSize.X, sum.Size.X);
        var unitWidth = unit.Need<Label>().Size.X;
        var leftEdge = -sum.Size.X / 2;
        var unitCentre = leftEdge + unitWidth / 2 + textWidth + gap;
        unit.Place = new(unitCentre, 0, 0);
    }
}
