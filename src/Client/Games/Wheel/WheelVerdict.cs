using System.Globalization;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// The panel with a round's result. It lists the player's own bets, or everybody's if he is the banker.
/// </summary>
public sealed class WheelVerdict
{
    private const int Areas = 12;

    private readonly Node m_Node;
    [At("Outcome")] private readonly Sprite m_Outcome = null!;
    [At("Sign")] private readonly Node m_Sign = null!;
    [At("Rate")] private readonly Label m_Rate = null!;
    [At("Win")] private readonly Label m_Win = null!;
    [At("Loss")] private readonly Label m_Loss = null!;
    [At("Areas/Area{0}", Areas)] private readonly Node[] m_Areas = null!;
    [At("Choice")] private readonly Node m_Choice = null!;
    [At("ResultALLBet")] private readonly Label m_AllBets = null!;
    [At("ResultWinBet")] private readonly Label m_Payment = null!;
    private int m_WonArea;

    public WheelVerdict(Node node)
    {
        Lookup.Bind(this, node);
        m_Node = node;
        m_Choice.Shown = false;
        Drawer = new(node, closedOffset: new(0, 640));
        for (var area = 0; area < Areas; area++)
            WheelSigns.Show(m_Areas[area].At("Sign"), area);
    }

    public Drawer Drawer { get; }

    /// <param name="won">Index of the area that has won.</param>
    /// <param name="gain">The gold that the player won in this round, less his bets.</param>
    public void Fill(RoleDial table, int won, long gain)
    {
        // The banker sees everybody's bets, any other player only his own.
        decimal[] bets = table.IsBanker ? [.. table.GlobelNum] : [.. table.OwnBets];
        m_WonArea = won;
        m_Choice.Shown = false;
        WheelSigns.Show(m_Sign, won);
        m_Rate.Text = table.TableAreaDataRate[won].ToString(CultureInfo.InvariantCulture);
        for (var area = 0; area < Areas; area++)
        {
            var rate = string.Create(CultureInfo.InvariantCulture, $"x{table.TableAreaDataRate[area]}");
            m_Areas[area].SetText("Rate", rate);
            WheelSigns.ShowSum(m_Areas[area].At("Bet").Need<Label>(), bets[area]);
        }
        WheelSigns.ShowSum(m_AllBets, bets.Sum());
        var payment = bets[won] * table.TableAreaDataRate[won];
        WheelSigns.ShowSum(m_Payment, payment);
        // Each sum has a caption for the banker and one for the other players.
        Label[] sums = [m_AllBets, m_Payment];
        foreach (var sum in sums)
        {
            sum.Node.At("Host").Shown = table.IsBanker;
            sum.Node.At("Other").Shown = !table.IsBanker;
        }
        ShowGain(gain);
    }

    private void ShowGain(long gain)
    {
        var isWon = gain >= 0;
        m_Win.Node.Shown = isWon;
        m_Loss.Node.Shown = !isWon;
        m_Win.Text = "+" + Money.Card.Write(gain);
        m_Loss.Text = Money.Card.Write(gain);
        m_Outcome.Name = isWon ? "Wheel/ResultWin" : "Wheel/ResultFailed";
    }

    /// <summary>Highlights the area that has won.</summary>
    public void HighlightWinner()
    {
        m_Choice.Shown = true;
        m_Choice.Place = m_Areas[m_WonArea].Place + m_Areas[m_WonArea].Parent!.Place;
        m_Node.Stage!.Motions.Scale(m_Choice, new(1.5f), new(1), 0.25f, new(Ease.Out));
    }
}
