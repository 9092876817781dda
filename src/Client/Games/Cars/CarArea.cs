using System.Globalization;
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cars;

/// <summary>The area of one car: what it pays, the total of all bets on it, and the player's own bet.</summary>
public sealed class CarArea
{
    private readonly Node m_Node;
    [At("Car")] private readonly Sprite m_Car = null!;
    [At("Total")] private readonly Label m_Total = null!;
    [At("Mine")] private readonly Label m_Mine = null!;
    [At("Lit")] private readonly Sprite m_Lit = null!;
    [At("Win")] private readonly Sprite m_Win = null!;
    private float m_Glow;

    public CarArea(Node node, tagCarType car, Action bet)
    {
        m_Node = node;
        Lookup.Bind(this, node);
        m_Car.Name = $"Cars/{car.TypeID}";
        var light = CarTrack.Signal(car.TypeID);
        m_Lit.Colour = light;
        m_Win.Colour = light;
        node.SetText("Name", car.BetName);
        node.SetText("Rate", "x" + car.RateValue.ToString(CultureInfo.InvariantCulture));
        node.OnClick(bet);
    }

    public void ShowBets(ulong total, uint mine)
    {
        m_Total.Text = Money.CarBet.Write(total);
        m_Mine.Text = Money.CarBet.Write(mine);
        m_Total.Node.Shown = total > 0;
        m_Mine.Node.Shown = mine > 0;
    }

    /// <summary>
    /// Updates the lighting: the area glows while the running light is on one of its car's positions, and fades
    /// afterwards.
    /// </summary>
    /// <param name="isWinner">Whether to show the car as the winner at this moment.</param>
    /// <param name="hush">How dark areas are that neither glow nor win, 0 to 1.</param>
    public void Step(float seconds, bool isLit, bool isWinner, float hush)
    {
        m_Glow = Math.Max(0, m_Glow - 4 * seconds);
        if (isLit)
            m_Glow = 1;
        m_Lit.Node.Alpha = 0.8f * m_Glow;
        m_Win.Node.Shown = isWinner;
        var brightness = isWinner ? 1 : m_Glow;
        m_Node.Alpha = 1 - 0.65f * hush * (1 - brightness);
    }

    /// <summary>Animates the car when it has won.</summary>
    public void Cheer() => m_Node.Stage!.Motions.Scale(m_Car.Node, new(1.5f), Vector3.One, 0.8f, new(Ease.Spring));
}
