using System.Numerics;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games;

/// <summary>The bar below the reels.</summary>
public abstract partial class SlotWnd
{
    /// <param name="start">Text key of the main button; null disables it.</param>
    /// <param name="auto">Text key of the button beside it; null disables it, except while it can stop automatic
    /// spinning.</param>
    protected void ShowBar(string? start, string? auto, bool mayBet)
    {
        // While automatic spinning is on, the player can only stop it.
        if (IsHosting)
        {
            start = null;
            auto = "MaunalSpin";
            mayBet = false;
        }
        m_StartText.Text = StringTable.Instance.GetString(start ?? "StartSpin");
        m_AutoText.Text = StringTable.Instance.GetString(auto ?? "AutoSpin");
        m_StartBtn.IsEnabled = start is not null;
        m_AutoBtn.IsEnabled = auto is not null;
        m_BetAdd.IsEnabled = mayBet && m_Bet.Step < LineBets.Count;
        m_BetDelete.IsEnabled = mayBet && m_Bet.Step > 1;
        m_OneLineBet.Text = Utility.NumberToStr(LineBet);
        m_AllBet.Text = Utility.NumberToStr(AllBet);
        ShowWin(Win);
    }

    protected void ShowWin(long win) => m_WinScroe.Text = Utility.NumberToStr(win);

    /// <summary>Shows what a single line pays; nothing if that is 0.</summary>
    /// <param name="position">Where to show it, in the window's coordinates: just below the line's last winning
    /// cell.</param>
    protected void ShowLinePay(Vector2 position, long sum)
    {
        m_LinePay.Text = Utility.NumberToStr(sum);
        m_LinePay.Node.Place = new(position, 0);
        m_LinePay.Node.Shown = sum > 0;
    }

    protected void HideLinePay() => m_LinePay.Node.Shown = false;

    protected void ShowGold(long gold)
    {
        Gold = gold;
        m_Coin.Text = Utility.NumberToStr(gold);
    }
}
